using System.Collections.Generic;
using Engine;

namespace Tarnwick.UIManagement.Buttons;

/// <summary>How fine the border of a frame is for each height, the lowest first.</summary>
public sealed class PixelMultiplierToHeightRecord : Asset
{
    [Authored] public IReadOnlyList<Setting> Settings { get; private set; } = [];

    [Authored]
    public struct Setting
    {
        /// <summary>It holds for frames lower than this.</summary>
        public int Height;

        public float PixelsPerUnitMultiplier;
    }
}

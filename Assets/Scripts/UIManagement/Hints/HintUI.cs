using System;
using System.Numerics;

namespace Tarnwick.UIManagement.Hints;

public readonly record struct HintUIRequest(string? Title, string? Description, Vector3 Position);

/// <summary>The bubble that explains what the player has pressed. The content has none yet, so hints show nothing.</summary>
public abstract class HintUI : UIManagerComponent
{
    /// <summary>True when a hint comes, false when it starts to go.</summary>
    public abstract event Action<bool>? OnShowHint;

    public abstract void Show(HintUIRequest request);
}

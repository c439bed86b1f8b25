using System;
using System.Collections.Generic;
using System.Numerics;
using Engine;
using Tarnwick.UIManagement.Buttons;

namespace Tarnwick.UIManagement.Hints;

public enum HintType
{
    White = 0,
    Brown = 1,
}

public enum HintPivotType
{
    /// <summary>The hint stands beside the point near the sides of the window, and above or below it elsewhere.</summary>
    Auto = 0,

    /// <summary>The hint always stands above or below the point.</summary>
    Horizontal = 1,

    /// <summary>The hint always stands beside the point.</summary>
    Vertical = 2,
}

/// <param name="Position">The pixel of the window that the hint points at, if no <paramref name="Button"/> has opened it.</param>
/// <param name="PreferredWidth">The width of the texts. With 0 the description takes the width of the title.</param>
/// <param name="Button">The button that opened the hint, which points at the middle of its edge. It takes no clicks while the hint shows.</param>
public record struct HintUIRequest(
    string? Title = null, string? Description = null, Vector3 Position = default, float PreferredWidth = 0, HintUICustomContent CustomContent = default,
    HintType HintType = HintType.White, HintPivotType HintPivotType = HintPivotType.Auto, bool GlowActivated = false, Button? Button = null);

/// <summary>Extra content below the texts of a hint.</summary>
/// <param name="LayoutElements">Disabled layouts of the content that must be rebuilt with the hint.</param>
/// <param name="OnHide">With it, the content returns to its old parent when the hint is done. Without it, the content is destroyed.</param>
public record struct HintUICustomContent(
    RectTransform? RectTransform = null, IReadOnlyCollection<CanvasComponent>? LayoutElements = null, Action? OnShow = null, Action? OnHide = null);

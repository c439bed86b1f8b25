using System;
using System.Collections.Generic;
using System.Numerics;
using Engine;
using Tarnwick.Core;
using Tarnwick.Core.Loading;
using Tarnwick.UIManagement.Screens;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.UIManagement;

/// <summary>The root of the game scene's own interface: what lies on it is shared by all screens.</summary>
public sealed class UIManager : CanvasComponent, IGameGate
{
    private readonly List<CanvasHit> _positionOverUIResults = [];
    private ScreenManager _screenManager = null!;

    /// <summary>Once, when the gameplay screen is there. Whoever may come late asks <see cref="Loaded"/> first.</summary>
    public event Action? OnLoaded;

    [Authored(Required = true)] public UIManagerComponentLoader UIManagerComponentLoader { get; private set; } = null!;

    /// <summary>Where floating labels hang.</summary>
    [Authored(Required = true)] public RectTransform InfoPopupParent { get; private set; } = null!;

    [Authored(Required = true)] public RectTransform OffscreenIndicatorParent { get; private set; } = null!;

    public bool Loaded { get; private set; }

    public RectTransform CanvasRectTransform => RectTransform;

    /// <summary>What a pixel of the window measures on the canvas.</summary>
    public Vector2 ScreenToDisplayRatio => RectTransform.Size / Window.Size;

    public static LayerMask UILayermask => LayerMask.Of("UI");

    bool IGameGate.Open => Loaded;

    public void Construct(ScreenManager screenManager) => _screenManager = screenManager;

    public T? GetUIComponent<T>() where T : UIManagerComponent => UIManagerComponentLoader.GetUIComponent<T>();

    public void PreloadUIComponent<T>(Action? onLoaded = null) where T : UIManagerComponent => UIManagerComponentLoader.PreloadComponent<T>(onLoaded);

    /// <summary>Whether a press at that pixel belongs to the interface. What names no layer counts as on its canvas's.</summary>
    public bool PositionOverUI(Vector2 screenPosition)
    {
        Pointers.RaycastAll(screenPosition, _positionOverUIResults);
        var mask = UILayermask;
        var over = _positionOverUIResults.Exists(hit => mask.Has(hit.Object.Layer == 0 ? hit.Canvas.Root.Object.Layer : hit.Object.Layer));
        _positionOverUIResults.Clear();
        return over;
    }

    protected override void Starting() => _screenManager.Load<GameplayScreen>(_ =>
    {
        Loaded = true;
        OnLoaded.TryInvoke();
    });
}

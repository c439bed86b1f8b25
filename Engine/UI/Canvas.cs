using System.Numerics;

namespace Engine;

public enum CanvasMode
{
    /// <summary>Lies on the window: its space is measured in pixels from the lower left corner.</summary>
    Overlay,

    /// <summary>Stands in the world like any other object.</summary>
    World,
}

/// <summary>
/// Draws all graphics below it. A canvas below another one belongs to it, unless it has an order of its own, which
/// lifts it out: above or below others, and past all masks.
/// </summary>
public sealed class Canvas : CanvasComponent
{
    private bool _overrideSorting;
    private bool _hasOwnMesh;

    [Authored]
    public CanvasMode Mode { get; set; }

    /// <summary>Higher ones are drawn over lower ones, and are hit first.</summary>
    [Authored]
    public int SortingOrder { get; set; }

    /// <summary>On a canvas below another one: whether its order counts.</summary>
    [Authored]
    public bool OverrideSorting
    {
        get => _overrideSorting;
        set
        {
            if (_overrideSorting == value) return;
            _overrideSorting = value;
            if (Hooks.Running) Settle();
        }
    }

    /// <summary>The eye through which presses reach a canvas in the world. Without one it only shows.</summary>
    public Camera? WorldCamera { get; set; }

    /// <summary>The eye that sees a canvas in the world.</summary>
    internal Camera? Eye => Root.WorldCamera is { ActiveAndEnabled: true } camera ? camera : WorldRenderer.FindFront(Object.Layer);

    /// <summary>The canvas at the top.</summary>
    public Canvas Root { get; private set; } = null!;

    public bool IsRoot => Root == this;

    /// <summary>Pixels for one unit of an overlay canvas.</summary>
    public float ScaleFactor => Root.Get<CanvasScaler>() is { Enabled: true } scaler ? scaler.Factor : 1;

    internal CanvasSheet Sheet { get; } = new();

    /// <summary>A root, or lifted out of its root.</summary>
    internal bool HasOwnMesh => _hasOwnMesh;

    internal bool IsShownBy(Camera camera) => (camera.CullingMask & 1 << Object.Layer) != 0;

    /// <summary>Brings everything that hangs on the canvas's place in the tree up to date.</summary>
    internal void Settle()
    {
        Root = FindRoot();
        var own = IsRoot || (_overrideSorting && Root.Enabled);
        if (own != _hasOwnMesh)
        {
            RectTransform.Redraw();
            _hasOwnMesh = own;
            RectTransform.Redraw();
            RectTransform.ParentRect?.Redraw();
        }
        if (IsRoot && Mode == CanvasMode.Overlay) FitWindow();
    }

    protected internal override void Enabling()
    {
        RectTransform.Canvas = this;
        Canvases.Add(this);
        Settle();
        RectTransform.Redraw();
    }

    protected internal override void Disabling()
    {
        RectTransform.Redraw();
        _hasOwnMesh = false;
        RectTransform.Canvas = null;
        RectTransform.Redraw();
        Canvases.Remove(this);
    }

    protected internal override void Destroying() => Sheet.Dispose();

    /// <summary>One that is switched off counts too: those below it go with it instead of filling the window.</summary>
    private Canvas FindRoot()
    {
        var root = this;
        for (var at = RectTransform.ParentRect; at is not null; at = at.ParentRect) root = at.Get<Canvas>() ?? root;
        return root;
    }

    private void FitWindow()
    {
        var factor = ScaleFactor;
        var rect = RectTransform;
        rect.LocalScale = new Vector3(factor, factor, 1);
        rect.SizeDelta = Window.Size / factor;
        rect.Position = new Vector3(Window.Size * rect.Pivot, 0);
    }
}

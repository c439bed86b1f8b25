using System.Numerics;

namespace Engine;

public enum CanvasMode
{
    /// <summary>Covers the window. World coordinates are pixels from the window's lower left corner.</summary>
    Overlay,

    /// <summary>A panel in the 3D world.</summary>
    World,
}

/// <summary>
/// Draws all graphics below it. A nested canvas is drawn as a part of the outer one, unless it overrides the sorting. Then
/// it is drawn separately, in its own order, and masks above it don't cut it.
/// </summary>
public sealed class Canvas : CanvasComponent
{
    private bool _overrideSorting;
    private bool _hasOwnMesh;

    [Authored]
    public CanvasMode Mode { get; set; }

    /// <summary>A canvas with a higher order is drawn over those with a lower one, and gets pointer events first.</summary>
    [Authored]
    public int SortingOrder { get; set; }

    /// <summary>For a nested canvas: whether <see cref="SortingOrder"/> counts.</summary>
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

    /// <summary>The camera that turns a click into a point on a canvas in the world. Without one, the canvas gets no pointer events.</summary>
    public Camera? WorldCamera { get; set; }

    /// <summary>The camera that draws a canvas in the world.</summary>
    internal Camera? Eye => Root.WorldCamera is { ActiveAndEnabled: true } camera ? camera : WorldRenderer.FindFront(Object.Layer);

    /// <summary>The outermost canvas, which may be this one.</summary>
    public Canvas Root { get; private set; } = null!;

    public bool IsRoot => Root == this;

    /// <summary>The number of pixels that one unit of an overlay canvas takes.</summary>
    public float ScaleFactor => Root.Get<CanvasScaler>() is { Enabled: true } scaler ? scaler.Factor : 1;

    internal CanvasSheet Sheet { get; } = new();

    /// <summary>True for an outermost canvas, and for a nested one that overrides the sorting.</summary>
    internal bool HasOwnMesh => _hasOwnMesh;

    internal bool IsShownBy(Camera camera) => (camera.CullingMask & 1 << Object.Layer) != 0;

    /// <summary>Updates what depends on the canvas's place in the object tree.</summary>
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

    /// <summary>A disabled canvas counts too. Otherwise a nested canvas would become an outermost one and fill the window.</summary>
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

namespace Engine;

/// <summary>Arranges children from left to right in a wide window, and from top to bottom in a tall one.</summary>
public sealed class SideBySideLayout : LineLayout
{
    private CanvasScaler? _scaler;

    protected override Axis Way => CanvasScaler.IsWide ? Axis.Horizontal : Axis.Vertical;

    protected internal override void Enabling()
    {
        _scaler = Object.GetInParents<CanvasScaler>();
        _scaler?.OnResized += MarkDirty;
        base.Enabling();
    }

    protected internal override void Disabling()
    {
        _scaler?.OnResized -= MarkDirty;
        base.Disabling();
    }
}

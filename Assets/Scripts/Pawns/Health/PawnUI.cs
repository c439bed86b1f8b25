using Corvane.Traits;
using Engine;
using Tarnwick.CameraService;
using Tarnwick.UIManagement.Components;
using Tarnwick.World;

namespace Tarnwick.Pawns.Health;

/// <summary>Keeps the health bar filled and over the pawn's head. Its canvas is on only while the bar shows.</summary>
public sealed class PawnUI : Component
{
    private CameraManager _cameraManager = null!;
    private Pawn _pawn = null!;
    private Canvas _canvas = null!;
    private HealthBar _healthBar = null!;
    private Billboard _billboard = null!;

    private PawnTraits Traits => _pawn.Entity.Traits;

    public void Construct(CameraManager cameraManager, Pawn pawn, Canvas canvas, HealthBar healthBar, Billboard billboard) =>
        (_cameraManager, _pawn, _canvas, _healthBar, _billboard) = (cameraManager, pawn, canvas, healthBar, billboard);

    protected override void Starting()
    {
        _canvas.WorldCamera = _cameraManager.WorldUICamera;
        Traits.Hp.OnValueUpdated += OnHpChanged;
        _healthBar.SetInstant(Traits.Hp.Value / Traits.Hp.Max);
        _healthBar.OnShow += ShowCanvas;
        _healthBar.OnHidden += HideCanvas;
        if (_healthBar.Visible) ShowCanvas();
    }

    protected override void LateUpdating()
    {
        if (_canvas.Object.ActiveSelf) Place();
    }

    protected override void Destroying()
    {
        Traits.Hp.OnValueUpdated -= OnHpChanged;
        _healthBar.OnShow -= ShowCanvas;
        _healthBar.OnHidden -= HideCanvas;
    }

    private void OnHpChanged(ValueEventArgs hp)
    {
        if (hp.NewValue <= 0) return;
        _healthBar.Set(hp.NewValue / Traits.Hp.Max);
        if (!Traits.SilentlyModifyingAttributes) _healthBar.Show();
    }

    private void Place()
    {
        if (_pawn.SkinHandler.Skin is { } skin) _billboard.Transform.Position = skin.BillboardPosition;
    }

    private void ShowCanvas()
    {
        _canvas.Object.SetActive(true);
        Place();
    }

    private void HideCanvas() => _canvas.Object.SetActive(false);
}

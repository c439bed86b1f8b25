/*
 * Links the pawn's hit points to its health bar, and the bar's showing and hiding to the canvas.
 * Starting needs what Construct stored; it fills the bar at once and subscribes. After that a
 * change of hit points sets the bar, the bar's own events switch the canvas, and LateUpdating
 * moves the billboard while the canvas is active.
 */
using Corvane.Traits;
using Engine;
using Tarnwick.CameraService;
using Tarnwick.Cutscenes;
using Tarnwick.UIManagement.Components;
using Tarnwick.Worlds;

namespace Tarnwick.Pawns.Health;

/// <summary>Keeps the health bar filled and over the pawn's head. Its canvas is on only while the bar shows, and never in a cutscene.</summary>
public sealed class PawnUI : Component
{
    private CameraManager _cameraManager = null!;
    private CutsceneHandler _cutscenes = null!;
    private Pawn _pawn = null!;
    private Canvas _canvas = null!;
    private HealthBar _healthBar = null!;
    private Billboard _billboard = null!;

    private PawnTraits Traits => _pawn.Entity.Traits;

    public void Construct(CameraManager cameraManager, CutsceneHandler cutscenes, Pawn pawn, Canvas canvas, HealthBar healthBar, Billboard billboard) =>
        (_cameraManager, _cutscenes, _pawn, _canvas, _healthBar, _billboard) = (cameraManager, cutscenes, pawn, canvas, healthBar, billboard);

    protected override void Starting()
    {
        _canvas.WorldCamera = _cameraManager.WorldUICamera;
        Traits.Hp.OnValueUpdated += OnHpChanged;
        _healthBar.SetInstant(Traits.Hp.Value / Traits.Hp.Max);
        _healthBar.OnShow += ShowCanvas;
        _healthBar.OnHidden += HideCanvas;
        _cutscenes.OnPlay += OnCutscene;
        // The bar may have been shown before OnShow had a subscriber.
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
        _cutscenes.OnPlay -= OnCutscene;
    }

    private void OnHpChanged(ValueEventArgs hp)
    {
        // At zero or below, the bar keeps its last fill. Otherwise the fill is a fraction: 30 of
        // 120 gives 0.25.
        if (hp.NewValue <= 0) return;
        _healthBar.Set(hp.NewValue / Traits.Hp.Max);
        // A silent change still refills the bar but doesn't call it up.
        if (!Traits.SilentlyModifyingAttributes) _healthBar.Show();
    }

    private void Place()
    {
        if (_pawn.SkinHandler.Skin is { } skin) _billboard.Transform.Position = skin.BillboardPosition;
    }

    private void OnCutscene(Cutscene cutscene) => HideCanvas();

    private void ShowCanvas()
    {
        if (_cutscenes.Playing) return;
        _canvas.Object.SetActive(true);
        // LateUpdating leaves a hidden canvas where it was, so it is placed as soon as it shows.
        Place();
    }

    private void HideCanvas() => _canvas.Object.SetActive(false);
}

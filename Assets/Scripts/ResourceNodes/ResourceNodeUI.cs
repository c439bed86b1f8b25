/*
 * Shows the bar on a hit and hides its canvas again when the bar reports that it is hidden. The
 * last hit takes another path, in which the bar leaves the node and removes itself after emptying.
 */
using Engine;
using Tarnwick.CameraService;
using Tarnwick.Pawns.Combat;
using Tarnwick.UIManagement.Components;

namespace Tarnwick.ResourceNodes;

/// <summary>The health bar over a node. Its canvas is only active while the bar shows.</summary>
public sealed class ResourceNodeUI : Component
{
    private CameraManager _cameraManager = null!;
    private ResourceNode _node = null!;

    [Authored(Required = true)] public Canvas Canvas { get; private set; } = null!;
    [Authored(Required = true)] public HealthBar HealthBar { get; private set; } = null!;

    /// <summary>
    /// Full means the health at the start of play: with 100 health, 4 stages and one gone from the
    /// start, 75 fills the bar.
    /// </summary>
    private float Progress => _node.Entity.Health.Value / _node.Entity.HealthAt(_node.Entity.InitialStage);

    public void Construct(CameraManager cameraManager, ResourceNode node) => (_cameraManager, _node) = (cameraManager, node);

    protected override void Starting()
    {
        if (!_node.Standing) return;
        Canvas.WorldCamera = _cameraManager.WorldUICamera;
        HealthBar.SetInstant(Progress);
        HealthBar.OnHidden += () => Canvas.Object.SetActive(false);
        _node.OnHpChanged.Add(OnHit);
        _node.OnDestroyed.Add(OutliveNode);
    }

    private void OnHit(DamageContext hit)
    {
        // After the last hit the node is no longer available, so OutliveNode handles that one.
        if (!_node.Available || hit.Damage <= 0) return;
        Canvas.Object.SetActive(true);
        HealthBar.Set(Progress);
        HealthBar.Show();
    }

    private void OutliveNode()
    {
        if (!HealthBar.Visible) return;
        var position = Transform.Position;
        // The node's object is destroyed right after this event, and its children go with it. The
        // bar moves up to the node's parent to finish its animation.
        Transform.SetParent(_node.Transform.Parent);
        Transform.Position = position;
        HealthBar.OnHidden += Object.Destroy;
        HealthBar.Set(0);
        HealthBar.Hide();
    }
}

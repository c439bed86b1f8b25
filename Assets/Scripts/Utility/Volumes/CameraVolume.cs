/*
 * Adds a free-look profile to the camera manager when the player's pawn enters the trigger, and
 * removes it when the pawn leaves or the component is disabled. Activate and Deactivate form a
 * pair guarded by _active, so the profile and the larger scale are applied once and undone once.
 */
using System.Numerics;
using Engine;
using Tarnwick.AssetManagement;
using Tarnwick.CameraService;
using Tarnwick.Pawns;

namespace Tarnwick.Utility.Volumes;

/// <summary>A trigger that gives the camera another angle while the player is inside.</summary>
public sealed class CameraVolume : Component
{
    private CameraManager _cameraManager = null!;
    private PawnRecord _playerRecord = null!;
    /// <summary>
    /// The scale from before the growth, taken anew at each activation.
    /// </summary>
    private Vector3 _defaultScale;
    private bool _active;

    /// <summary>The volume grows by this while it is active, so that small steps at its border don't switch it.</summary>
    [Authored] private float activeSizeIncrease = 0.2f;

    [Authored(Required = true)] private CameraFreeLookProfile cameraFreeLookProfile = null!;

    public void Construct(CameraManager cameraManager, AssetManager assetManager) =>
        (_cameraManager, _playerRecord) = (cameraManager, assetManager.References.PlayerRecord);

    public void Activate()
    {
        // A second pass would store the enlarged scale as the default, and the volume would never
        // shrink back.
        if (_active) return;
        (_active, _defaultScale) = (true, Transform.LocalScale);
        // Only the width and depth grow: (4, 3, 4) becomes (4.2, 3, 4.2) with an increase of 0.2.
        Transform.LocalScale += new Vector3(activeSizeIncrease, 0, activeSizeIncrease);
        _cameraManager.Profiles.AddFreeLook(cameraFreeLookProfile);
    }

    public void Deactivate()
    {
        if (!_active) return;
        (_active, Transform.LocalScale) = (false, _defaultScale);
        _cameraManager.Profiles.RemoveFreeLook(cameraFreeLookProfile);
    }

    protected override void TriggerEntering(Collider other)
    {
        if (Enabled && IsPlayer(other)) Activate();
    }

    protected override void TriggerLeaving(Collider other)
    {
        if (IsPlayer(other)) Deactivate();
    }

    protected override void Disabling() => Deactivate();

    private bool IsPlayer(Collider collider) => collider.Object.Get<Pawn>()?.Entity.Record == _playerRecord;
}

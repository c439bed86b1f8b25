using System;
using System.Collections;
using System.Numerics;
using Engine;
using Tarnwick.Cutscenes;
using Tarnwick.Pawns.Equipments;
using Tarnwick.Players;
using Tarnwick.UIManagement.Screens;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.Drone;

public sealed partial class DroneManager
{
    // The moments in the player's animations: seconds into the throw, and shares of the catch.
    private const float ThrowReleaseTime = 0.5f;
    private const float CatchGrabShare = 0.42f;
    private const float CatchFoldShare = 0.55f;
    private const float CatchEndShare = 0.95f;

    private LaunchableDrone? _drone;
    private Tween? _droneUiCall;
    private Tween? _gameplayUiCall;

    /// <summary>The seconds of each camera flight.</summary>
    [Authored] private float transitionDuration = 1;

    /// <summary>In metres: the view's middle lies that far beyond the player, so that the panels at the top don't cover what he stands in front of.</summary>
    [Authored] private float viewAhead = 8;

    private Transform Hand => Player.Pawn.SkinHandler.Skin?.GetEquipmentPoint(PawnEquipmentSlot.MainHand) ?? Player.Pawn.Transform;

    /// <summary>Throws the drone and flies the camera up.</summary>
    public void Open()
    {
        if (Active || !MayFly || !_place.TryLeave(PlayerPlace.Drone)) return;
        _showcase.Deactivate();
        Toggling = true;
        Camera.FieldOfView = CameraSettings.Fov;
        Activate();
        OnTransitionStarted.TryInvoke();
        RunSequences(Throw(), FlyUp());
        Later(ref _gameplayUiCall, activationSettings.GameplayUiDeactivationDelay, () => _screens.Close<GameplayScreen>(animate: true));
        Later(ref _droneUiCall, activationSettings.DroneUiActivationDelay, () =>
        {
            OnToggleUI.TryInvoke(true);
            if (_screens.Active is not OverviewScreen) _screens.Open<OverviewScreen>(animate: true);
        });
    }

    /// <summary>Flies the camera down and catches the drone.</summary>
    public void Close()
    {
        if (!Airborne || !_place.TryLeave(PlayerPlace.Street)) return;
        _showcase.Deactivate();
        Toggling = true;
        Deactivate();
        _controls.ResetCamera();
        // A player who walked off now would miss the catch.
        HoldTown();
        RunSequences(Catch(), FlyDown());
        Later(ref _gameplayUiCall, activationSettings.GameplayUiActivationDelay, OpenGameplayScreen);
        Later(ref _droneUiCall, activationSettings.DroneUiDeactivationDelay, () =>
        {
            _screens.Close<OverviewScreen>(animate: true);
            OnToggleUI.TryInvoke(false);
        });
    }

    /// <summary>Ends the mode at once, because something else needs the camera.</summary>
    private void Cancel()
    {
        var wasToggling = Toggling;
        Toggling = false;
        _droneUiCall?.Kill();
        _gameplayUiCall?.Kill();
        Deactivate();
        _controls.ResetCamera();
        Player.Pawn.Expressions.Stop();
        _drone?.PutAway();
        _screens.Close<OverviewScreen>(animate: true);
        OnFovChange.TryInvoke(StartFov);
        if (wasToggling) OnTransitionEnded.TryInvoke();
        Land();
        // Otherwise a level that is loading has taken the player over.
        if (_levels.Loaded) _place.Arrive(PlayerPlace.Street);
        _cutscenes.OnStop -= RestoreScreen;
        if (_cutscenes.Playing) _cutscenes.OnStop += RestoreScreen;
    }

    /// <summary>A cutscene that leaves the interface alone opens no screen when it ends.</summary>
    private void RestoreScreen(Cutscene cutscene)
    {
        if (_cutscenes.Playing) return;
        _cutscenes.OnStop -= RestoreScreen;
        if (_screens.ActiveAssetKey is null && _levels.Loaded) OpenGameplayScreen();
    }

    private void OpenGameplayScreen()
    {
        if (_screens.Active is not GameplayScreen) _screens.Open<GameplayScreen>(animate: true);
    }

    /// <summary>The mode also works without the drone's model: the player then throws nothing.</summary>
    private void LoadDrone() => _assetManager.RequestComponent<LaunchableDrone>(activationSettings.LaunchableObjectReference, template =>
    {
        if (this.IsAlive()) _drone = Copies.Instantiate(template.Object, Transform).Get<LaunchableDrone>();
    });

    private void Later(ref Tween? call, float delay, Action action)
    {
        call?.Kill();
        call = Tweens.Later(delay, action).Unscaled().For(this);
    }

    private void RunSequences(IEnumerator hand, IEnumerator flight)
    {
        _processes.Run(_catchProcess, hand, OnDone);
        _processes.Run(_toggleProcess, flight, OnDone);

        void OnDone()
        {
            Toggling = _processes.Running(_catchProcess) || _processes.Running(_toggleProcess);
            _clicks.Enabled = Active && _controls.Enabled && !Toggling;
            if (!Toggling) _place.Arrive(_place.Destination);
        }
    }

    private void KillSequences()
    {
        _processes.Kill(_catchProcess);
        _processes.Kill(_toggleProcess);
    }

    private IEnumerator Throw()
    {
        Player.Pawn.Expressions.Stop();
        _drone?.Hold(Hand);
        yield return null;
        Player.Pawn.Expressions.PlayInstant(activationSettings.DroneLaunchExpression);
        yield return new WaitRealSeconds(ThrowReleaseTime);
        _drone?.Launch();
    }

    /// <summary>The player starts to reach out so that the drone arrives in his hand together with the camera.</summary>
    private IEnumerator Catch()
    {
        var clip = activationSettings.DroneCatchExpression;
        var catchTime = clip.MaxDuration / clip.Speed;
        var arrival = activationSettings.CameraDeactivationDelay + transitionDuration;
        Player.Pawn.Expressions.Stop();
        _drone?.Descend(Hand, arrival);
        yield return new WaitRealSeconds(arrival - CatchGrabShare * catchTime);
        Player.Pawn.Expressions.PlayInstant(clip);
        yield return new WaitRealSeconds(CatchFoldShare * catchTime);
        _drone?.Fold();
        yield return new WaitRealSeconds((CatchEndShare - CatchFoldShare) * catchTime);
        _drone?.PutAway();
        ReleaseTown();
    }

    private IEnumerator FlyUp()
    {
        // Real time, because the screens change on real time and one of them may pause the game.
        yield return new WaitRealSeconds(activationSettings.CameraActivationDelay);
        _showcase.Deactivate();
        var (start, end) = (new CameraView(_cameras.Position, _cameras.Rotation, _cameras.FreeLookCamera.FieldOfView), ViewOverPlayer());
        TakeOff(end);
        Show(start);
        _cameras.VirtualCamera = Camera;
        yield return Fly(start, () => end, CameraSettings.OpenCurve);
        OnTransitionEnded.TryInvoke();
    }

    private IEnumerator FlyDown()
    {
        OnTransitionStarted.TryInvoke();
        var start = new CameraView(Camera.Transform.Position, Camera.Transform.Rotation, Camera.FieldOfView);
        yield return new WaitRealSeconds(activationSettings.CameraDeactivationDelay);
        yield return Fly(start, ViewOfPlayer, CameraSettings.CloseCurve);
        OnTransitionEnded.TryInvoke();
        Land();
    }

    private IEnumerator Fly(CameraView start, Func<CameraView> end, Curve curve)
    {
        for (var t = 0f; t < 1; t += Time.RealDelta / transitionDuration)
        {
            Show(CameraView.Lerp(start, end(), Math.Clamp(curve.Evaluate(t), 0, 1)));
            yield return null;
        }
        Show(end());
    }

    private void TakeOff(CameraView top)
    {
        (Airborne, StartFov, MaxHeight) = (true, _cameras.FreeLookCamera.FieldOfView, top.Position.Y);
        OnStartSequence.TryInvoke();
    }

    private void TakePositionAtOnce()
    {
        var top = ViewOverPlayer();
        TakeOff(top);
        Show(top);
    }

    private void Land()
    {
        // A showcase that outlasted the landing would give the view back to the drone.
        _showcase.Deactivate();
        OnHeightChange.TryInvoke(_cameras.FreeLookCamera.Transform.Position.Y);
        (Airborne, MaxHeight) = (false, 0);
        _cameras.VirtualCamera = _cameras.FreeLookCamera;
        OnEndSequence.TryInvoke();
    }

    private void Show(CameraView view)
    {
        Camera.Transform.SetPose(view.Position, view.Rotation);
        Camera.FieldOfView = view.FieldOfView;
        OnHeightChange.TryInvoke(view.Position.Y);
        OnFovChange.TryInvoke(view.FieldOfView);
    }

    private CameraView ViewOverPlayer()
    {
        var rotation = Rotations.FromEuler(CameraSettings.Rotation);
        var forward = Vector3.Transform(Vector3.UnitZ, rotation);
        var position = Player.Pawn.Transform.Position + Vector3.Normalize(forward.Flattened()) * viewAhead - forward * CameraSettings.Distance;
        return new CameraView(CameraSettings.Clamp(position), rotation, CameraSettings.Fov);
    }

    private CameraView ViewOfPlayer()
    {
        _cameras.FreeLookCamera.UpdateState(Vector3.UnitY, Time.RealDelta);
        return _cameras.FreeLookCamera.View;
    }
}

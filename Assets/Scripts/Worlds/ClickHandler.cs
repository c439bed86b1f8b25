using System;
using System.Numerics;
using Engine;
using Tarnwick.CameraService;
using Tarnwick.InputService;
using Tarnwick.Players;
using Tarnwick.UIManagement;
using Tarnwick.UIManagement.Motions;
using Tarnwick.UIManagement.Screens;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.Worlds;

/// <summary>Something on the map that has a collider on the layer "ClickableObject".</summary>
public interface IClickable
{
    /// <summary>Of several under the pointer the highest wins, then the nearest. One below 0 never wins.</summary>
    int Priority { get; }

    void Click();
}

/// <summary>Turns a tap on the open map into a click on the district under it. Location markers have buttons of their own.</summary>
public sealed class ClickHandler(World world, UIManager uiManager, ScreenManager screenManager, CameraManager cameraManager, PlayerSpawner playerSpawner)
    : IInitialize, IDisposable
{
    public const float CLICK_FAIL_SQR_DISTANCE = 1000;
    public const float CLICK_FAIL_PRESS_TIME_DELTA = 0.5f;

    private readonly RayHit[] _hits = new RayHit[50];
    private readonly LayerMask _clickableLayer = LayerMask.Of("ClickableObject");
    private WorldFollower? _follower;
    private Vector2 _pointer;
    private (Vector2 Position, double Time)? _press;

    /// <summary>Raised after the clicked object has had its turn. The argument is null for a click that hit nothing.</summary>
    public event Action<IClickable?>? OnClick;

    public void Initialize() => _follower = new WorldFollower(world, listen: Listen);

    public void Dispose() => _follower?.Dispose();

    public void Click(Vector2 screenPosition)
    {
        var count = Physics.RaycastAll(cameraManager.WorldCamera.ScreenToRay(screenPosition), _hits, layers: _clickableLayer);
        var best = (Clickable: (IClickable?)null, Priority: 0, Distance: float.MaxValue);
        foreach (var hit in _hits.AsSpan(0, count))
        {
            if (hit.Collider.Object.Get<IClickable>() is not { } clickable) continue;
            if (clickable.Priority > best.Priority || (clickable.Priority == best.Priority && hit.Distance < best.Distance))
                best = (clickable, clickable.Priority, hit.Distance);
        }
        best.Clickable?.Click();
        OnClick.TryInvoke(best.Clickable);
    }

    private void Listen(Subscriptions whileOpen)
    {
        _press = null;
        if (playerSpawner.Player?.Controls.Input is { } input) whileOpen.Add(() => input.OnTriggered += OnTriggered, () => input.OnTriggered -= OnTriggered);
    }

    private void OnTriggered(InputContext context)
    {
        if (context.Action.Name == "Point") _pointer = context.Value;
        if (context.Action.Name != "Click" || context.Phase == InputPhase.Performed) return;
        var press = _press;
        _press = null;
        if (world.State != WorldState.Opened || screenManager.Active is not OverviewScreen || uiManager.PositionOverUI(_pointer)) return;
        if (context.Phase == InputPhase.Started) _press = (_pointer, Time.Real);
        else if (press is var (position, time) && !ClickFailed(_pointer - position, Time.Real - time)) Click(_pointer);
    }

    private bool ClickFailed(Vector2 drag, double seconds) =>
        (drag * uiManager.ScreenToDisplayRatio).LengthSquared() > CLICK_FAIL_SQR_DISTANCE || seconds > CLICK_FAIL_PRESS_TIME_DELTA;
}

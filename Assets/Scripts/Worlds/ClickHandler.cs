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
    private readonly RayHit[] _hits = new RayHit[50];
    private readonly LayerMask _clickableLayer = LayerMask.Of("ClickableObject");
    private WorldFollower? _follower;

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
        Choose(best.Clickable);
    }

    /// <summary>What a click on it does, without the mouse.</summary>
    public void Choose(IClickable? clickable)
    {
        clickable?.Click();
        OnClick.TryInvoke(clickable);
    }

    private void Listen(Subscriptions whileOpen)
    {
        var taps = new TapDetector(uiManager, OnTap);
        whileOpen.Add(() => taps.ListenTo(playerSpawner.Player?.Controls.Input), () => taps.ListenTo(null));
    }

    private void OnTap(Vector2 screenPosition)
    {
        if (world.State == WorldState.Opened && screenManager.Active is OverviewScreen) Click(screenPosition);
    }
}

using Engine;
using Tarnwick.UIManagement.Motions;

namespace Tarnwick.Drone;

/// <summary>Keeps the town clear from above. It lends the level's light to an atmosphere whose haze and shadows reach farther.</summary>
public sealed class DroneAtmosphere : Component
{
    private DroneManager _drone = null!;

    [Authored(Required = true)] private Atmosphere air = null!;

    public void Construct(DroneManager drone) => _drone = drone;

    protected override void Starting()
    {
        var subscriptions = new Subscriptions(this);
        subscriptions.Add(() => _drone.OnStartSequence += TakeOver, () => _drone.OnStartSequence -= TakeOver);
        subscriptions.Add(() => _drone.OnEndSequence += GiveBack, () => _drone.OnEndSequence -= GiveBack);
        // The level switches its own atmosphere on again when it comes back from the map.
        subscriptions.Add(() => _drone.OnActivated += TakeOver, () => _drone.OnActivated -= TakeOver);
    }

    private void TakeOver()
    {
        GiveBack();
        var level = Atmosphere.Current;
        (air.Skybox, air.SkyLight, air.GroundLight, air.Haze) = (level.Skybox, level.SkyLight, level.GroundLight, level.Haze);
        air.Enabled = true;
    }

    private void GiveBack() => air.Enabled = false;
}

/*
 * Activates one showcase request three times in a played game. The checks follow the lock on the
 * player's controls, the swap of the virtual camera and the count of endings.
 */
using Engine;
using Tarnwick.CameraService;
using Tarnwick.Players;
using Tarnwick.UIManagement.Screens.Inventories;
using Tarnwick.Utility.Showcases;

namespace Tarnwick.Tests.Gear;

public sealed class ShowcaseTests : GameTest
{
    [Fact]
    public void AShowcaseLocksMovementUntilItArrivesAndEndsByTimeOrWhenAScreenOpens()
    {
        Play();
        var (showcase, controls, cameras) = (Get<Showcase>(), Get<PlayerSpawner>().Player!.Controls, Get<CameraManager>());
        var (street, ends) = (cameras.VirtualCamera, 0);
        var target = new SceneObject("Target").Add<MeshRenderer>();
        var request = new ShowcaseRequest { Key = "Test", Transform = target.Transform, MeshRenderers = [target], Forced = true, Duration = 2 };
        showcase.OnDeactivated += () => ends++;

        showcase.Activate(request);
        Assert.False(controls.Enabled);
        Assert.NotSame(street, cameras.VirtualCamera);
        Seconds(2.5f);
        Assert.True(controls.Enabled);

        // The end falls between 1.5 and 2.2 s after this second call, which fits a Duration of 2
        // counted anew.
        showcase.Activate(request);
        Seconds(1.5f);
        Assert.Equal(0, ends);
        Seconds(0.7f);
        Assert.Equal(1, ends);
        Assert.Same(street, cameras.VirtualCamera);

        // The opened screen and the explicit Deactivate together raise the count by one, from 1 to
        // 2.
        showcase.Activate(request with { Duration = 0 });
        OpenScreen<InventoryScreen>();
        showcase.Deactivate();
        Assert.Equal(2, ends);
        Assert.True(controls.Enabled);
    }
}

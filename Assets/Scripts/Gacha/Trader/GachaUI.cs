using Engine;
using Tarnwick.Interactions;
using Tarnwick.Interactions.UI;
using Tarnwick.UIManagement.Buttons;
using Tarnwick.UIManagement.Motions;
using Tarnwick.Worlds;

namespace Tarnwick.Gacha;

/// <summary>The panel over the owl's hut. It shows a marker from afar, and the button that leads into the gacha while the player is near.</summary>
public sealed class GachaUI : WorldUI
{
    private Interaction _interaction = null!;
    private GachaTransitionManager _transition = null!;

    [Authored(Required = true)] private InteractionIndicator interactionIndicator = null!;
    [Authored(Required = true)] private DynamicButton gachaButton = null!;

    public void Construct(Interaction interaction, GachaTransitionManager transition) => (_interaction, _transition) = (interaction, transition);

    [Callable]
    public void OnClick() => _transition.Open(GachaTransitionReturnType.Gameplay);

    protected override void Starting()
    {
        base.Starting();
        gachaButton.HideInstant();
        // The player stands there already when a building site turns into the trader.
        if (_interaction.Occupied) SetNear(true);
        var subscriptions = new Subscriptions(this);
        subscriptions.Add(_interaction.OnInteractionEnter, () => SetNear(true));
        subscriptions.Add(_interaction.OnInteractionExit, () => SetNear(false));
    }

    private void SetNear(bool near)
    {
        interactionIndicator.SetVisible(!near);
        if (near) gachaButton.Show();
        else gachaButton.Hide();
    }
}

public sealed class GachaTraderInstaller : ObjectInstaller
{
    [Authored(Required = true)] private Interaction interaction = null!;

    public override void InstallBindings() => Container.Bind<Interaction>().Given(interaction);
}

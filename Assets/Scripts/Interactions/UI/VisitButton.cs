using Engine;
using Tarnwick.Players;
using Tarnwick.UIManagement.Buttons;
using Tarnwick.UIManagement.Motions;
using Tarnwick.Utility.Showcases;

namespace Tarnwick.Interactions.UI;

/// <summary>
/// Sits beside the button that opens the place where the player stands. The keys that go on press it once, and then they show the way,
/// because whoever has closed a place wants to go on.
/// </summary>
public sealed class VisitButton : Component
{
    private Interaction _interaction = null!;
    private Showcase _showcase = null!;
    private PlayerPlaceService _place = null!;
    private Button _button = null!;

    public void Construct(Interaction interaction, Showcase showcase, PlayerPlaceService place) =>
        (_interaction, _showcase, _place) = (interaction, showcase, place);

    protected override void Starting()
    {
        _button = Object.Get<Button>() ?? throw new ContentException($"{Object.Name} needs a Button beside its VisitButton");
        _button.Key = ButtonKey.Visit;
        var subscriptions = new Subscriptions(this);
        subscriptions.Add(_button.OnClick, () => _button.Key = ButtonKey.None);
        subscriptions.Add(_interaction.OnInteractionExit, Renew);
        subscriptions.Add(() => _showcase.OnActivate += Renew, () => _showcase.OnActivate -= Renew);
    }

    /// <summary>He walks away, or has been shown the way. The place may also take him out of its zone or show him something itself.</summary>
    private void Renew()
    {
        if (_place.FreeInStreet) _button.Key = ButtonKey.Visit;
    }
}

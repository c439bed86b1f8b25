/*
 * Chooses one catalogue of the trader's module and shows its title, colour and sprite. While the
 * panel is enabled, ChooseShowcase runs once at the start and then on the ticker's seconds, so
 * changes in quota or inventory show up without an event. The draw button leads into the gacha
 * room and draws nothing itself.
 */
using System.Linq;
using Corvane.Tickwell;
using Corvane.Utility;
using Engine;
using Tarnwick.Economy;
using Tarnwick.Quotas;
using Tarnwick.UIManagement.Components;
using Tarnwick.UIManagement.Motions;

namespace Tarnwick.Gacha;

/// <summary>Advertises one of the trader's catalogues, and prefers one that has a free draw now.</summary>
public sealed class GachaTraderDrawPanelUI : PopInOut
{
    private QuotasRepository _quotas = null!;
    private Inventory _inventory = null!;
    private IGachaModule _module = null!;
    private GachaTransitionManager _transition = null!;
    private ITicker _ticker = null!;
    private Subscriptions? _whileEnabled;

    [Authored(Required = true)] private Image glow = null!;
    [Authored(Required = true)] private LoadableImage catalogueImage = null!;
    [Authored(Required = true)] private SceneObject freeDrawTitle = null!;
    [Authored(Required = true)] private Label catalogueTitle = null!;

    public void Construct(QuotasRepository quotas, Inventory inventory, IGachaModule module, GachaTransitionManager transition, ITicker ticker) =>
        (_quotas, _inventory, _module, _transition, _ticker) = (quotas, inventory, module, transition, ticker);

    [Callable]
    public void DrawButton() => _transition.Open(GachaTransitionReturnType.Gameplay);

    /// <summary>A free draw can come back while the player stands there.</summary>
    protected override void Enabling()
    {
        // Made once and reused, since Disabling clears it; without that, each showing would add
        // another tick.
        _whileEnabled ??= new Subscriptions(this);
        _whileEnabled.AddEverySecond(_ticker, ChooseShowcase);
        // Fills the panel at once instead of waiting for the first tick.
        ChooseShowcase();
    }

    protected override void Disabling()
    {
        base.Disabling();
        _whileEnabled?.Clear();
    }

    private void ChooseShowcase()
    {
        // True sorts above false, then the fewest free rolls win, then the longest cooldown; ties
        // keep the module's order. With A free at 3 rolls, B free at 1 and C not free at 0, B is
        // shown. First throws if the module has no catalogue.
        var catalogue = _module.Catalogues.OrderByDescending(IsFreeNow).ThenBy(each => each.FreeRolls).ThenByDescending(each => each.FreeRollCooldown).First();
        freeDrawTitle.SetActive(IsFreeNow(catalogue));
        glow.Color = catalogue.UIRecord.Color;
        catalogueImage.SetSprite(catalogue.UIRecord.Sprite);
        catalogueTitle.Text = catalogue.UIRecord.TitleKey;
    }

    /// <summary>
    /// Needs both an available quota and the catalogue's free cost in the inventory.
    /// </summary>
    private bool IsFreeNow(GachaCatalogueEntity catalogue) => _quotas.Get(catalogue.Quota).Available && _inventory.Enough(catalogue.FreeCost);
}

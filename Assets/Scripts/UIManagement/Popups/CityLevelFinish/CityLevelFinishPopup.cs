/*
 * Offers the button that ends the current run. Open reads the run's success once and dresses the
 * button accordingly, and a click passes the decision to CityLevelService.Finish.
 */
using Engine;
using Tarnwick.Audio.Definitions;
using Tarnwick.Levels;
using Tarnwick.UIManagement.Buttons;

namespace Tarnwick.UIManagement.Popups.CityLevelFinish;

public readonly record struct CityLevelFinishPopupContext(ICityLevelEntity CityLevelEntity, CityLevelService CityLevelService) : IPopupContext;

/// <summary>The one button that ends a run: green when its objectives are done, and red when leaving loses the loot.</summary>
public sealed class CityLevelFinishPopup : UIPopup
{
    private const string FINISH_HEIST_SPRITE_TAG = "<size=120%><sprite=\"Icon\" name=Icon_37></size>";

    private CityLevelFinishPopupContext _context;

    [Authored(Required = true)] private DynamicButton finishButton = null!;
    [Authored(Required = true)] private Label finishButtonLabel = null!;

    /// <summary>The lesson's hand, which must not point at a loss.</summary>
    [Authored(Required = true)] private SceneObject pointer = null!;

    public void Construct(CityLevelFinishPopupContext context) => _context = context;

    /// <summary>
    /// Finishing and leaving make the same call; the popup doesn't tell the service which of the
    /// two the button showed.
    /// </summary>
    [Callable]
    public void OnButtonClick()
    {
        Audio(Sounds.InputFeedback.Success);
        _context.CityLevelService.Finish();
    }

    protected override void Open()
    {
        base.Open();
        var run = _context.CityLevelEntity;
        // The leading space joins the name to the verb: a heist with its objectives done reads
        // "Finish Heist", and a run of another kind only "Finish".
        var kind = run switch { HeistLevelEntity => " Heist", RiotLevelEntity => " Riot", _ => "" };
        finishButtonLabel.Text = $"{FINISH_HEIST_SPRITE_TAG} {(run.Succeeded ? "Finish" : "Leave")}{kind}";
        finishButton.SetType(run.Succeeded ? ButtonType.Positive : ButtonType.Destructive);
        finishButton.SetGlowActive(run.Succeeded);
        pointer.SetActive(run.Succeeded);
    }
}

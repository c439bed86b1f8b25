using System.Threading.Tasks;
using Engine;
using Tarnwick.Players;
using Tarnwick.UIManagement;

namespace Tarnwick.Features;

/// <summary>Sits on the button of a feature, and starts the feature's requested introduction while that button shows.</summary>
public sealed class FeatureIntroductionListener : Component
{
    private FeatureIntroductionService _service = null!;
    private ScreenManager _screenManager = null!;
    private PlayerPlaceService _place = null!;

    [Authored(Required = true)] private Image icon = null!;
    [Authored(Required = true)] private FeatureIntroductionSettingsRecord featureIntroductionRecord = null!;
    [Authored] private AuthoredEvent onCompleted = new();

    public bool Requested => _service.Requested(featureIntroductionRecord.Id);

    public void Construct(FeatureIntroductionService service, ScreenManager screenManager, PlayerPlaceService place) =>
        (_service, _screenManager, _place) = (service, screenManager, place);

    protected override void Enabling()
    {
        _service.OnIntroductionRequest += OnRequest;
        _screenManager.OnActiveChanged += OnScreenChanged;
        Introduce();
    }

    protected override void Disabling()
    {
        _service.OnIntroductionRequest -= OnRequest;
        _screenManager.OnActiveChanged -= OnScreenChanged;
    }

    private void OnRequest(string id) => Introduce();

    private void OnScreenChanged(ActiveScreenChangeArgs change)
    {
        if (Object.GetInParents<UIScreen>() is not { } own || own == change.Opened) Introduce();
    }

    private void Introduce()
    {
        if (Requested) IntroduceInSilence().Forget();
    }

    /// <summary>
    /// On a slow machine the next line of the story can begin before the feature is unlocked, and the popup would open behind the speaker.
    /// It doesn't wait for the town, because its button may belong to the map.
    /// </summary>
    private async Task IntroduceInSilence()
    {
        await Tasks.WaitUntil(() => _place.InSight, Lifetime);
        if (ActiveAndEnabled) _service.Introduce(featureIntroductionRecord.Id, featureIntroductionRecord, icon, onCompleted.Invoke);
    }
}

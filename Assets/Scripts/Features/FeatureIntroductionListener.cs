using System.Threading.Tasks;
using Engine;
using Tarnwick.Tutorial;
using Tarnwick.UIManagement;

namespace Tarnwick.Features;

/// <summary>Sits on the button of a feature, and starts the feature's requested introduction while that button shows.</summary>
public sealed class FeatureIntroductionListener : Component
{
    private FeatureIntroductionService _service = null!;
    private ScreenManager _screenManager = null!;
    private TutorialUIHandler _talks = null!;

    [Authored(Required = true)] private Image icon = null!;
    [Authored(Required = true)] private FeatureIntroductionSettingsRecord featureIntroductionRecord = null!;
    [Authored] private AuthoredEvent onCompleted = new();

    public bool Requested => _service.Requested(featureIntroductionRecord.Id);

    public void Construct(FeatureIntroductionService service, ScreenManager screenManager, TutorialUIHandler talks) =>
        (_service, _screenManager, _talks) = (service, screenManager, talks);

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

    /// <summary>On a slow machine the next line of the story can begin before the feature is unlocked. The popup must not open behind the speaker.</summary>
    private async Task IntroduceInSilence()
    {
        await Tasks.WaitUntil(() => !_talks.Talking, Lifetime);
        if (ActiveAndEnabled) _service.Introduce(featureIntroductionRecord.Id, featureIntroductionRecord, icon, onCompleted.Invoke);
    }
}

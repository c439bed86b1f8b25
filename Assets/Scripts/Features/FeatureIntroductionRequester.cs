using Engine;

namespace Tarnwick.Features;

/// <summary>Lets an event of the level request a feature's introduction.</summary>
public sealed class FeatureIntroductionRequester : Component
{
    private FeatureIntroductionService _service = null!;

    /// <summary>Without a record, a request does nothing.</summary>
    [Authored] private FeatureIntroductionSettingsRecord? introductionSettings;

    public void Construct(FeatureIntroductionService service) => _service = service;

    [Callable]
    public void Request()
    {
        if (introductionSettings is not null) _service.Request(introductionSettings.Id);
    }
}

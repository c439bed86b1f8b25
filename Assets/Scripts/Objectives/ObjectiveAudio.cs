/*
 * Turns events of the objective service and the showcase into game sounds. Subscriptions last only
 * while the component is enabled, and Construct must have filled the fields before that, because
 * enabling reads them.
 */
using Engine;
using Tarnwick.Audio;
using Tarnwick.Audio.Definitions;
using Tarnwick.UIManagement.Motions;

namespace Tarnwick.Objectives;

public sealed class ObjectiveAudio : Component
{
    private readonly Subscriptions _whileEnabled = new();
    private ObjectiveService _service = null!;
    private ObjectiveShowcase _showcase = null!;
    private UISoundController _sounds = null!;

    public void Construct(ObjectiveService service, ObjectiveShowcase showcase, UISoundController sounds) =>
        (_service, _showcase, _sounds) = (service, showcase, sounds);

    protected override void Enabling()
    {
        // Each subscription is paired with its removal, so that Clear can undo them together and
        // enabling again doesn't play a sound twice.
        _whileEnabled.Add(() => _service.OnUpdated += OnUpdated, () => _service.OnUpdated -= OnUpdated);
        _whileEnabled.Add(() => _service.OnClaimed += OnClaimed, () => _service.OnClaimed -= OnClaimed);
        _whileEnabled.Add(() => _showcase.OnStart += OnCameraStart, () => _showcase.OnStart -= OnCameraStart);
        _whileEnabled.Add(() => _showcase.OnEnded += OnCameraEnd, () => _showcase.OnEnded -= OnCameraEnd);
    }

    protected override void Disabling() => _whileEnabled.Clear();

    /// <summary>
    /// The service raises this after the server has accepted a report, including the one that fills
    /// the progress.
    /// </summary>
    private void OnUpdated(ObjectiveEntity objective) => _sounds.Game(Sounds.GameFeedback.ObjectiveProgress);

    /// <summary>
    /// Despite the sound's name it plays at the claim, not when the progress is full.
    /// </summary>
    private void OnClaimed(ObjectiveEntity objective) => _sounds.Game(Sounds.GameFeedback.ObjectiveComplete);

    private void OnCameraStart() => _sounds.Game(Sounds.GameFeedback.ObjectiveCameraStart);

    private void OnCameraEnd() => _sounds.Game(Sounds.GameFeedback.ObjectiveCameraEnd);
}

/*
 * Open subscribes to the workshop that the service returns and to the screen, and WhileOpen holds
 * the matching removals for the closing. Starting and completing have sounds of their own, while a
 * claim and an upgrade share one.
 */
using Tarnwick.Audio.Definitions;
using Tarnwick.UIManagement.Screens.Workshop;
using Tarnwick.Workshops;

namespace Tarnwick.UIManagement.Audio.Screens;

/// <summary>Plays the workshop's crafts, claims and upgrades while its screen is open.</summary>
public sealed class WorkshopScreenAudio : ScreenHook
{
    private WorkshopService _workshops = null!;

    public void Construct(WorkshopService workshops) => _workshops = workshops;

    protected override void Open()
    {
        // The workshop is fetched once per opening, so the removals act on the very object that
        // was subscribed to. The cast requires the owner to be a WorkshopScreen.
        var (workshop, screen) = (_workshops.Get(), (WorkshopScreen)Owner);
        WhileOpen.Add(() => workshop.OnStarted += OnStarted, () => workshop.OnStarted -= OnStarted);
        WhileOpen.Add(() => workshop.OnCompleted += OnCompleted, () => workshop.OnCompleted -= OnCompleted);
        WhileOpen.Add(() => workshop.OnClaim += OnClaim, () => workshop.OnClaim -= OnClaim);
        WhileOpen.Add(() => workshop.OnUpgraded += PlayClaim, () => workshop.OnUpgraded -= PlayClaim);
        WhileOpen.Add(() => screen.OnUpgradeButtonShow += OnUpgradeButtonShow, () => screen.OnUpgradeButtonShow -= OnUpgradeButtonShow);
    }

    private void OnStarted(WorkshopWorkspaceEntity workspace) => Playback?.Interaction(Sounds.InteractionsFeedback.OnActionStart);

    private void OnCompleted(WorkshopWorkspaceEntity workspace) => Playback?.Interaction(Sounds.InteractionsFeedback.OnActionComplete);

    /// <summary>
    /// Drops the workspace, since OnUpgraded passes none and both events play the same sound.
    /// </summary>
    private void OnClaim(WorkshopWorkspaceEntity workspace) => PlayClaim();

    private void PlayClaim() => Playback?.Interaction(Sounds.InteractionsFeedback.OnClaim);

    private void OnUpgradeButtonShow() => Playback?.Input(Sounds.InputFeedback.UpgradeAvailable);
}

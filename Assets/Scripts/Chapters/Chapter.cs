using System.Threading;
using System.Threading.Tasks;
using Engine;
using Tarnwick.Levels;
using Tarnwick.Objectives;
using Tarnwick.Players;
using Tarnwick.Tutorial;
using Tarnwick.UIManagement;
using Tarnwick.UIManagement.Popups;
using Tarnwick.UIManagement.Popups.ClaimReward;
using Tarnwick.Utility;

namespace Tarnwick.Chapters;

/// <summary>
/// Ends the chapter of its level: it plays the last words, shows the reward and loads the next chapter. The server hears of it when the
/// player claims the reward, so whoever closes the game earlier finds the rest at the next start.
/// </summary>
public sealed class Chapter : Component
{
    public const string CHAPTER_ICON_ID = "ChapterIcon";

    private ChapterEntity _entity = null!;
    private ChapterService _service = null!;
    private ChapterCelebration _celebration = null!;
    private LevelManager _levelManager = null!;
    private ScreenManager _screenManager = null!;
    private ObjectiveService _objectives = null!;
    private PlayerPlaceService _place = null!;
    private Sprite _icon = null!;
    private bool _ending;

    [Authored] private TutorialSequence? farewell;

    /// <summary>It plays in the last chapter's level, which stays after the story.</summary>
    [Authored] private TutorialSequence? epilogue;

    /// <summary>If it is claimed when the level starts, the game was closed before the player claimed the chapter's reward.</summary>
    [Authored] private ObjectiveRecord? lastObjective;

    public void Construct(
        ChapterEntity entity, ChapterService service, ChapterCelebration celebration, LevelManager levelManager, ScreenManager screenManager,
        ObjectiveService objectives, PlayerPlaceService place, [Id(CHAPTER_ICON_ID)] Sprite icon)
    {
        (_entity, _service, _celebration, _levelManager) = (entity, service, celebration, levelManager);
        (_screenManager, _objectives, _place, _icon) = (screenManager, objectives, place, icon);
    }

    [Callable]
    public void Complete()
    {
        if (_ending || _service.Completed(_entity)) return;
        _ending = true;
        EndAsync(Lifetime).Forget();
    }

    protected override void Starting()
    {
        if (_service.Completed(_entity)) epilogue?.Play();
        else if (lastObjective is not null && _objectives.Get(lastObjective.Id) is { Claimed: true }) Complete();
    }

    private async Task EndAsync(CancellationToken canceller)
    {
        await _place.WaitForStreet(canceller);
        if (farewell is not null) await farewell.PlayAsync();
        await _place.WaitForStreet(canceller);
        if (_entity.Reward.Items.Length == 0)
        {
            await CompleteAsync(canceller);
            LoadNextChapter();
            return;
        }
        var number = (_entity.Level.LoadingGraphicsRecord?.Index ?? 0) + 1;
        var context = new ClaimRewardPopupContext(_entity.Reward.Items, $"Chapter {number} Completed", () => ClaimAsync(canceller).Forget()) { Banner = _icon };
        _screenManager.OpenPopup<ClaimRewardPopup>(new OpenRequest { Context = context });
    }

    private async Task ClaimAsync(CancellationToken canceller)
    {
        await Task.WhenAll(CompleteAsync(canceller), _celebration.PlayAsync(canceller));
        await _place.WaitForStreet(canceller);
        LoadNextChapter();
    }

    private Task CompleteAsync(CancellationToken canceller) => Retry.UntilDone(token => _service.CompleteAsync(_entity, token), canceller);

    private void LoadNextChapter()
    {
        if (_service.GetActive() is { } next) _levelManager.Load(new LoadLevelRequest(next.Level), LevelLoadingSettings.UnloadCached);
    }
}

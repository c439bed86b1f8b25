using System.Threading;
using System.Threading.Tasks;
using Engine;
using Tarnwick.Core;
using Tarnwick.Levels;
using Tarnwick.Objectives;
using Tarnwick.Players;
using Tarnwick.Tutorial;
using Tarnwick.UIManagement;
using Tarnwick.UIManagement.Popups;
using Tarnwick.UIManagement.Popups.ClaimReward;
using Tarnwick.Utility;

namespace Tarnwick.Chapters;

/// <summary>Ends the chapter of its level: it tells the server, plays the last words, shows the reward and loads the next chapter.</summary>
public sealed class Chapter : Component
{
    public const string CHAPTER_ICON_ID = "ChapterIcon";

    private ChapterEntity _entity = null!;
    private ChapterService _service = null!;
    private LevelManager _levelManager = null!;
    private ScreenManager _screenManager = null!;
    private ObjectiveService _objectives = null!;
    private PlayerPlaceService _place = null!;
    private Sprite _icon = null!;
    private bool _completing;

    /// <summary>It plays after the server has stored the completion, so closing the game during it loses nothing.</summary>
    [Authored] private TutorialSequence? farewell;

    /// <summary>If it is claimed when the level starts, the game was closed before the completion reached the server.</summary>
    [Authored] private ObjectiveRecord? lastObjective;

    public void Construct(
        ChapterEntity entity, ChapterService service, LevelManager levelManager, ScreenManager screenManager, ObjectiveService objectives,
        PlayerPlaceService place, [Id(CHAPTER_ICON_ID)] Sprite icon)
    {
        (_entity, _service, _levelManager, _screenManager) = (entity, service, levelManager, screenManager);
        (_objectives, _place, _icon) = (objectives, place, icon);
    }

    [Callable]
    public void Complete()
    {
        if (!_completing && !_service.Completed(_entity)) CompleteAsync(Lifetime).Forget();
    }

    protected override void Starting()
    {
        if (lastObjective is not null && _objectives.Get(lastObjective.Id) is { Claimed: true }) Complete();
    }

    private async Task CompleteAsync(CancellationToken canceller)
    {
        _completing = true;
        Reward reward = null!;
        try
        {
            await Retry.UntilDone(async token => reward = await _service.CompleteAsync(_entity, token), canceller);
        }
        finally
        {
            _completing = false;
        }
        await _place.WaitForStreet(canceller);
        if (farewell is not null) await farewell.PlayAsync();
        if (reward.Items.Length == 0)
        {
            LoadNextChapter();
            return;
        }
        await _place.WaitForStreet(canceller);
        var number = (_entity.Level.LoadingGraphicsRecord?.Index ?? 0) + 1;
        var context = new ClaimRewardPopupContext(reward.Items, $"Chapter {number} Completed", LoadNextChapter) { Banner = _icon };
        _screenManager.OpenPopup<ClaimRewardPopup>(new OpenRequest { Context = context });
    }

    private void LoadNextChapter()
    {
        if (_service.GetActive() is { } next) _levelManager.Load(new LoadLevelRequest(next.Level), LevelLoadingSettings.UnloadCached);
    }
}

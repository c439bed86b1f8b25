using System;
using Engine;
using Tarnwick.Chapters;
using Tarnwick.Core.Loading;
using Tarnwick.Players;
using Tarnwick.UIManagement.Popups;

namespace Tarnwick.Levels;

/// <summary>The town of the active chapter: where the game starts, and where the player comes back to after a run or a failed load.</summary>
public sealed class ChapterLevel(ChapterService chapters, LevelManager levelManager, ConfirmationPopup confirmationPopup, PlayerPlaceService place)
    : IFirstLevel, IInitialize, IDisposable
{
    private const string FailureTitle = "Something went wrong";

    private LoadLevelRequest Town => new(chapters.GetActive()?.Level ?? throw new InvalidOperationException("The active chapter has no level"));

    public void Initialize() => levelManager.OnLoadFailed += OnLoadFailed;

    public void Dispose() => levelManager.OnLoadFailed -= OnLoadFailed;

    public void Load(Action? onLoaded) => LoadTown(Town with { OnLoaded = onLoaded });

    /// <summary>While the player is on the map, the town loads unseen behind it.</summary>
    private void LoadTown(ILoadLevelRequest town)
    {
        var unseen = LevelLoadingSettings.SkipEnable | LevelLoadingSettings.SkipScreen;
        levelManager.Load(town, place.Destination is PlayerPlace.Map ? unseen : LevelLoadingSettings.SkipScreenZoomOut);
    }

    private void OnLoadFailed(ILoadLevelRequest request)
    {
        if (request.Id == Town.Id)
        {
            // There is no further way back, and trying again unasked would never end.
            confirmationPopup.Open(new ConfirmationPopupOpenRequest(
                FailureTitle, "The city could not be loaded.", "Exit", "Try again",
                CancelButtonAction: App.Quit, ConfirmButtonAction: () => LoadTown(request), ShowCancelButton: true, ShowConfirmButton: true));
            return;
        }
        confirmationPopup.Open(new ConfirmationPopupOpenRequest(
            FailureTitle, "This place could not be loaded. You are back in your street.", ConfirmButtonLabel: "OK", ShowConfirmButton: true));
        Load(null);
    }
}

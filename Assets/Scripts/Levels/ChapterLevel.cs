using System;
using Engine;
using Tarnwick.Chapters;
using Tarnwick.Core.Loading;
using Tarnwick.UIManagement.Popups;

namespace Tarnwick.Levels;

/// <summary>The level of the chapter that the player is in: where the game starts, and the way back when a load fails.</summary>
public sealed class ChapterLevel(ChapterService chapters, LevelManager levelManager, ConfirmationPopup confirmationPopup)
    : IFirstLevel, IInitialize, IDisposable
{
    private const string FailureTitle = "Something went wrong";

    private LevelRecord Record => chapters.GetActive()?.Level ?? throw new InvalidOperationException("The active chapter has no level");

    public void Initialize() => levelManager.OnLoadFailed += OnLoadFailed;

    public void Dispose() => levelManager.OnLoadFailed -= OnLoadFailed;

    public void Load(Action? onLoaded) =>
        levelManager.Load(new LoadLevelRequest(Record) { OnLoaded = onLoaded }, LevelLoadingSettings.SkipScreenZoomOut);

    private void OnLoadFailed(ILoadLevelRequest request)
    {
        if (request.Id == Record.Id)
        {
            // There is no further way back, and trying again unasked would never end.
            confirmationPopup.Open(new ConfirmationPopupOpenRequest(
                FailureTitle, "The city could not be loaded.", "Exit", "Try again",
                CancelButtonAction: App.Quit, ConfirmButtonAction: () => Load(request.OnLoaded), ShowCancelButton: true, ShowConfirmButton: true));
            return;
        }
        confirmationPopup.Open(new ConfirmationPopupOpenRequest(
            FailureTitle, "This place could not be loaded. You are back in your street.", ConfirmButtonLabel: "OK", ShowConfirmButton: true));
        Load(null);
    }
}

using Engine;
using Tarnwick.UIManagement.Buttons;
using Tarnwick.UIManagement.Popups;

namespace Tarnwick.UIManagement.Screens;

/// <summary>What the player sees over the city while playing.</summary>
public sealed class GameplayScreen : UIScreen
{
    private const string PauseTag = "Pause";

    [Authored(Required = true)] private Button pauseButton = null!;

    protected override void Waking() => pauseButton.OnClick.Add(OnClickPauseButton);

    /// <summary>A second press while the popup's template loads must not bring it back later.</summary>
    public void OnClickPauseButton() =>
        Popups.Open<PausePopup>(new OpenRequest { Tag = PauseTag, OnOpen = popup => popup.OnClose += () => Popups.Dequeue(PauseTag) });
}

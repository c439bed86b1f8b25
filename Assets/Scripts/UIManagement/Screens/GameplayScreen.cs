using Engine;
using Tarnwick.UIManagement.Popups;

namespace Tarnwick.UIManagement.Screens;

/// <summary>What the player sees over the city while playing.</summary>
public sealed class GameplayScreen : UIScreen
{
    [Callable]
    public void OnClickPause() => Popups.Open<PausePopup>(default);
}

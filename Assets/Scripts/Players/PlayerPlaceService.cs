using System;
using System.Threading;
using System.Threading.Tasks;
using Engine;
using Tarnwick.Ads;
using Tarnwick.Cutscenes;
using Tarnwick.LoadingScreens;
using Tarnwick.Tutorial;
using Tarnwick.UIManagement;
using Tarnwick.UIManagement.Screens;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.Players;

public enum PlayerPlace
{
    /// <summary>No level has loaded yet.</summary>
    Nowhere = 0,

    Street = 1,
    Drone = 2,
    Map = 3,

    /// <summary>A heist, a raid or a riot.</summary>
    Run = 4,

    /// <summary>The owl's room.</summary>
    Gacha = 5,
}

/// <summary>
/// Answers the question "where is the player?" for the whole game, and makes sure that only one move is under way. Whoever wants to move
/// him asks with <see cref="TryLeave"/>. Everybody else reads where he is, or listens to <see cref="OnChanged"/>.
/// </summary>
public sealed class PlayerPlaceService(
    LoadingScreen loadingScreen, Lazy<ScreenManager> screenManager, Lazy<CutsceneHandler> cutsceneHandler, Lazy<TutorialUIHandler> talks,
    Lazy<AdsManager> ads)
{
    /// <summary>The player sets off, or he has arrived.</summary>
    public event Action? OnChanged;

    /// <summary>Where the player is. On the way, this is still the place that he has left.</summary>
    public PlayerPlace Current { get; private set; }

    /// <summary>Where the player will be once he has arrived. At rest, this is the current place.</summary>
    public PlayerPlace Destination { get; private set; }

    /// <summary>Also true on the way from one town to the next, when both places are the street.</summary>
    public bool OnTheWay { get; private set; }

    /// <summary>The player has arrived, sees the place that he is in, and listens to nobody. A popup may be open.</summary>
    public bool InSight => !OnTheWay && !loadingScreen.Visible && !loadingScreen.Toggling && !cutsceneHandler.Value.Playing && !talks.Value.Talking
        && !ads.Value.Playing && screenManager.Value.Active is GameplayScreen or OverviewScreen;

    /// <summary>The player stands in the street, and nothing else has his attention: no other screen, popup, talk or cutscene.</summary>
    public bool FreeInStreet => Current is PlayerPlace.Street && FreeInTown;

    /// <summary>Like <see cref="FreeInStreet"/>, but the player may also look at the town from the drone.</summary>
    public bool FreeInTown => InSight && Current is PlayerPlace.Street or PlayerPlace.Drone && screenManager.Value.Active!.Popups.Empty;

    /// <summary>
    /// Waits until the player is <see cref="FreeInStreet"/>. The wait goes on while the level's scene is disabled, so a step of the story
    /// that needs the street can start it from anywhere.
    /// </summary>
    public Task WaitForStreet(CancellationToken canceller) => FreeInStreet ? Task.CompletedTask : Tasks.WaitUntil(() => FreeInStreet, canceller);

    /// <summary>Waits until the player is <see cref="FreeInTown"/>.</summary>
    public Task WaitForTown(CancellationToken canceller) => FreeInTown ? Task.CompletedTask : Tasks.WaitUntil(() => FreeInTown, canceller);

    /// <summary>Asks for a move to another place. While the player is on the way already, the answer is no.</summary>
    public bool TryLeave(PlayerPlace destination)
    {
        if (OnTheWay) return false;
        Leave(destination);
        return true;
    }

    /// <summary>For a level that loads and for the end of a run: they take the player along, even out of another move.</summary>
    public void Leave(PlayerPlace destination) => Set(Current, destination, onTheWay: true);

    public void Arrive(PlayerPlace place) => Set(place, place, onTheWay: false);

    private void Set(PlayerPlace current, PlayerPlace destination, bool onTheWay)
    {
        if ((current, destination, onTheWay) == (Current, Destination, OnTheWay)) return;
        (Current, Destination, OnTheWay) = (current, destination, onTheWay);
        OnChanged.TryInvoke();
    }
}

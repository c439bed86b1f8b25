/*
 * Plays a new player's first session and then starts the game twice more on the same temporary
 * home folder, to see what is remembered. Launch runs one game from start to shutdown and fails on
 * any exception or logged error. The walking, pausing and login steps are methods of their own,
 * which wait for a condition before they act. Station saves a numbered picture along the way.
 */
using System;
using System.Collections.Generic;
using System.IO;
using System.Numerics;
using Desktop;
using Engine;
using Tarnwick.CameraService;
using Tarnwick.Cutscenes;
using Tarnwick.Server.Account;

namespace PlayThrough;

/// <summary>The real game in a real window. A picture of each station is kept in artifacts/pictures.</summary>
public sealed class FirstStepsTests : IDisposable
{
    private const int WindowHeight = 720;

    private static readonly string Pictures = Path.GetFullPath(Path.Combine(AppContext.BaseDirectory, "../../../pictures/first-steps"));

    private readonly DirectoryInfo _home = Directory.CreateTempSubdirectory("play-through");
    private readonly List<string> _errors = [];
    /// <summary>
    /// Counts on through all launches, so that the pictures sort in the order they were taken.
    /// </summary>
    private int _station;

    public FirstStepsTests()
    {
        if (Directory.Exists(Pictures)) Directory.Delete(Pictures, true);
        Directory.CreateDirectory(Pictures);
        Log.OnLine += Note;
    }

    [Fact]
    public void AStrangerSignsInWalksPausesLeavesAndComesBack()
    {
        // Filled in the second launch and compared in the third.
        var player = "";
        Launch(() =>
        {
            PressPlay();
            WalkWithKeys();
            WalkAroundTheCorner();
            PauseAndResume();
            Press("Gameplay/*/Pause");
            Press("AccountTab");
            Press("SignOut");
            PressText("Sign Out");
            // The login is back only after the game scene has gone, so the next press must wait
            // for that.
            RunUntil(() => ServicesOf("Game") is null, "the end of the session");
            PressPlay();
            WalkWithKeys();
        });
        Launch(() =>
        {
            // No login this time: the account in the home folder leads straight to the street.
            WaitForStreet();
            Station("second-start");
            player = Get<UserRepository>().User.Id;
        });
        // His town isn't in there.
        Directory.Delete(Path.Combine(_home.FullName, "Game"), true);
        // Without that folder the game begins at the login again, but the user must be the same
        // one, so the account has to be kept elsewhere in the home folder.
        Launch(() =>
        {
            PressPlay();
            Assert.Equal(player, Get<UserRepository>().User.Id);
        });
    }

    public void Dispose()
    {
        Log.OnLine -= Note;
        _home.Delete(true);
    }

    /// <summary>
    /// The check comes after the game is disposed of, so errors during shutdown count as well. A
    /// failed step is put first, ahead of logged errors that may only be its consequences.
    /// </summary>
    private void Launch(Action steps)
    {
        using (new DesktopGame(_home.FullName, WindowHeight))
        {
            Window.Draws = false;
            try
            {
                steps();
            }
            catch (Exception failure)
            {
                Station("failure");
                _errors.Insert(0, failure.ToString());
            }
        }
        Assert.True(_errors.Count == 0, string.Join('\n', _errors));
    }

    /// <summary>
    /// Each wait guards the next step: the button must be there, the scene loaded, the street shown
    /// and the opening over before anyone can walk.
    /// </summary>
    private void PressPlay()
    {
        WaitFor("Login/Play");
        Seconds(0.5f);
        Station("login");
        Press("Login/Play");
        RunUntil(() => ServicesOf("Game") is not null, "the game scene");
        Station("loading");
        WaitForStreet();
        RunUntil(() => !Get<CutsceneHandler>().Playing, "the end of the opening");
        Seconds(0.5f);
        Station("street");
    }

    private static void WalkWithKeys()
    {
        var start = PlayerPosition;
        HoldKey(Key.S, 0.7f);
        // The movement is measured along the view, so it must lead back by more than 1 unit
        // whichever way the camera looks.
        Assert.True(Vector3.Dot(PlayerPosition - start, Get<CameraManager>().Forward) < -1, "S leads towards the viewer");
    }

    private void WalkAroundTheCorner()
    {
        foreach (var place in (string[])["Crossroads", "Alley"])
        {
            WalkTo($"Places/{place}");
            Station(place.ToLowerInvariant());
        }
        Seconds(1);
    }

    private void PauseAndResume()
    {
        // Taken before the click on the pause button, so that a click which also reached the level
        // would show up as a movement.
        var place = PlayerPosition;
        Press("Gameplay/*/Pause");
        RunUntil(() => !Playing, "the pause");
        HoldKey(Key.W, 0.5f);
        Station("pause");
        Press("Settings/*/Back");
        RunUntil(() => Playing, "the game to go on");
        Seconds(0.5f);
        Assert.True(Vector3.Distance(place, PlayerPosition) < 0.02f, "neither clicks on buttons nor keys in a pause move the player");
        Station("resumed");
    }

    private void Station(string name)
    {
        var file = Path.Combine(Pictures, $"{++_station:00}-{name}.png");
        Picture(file);
        // A window of one colour packs into a few kilobytes.
        Assert.True(name == "failure" || new FileInfo(file).Length > 30_000, $"{file} shows next to nothing");
    }

    private void Note(LogLine line)
    {
        if (line.Kind is LogKind.Error or LogKind.Exception) _errors.Add(line.Message);
    }
}

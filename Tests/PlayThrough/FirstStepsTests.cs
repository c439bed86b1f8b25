using System;
using System.Collections.Generic;
using System.IO;
using System.Numerics;
using Desktop;
using Engine;
using Tarnwick.Core;
using Tarnwick.LoadingScreens;
using Tarnwick.UIManagement.Popups;
using Tarnwick.UIManagement.Screens;

namespace PlayThrough;

/// <summary>The real game in a real window. A picture of each station is kept in artifacts/pictures.</summary>
public sealed class FirstStepsTests : IDisposable
{
    private const int WindowHeight = 960;

    private static readonly string Pictures = Path.GetFullPath(Path.Combine(AppContext.BaseDirectory, "../../../pictures"));

    private readonly DirectoryInfo _home = Directory.CreateTempSubdirectory("play-through");
    private readonly List<string> _errors = [];
    private readonly Robot _robot = new();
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
        Play(() =>
        {
            SignIn();
            WalkWithKeys();
            WalkAroundTheCorner();
            PauseAndResume();
            _robot.Click<GameplayScreen>("Pause");
            _robot.Click<PausePopup>("SignOut");
            _robot.Until(() => Robot.State is null, "the end of the session");
            SignIn();
            WalkWithKeys();
        });
        Play(() =>
        {
            _robot.Until(() => Robot.IsPlaying, "the street, without a press");
            Picture("second-start");
        });
    }

    public void Dispose()
    {
        Log.OnLine -= Note;
        _home.Delete(true);
    }

    private void Play(Action steps)
    {
        using (new DesktopGame(_home.FullName, WindowHeight))
        {
            try
            {
                steps();
            }
            catch (Exception failure)
            {
                Picture("failure");
                _errors.Insert(0, failure.ToString());
            }
        }
        Assert.True(_errors.Count == 0, string.Join('\n', _errors));
    }

    private void SignIn()
    {
        _robot.Until(() => Robot.Seen<LoginPanel>("Play") is not null, "the login panel");
        _robot.Wait(0.5f);
        Picture("login");
        _robot.Click<LoginPanel>("Play");
        _robot.Until(() => Robot.State is not null, "the game scene");
        Picture("loading");
        _robot.Until(() => Robot.IsPlaying, "the street");
        _robot.Wait(0.5f);
        Picture("street");
    }

    private void WalkWithKeys()
    {
        var start = Robot.Position;
        _robot.Hold(Key.S, () => Vector3.Distance(start, Robot.Position) > 2, "two steps");
        Assert.True(Vector3.Dot(Robot.Position - start, Robot.View.Forward) < 0, "S leads towards the viewer");
    }

    private void WalkAroundTheCorner()
    {
        foreach (var place in (string[])["Crossroads", "Alley"])
        {
            _robot.DragTo(place);
            Picture(place.ToLowerInvariant());
            _robot.LetGo();
        }
        _robot.Wait(1);
    }

    private void PauseAndResume()
    {
        var place = Robot.Position;
        _robot.Click<GameplayScreen>("Pause");
        _robot.Until(() => Robot.Seen<PausePopup>("Continue") is not null, "the pause");
        Assert.Equal(GameManager.GameState.Paused, Robot.State);
        var held = 0f;
        _robot.Hold(Key.W, () => (held += Time.RealDelta) > 0.5f, "half a second");
        Picture("pause");
        _robot.Click<PausePopup>("Continue");
        _robot.Until(() => Robot.IsPlaying, "the game to go on");
        _robot.Wait(0.5f);
        Assert.True(Vector3.Distance(place, Robot.Position) < 0.02f, "neither clicks on buttons nor keys in a pause move the player");
        Picture("resumed");
    }

    private void Picture(string name)
    {
        var file = Path.Combine(Pictures, $"{++_station:00}-{name}.png");
        Window.SavePicture(file);
        _robot.Frame();
        // A window of one colour packs into a few kilobytes.
        Assert.True(name == "failure" || new FileInfo(file).Length > 30_000, $"{file} shows next to nothing");
    }

    private void Note(LogLine line)
    {
        if (line.Kind is LogKind.Error or LogKind.Exception) _errors.Add(line.Message);
    }
}

using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Engine;
using Tarnwick.Interactions;
using Tarnwick.Levels;
using Tarnwick.Objectives;
using Tarnwick.UIManagement;
using Tarnwick.Worlds.Districts;
using Tarnwick.Worlds.Locations;
using static Workbench.Driver;

namespace Workbench;

/// <summary>
/// Plays without a plan, from any saved game: he presses whatever shows, also twice and while it moves, wanders off, skips hours, loses
/// replies and restarts. Meanwhile he checks what must hold wherever a player may be. The same seed makes the same moves.
/// </summary>
public sealed class Wanderer
{
    private const int MovesBetweenRests = 25;
    private const int MovesInFailure = 40;

    /// <summary>A call that lost its reply is repeated for so long.</summary>
    private const int SecondsToRecover = 20;

    /// <summary>A countdown ends up to two seconds late, and its badge follows within another.</summary>
    private const int SecondsToSettle = 4;

    /// <summary>How many seconds he waits for countdowns that would end during a restart.</summary>
    private const int LongestCountdown = 60;

    private const int LongestWalk = 60;

    private static readonly string[] Games =
    [
        "", "before the bridge", "chapter 2", "chapter 3", "chapter 4", "chapter 5", "chapter 6", "chapter 7", "after the ending", "everything open",
        "half the city", "half the city; riot city-0-dis-2", "half the city; mission city-0-dis-1 left=60", "chapter 2; lessons on", "chapter 4; lessons on",
        "chapter 7; story before c7-tinsel; lessons on; cutscene all", "chapter 7; story before c7-clock; lessons on",
    ];

    private static readonly string[] Travels =
    [
        "Town/Overview", "OverviewScreen/Map", "OverviewScreen/Raids", "OverviewScreen/Gacha", "OverviewScreen/Gear", "OverviewScreen/Close",
        "StartCityLevel/*/Start", "Raid/*/Start", "Run/Leave", "CityLevelFinish/*/Finish", "CityLevelEnded/*/Claim", "CityLevelEnded/*/Back", "Town/Gear",
        "Showcase/Draw", "OwlHut/*/Order", "Footer/Back", "Window/Close",
    ];

    private static readonly Key[] Keys = [Key.W, Key.A, Key.S, Key.D, Key.Escape, Key.Enter, Key.Space];

    private readonly Random _dice;
    private readonly string _game;
    private readonly Queue<string> _history = [];
    private readonly Purse _purse = new();
    private readonly Dictionary<string, int> _pressed = [];
    private readonly (int Weight, Action Make)[] _moves;
    private double _troubleEnds;

    public Wanderer(int seed)
    {
        _dice = new Random(seed);
        _game = Games[seed % Games.Length];
        _moves =
        [
            (60, PressSomething), (16, Travel), (3, FinishObjectives), (8, Walk), (4, VisitPlace), (2, FollowStory), (6, ClickAnywhere), (4, Drag), (4, UseKey),
            (2, () => Frames(_dice.Next(300))), (20, Hurry), (2, SkipSomeTime), (2, LoseReplies), (1, CloseTheGame),
        ];
    }

    /// <summary>Throws when something doesn't hold, with the last moves and what showed.</summary>
    public void Wander(int moves)
    {
        try
        {
            Note($"starts from \"{_game}\"");
            // What depends on the time of day comes out the same whenever the seed is played.
            GameRun.Current.Clock.Advance(WallClock.UtcNow.Date.AddDays(1) - WallClock.UtcNow);
            Play(_game);
            for (var made = 1; made <= moves; made++)
            {
                Move();
                Check();
                if (made % MovesBetweenRests == 0) Rest(restart: made % (2 * MovesBetweenRests) == 0);
            }
        }
        catch (Exception failure) when (failure is not WanderingException)
        {
            throw Failure(failure.Message, failure);
        }
    }

    private WanderingException Failure(string problem, Exception? cause = null) =>
        new($"{problem}\nHis last moves:\n  {string.Join("\n  ", _history)}\n{(cause is DriverException ? "" : Describe())}", cause);

    private void Note(string move)
    {
        _history.Enqueue($"{WallClock.UtcNow:HH:mm:ss.ff} {move}");
        if (_history.Count > MovesInFailure) _history.Dequeue();
    }

    private void Move()
    {
        var roll = _dice.Next(_moves.Sum(move => move.Weight));
        foreach (var (weight, make) in _moves)
        {
            if ((roll -= weight) >= 0) continue;
            make();
            break;
        }
        // Often he doesn't wait for what he has started.
        Frames(_dice.Next(3) switch { 0 => 1, 1 => _dice.Next(20), _ => _dice.Next(120) });
        if (App.Exit.IsCancellationRequested) CloseTheGame();
    }

    private void Check()
    {
        var errors = GameRun.Current.TakeErrors();
        if (Time.RealNow < _troubleEnds)
        {
            // A payment whose reply is lost is put back, and gone again with the next list.
            _purse.Forget();
            return;
        }
        if (errors.Count > 0) throw Failure($"The game logged an error: {errors[0].Message}\n{errors[0].Stack}");
        // He may have signed out, and in again as somebody else.
        if (ServicesOf("Game") is null) _purse.Forget();
        else if (_purse.Check() is { } loss) throw Failure(loss);
    }

    /// <summary>Goes back to the street, and looks whether everything works there.</summary>
    private void Rest(bool restart)
    {
        Note("goes home");
        if (WayHome.Take(Check) is { } stuck) throw Failure(stuck);
        Seconds(SecondsToSettle);
        Check();
        if (!WayHome.IsHome && WayHome.Take(Check) is { } late) throw Failure(late);
        // An offer can open just then, and holds the player up rightly.
        if (StreetCheck.Run() is { } fault && WayHome.IsHome) throw Failure(fault);
        Check();
        if (!restart) return;
        if (WayHome.Take(Check) is { } away) throw Failure(away);
        for (var waited = 0; waited < LongestCountdown && Belongings.ChangeSoon; waited++) Seconds(1);
        var before = Belongings.Take();
        Note("restarts and compares");
        RestartGame();
        _purse.Forget();
        if (WayHome.Take(Check) is { } lost) throw Failure(lost);
        Seconds(SecondsToSettle);
        if (Belongings.Take().DifferencesFrom(before) is { Length: > 0 } changes) throw Failure($"After the restart: {changes}");
    }

    private void PressSomething()
    {
        var ready = Buttons().Where(found => CanPress(found.Button)).GroupBy(found => found.Name).ToList();
        if (ready.Count == 0) return;
        // Otherwise he would press the counters and tabs, which always show, most of the time.
        var least = Enumerable.Range(0, 3).Select(_ => ready[_dice.Next(ready.Count)]).MinBy(found => _pressed.GetValueOrDefault(found.Key))!;
        _pressed[least.Key] = _pressed.GetValueOrDefault(least.Key) + 1;
        var same = least.ToList();
        var (button, name) = same[_dice.Next(same.Count)];
        var times = _dice.Next(5) == 0 ? 2 : 1;
        Note($"presses {name}{(times > 1 ? " twice" : "")}");
        _purse.NotePress(button, times);
        var place = CenterOf(button);
        for (var i = 0; i < times; i++) Click(place);
    }

    /// <summary>Left to chance alone, he would seldom get to the map and into a run.</summary>
    private void Travel()
    {
        var ways = (string[])[.. Travels];
        _dice.Shuffle(ways);
        if (Array.Find(ways, TryPress) is { } way) Note($"travels by {way}");
        else if (FindAll<Location>() is { Count: > 0 } places && TryPress($"{places[_dice.Next(places.Count)].Name}/Panel/Content"))
        {
            Note("presses a place on the map");
        }
        else if (FindAll<District>() is { Count: > 0 } districts)
        {
            var name = districts[_dice.Next(districts.Count)].Name;
            Note($"clicks the district {name}");
            ClickDistrict(name);
        }
    }

    /// <summary>A short cut to the result of a run.</summary>
    private void FinishObjectives()
    {
        if (ServicesOf("Game")?.Get<LevelManager>() is not { Loaded: true, Active.Entity: ICityLevelEntity { Ended: false } run }) return;
        Note("finishes the objectives of the run");
        foreach (var objective in run.ObjectiveEntities) Get<ObjectiveService>().Complete(objective, default).Forget();
    }

    /// <summary>Sets off for somewhere, and presses on while everything still moves, with the mouse or a key, whether a button is ready or not.</summary>
    private void Hurry()
    {
        Travel();
        for (var presses = _dice.Next(1, 4); presses > 0; presses--)
        {
            // What he earns and what he pays must not add up between two looks at his purse.
            for (var frames = _dice.Next(61); frames > 0; frames--)
            {
                Frames(1);
                Check();
            }
            var shown = Buttons().Where(found => new Rect(Vector2.Zero, Window.Size).Contains(CenterOf(found.Button))).ToList();
            if (_dice.Next(3) == 0 || shown.Count == 0) UseKey();
            else
            {
                var (button, name) = shown[_dice.Next(shown.Count)];
                Note($"hurries to press {name}");
                NoteAllPrices();
                Click(CenterOf(button));
            }
        }
    }

    private void Walk()
    {
        var (key, seconds) = (Keys[_dice.Next(4)], (float)_dice.NextDouble() * 4);
        Note($"holds {key} for {seconds:0.0} s");
        HoldKey(key, seconds);
    }

    /// <summary>To where the buttons of a business, a bench or a building site show. By chance alone he would seldom get there.</summary>
    private void VisitPlace()
    {
        if (!WayHome.IsHome || FindAll<Interaction>() is not { Count: > 0 } zones) return;
        var (zone, end) = (zones[_dice.Next(zones.Count)], WallClock.UtcNow.AddSeconds(LongestWalk));
        Note($"goes to {zone.Transform.Parent?.Name}/{zone.Name}");
        new Walker(() => WallClock.UtcNow > end || !WayHome.IsHome).Approach(zone.Transform.Position);
    }

    /// <summary>For a while he does what the game asks of him, which leads him to everything in the end.</summary>
    private void FollowStory()
    {
        if (ServicesOf("Game") is null || Get<ScreenManager>().Active is null) return;
        var end = WallClock.UtcNow.AddSeconds(_dice.Next(LongestWalk));
        Note($"follows the story until {end:HH:mm:ss}");
        StoryPlayer.PlayUntil(() => WallClock.UtcNow > end || ServicesOf("Game") is null, within: 2 * LongestWalk);
        _purse.Forget();
    }

    private void ClickAnywhere()
    {
        var place = Anywhere();
        Note($"clicks {place:0}");
        if (ButtonAt(place) is { } button) _purse.NotePress(button, 1);
        Click(place);
    }

    private void Drag()
    {
        var (from, to) = (Anywhere(), Anywhere());
        Note($"drags from {from:0} to {to:0}");
        Swipe(from, to, (float)_dice.NextDouble());
    }

    private void UseKey()
    {
        var key = Keys[_dice.Next(Keys.Length)];
        Note($"presses the key {key}");
        NoteAllPrices();
        PressKey(key);
    }

    /// <summary>For a press that may hit any button that shows.</summary>
    private void NoteAllPrices()
    {
        foreach (var (button, _) in Buttons()) _purse.NotePress(button, 1);
    }

    private void SkipSomeTime()
    {
        var time = TimeSpan.FromSeconds(Math.Pow(10, 1 + _dice.NextDouble() * 4));
        Note($"skips {time:d\\.hh\\:mm\\:ss}");
        SkipTime(time);
    }

    /// <summary>For some seconds the server acts, but every other reply gets lost, so that the game must repeat its calls.</summary>
    private void LoseReplies()
    {
        var seconds = _dice.Next(1, 8);
        Note($"loses every other reply for {seconds} s");
        var relay = GameRun.Current.Relay;
        _troubleEnds = double.MaxValue;
        var arrives = false;
        relay.Rule = async request =>
        {
            var reply = await request.Forward();
            arrives = !arrives;
            return arrives ? reply : null;
        };
        for (var end = WallClock.UtcNow.AddSeconds(seconds); WallClock.UtcNow < end; Frames(_dice.Next(1, 60))) PressSomething();
        relay.Rule = Relay.Pass;
        _troubleEnds = Time.RealNow + SecondsToRecover;
    }

    private void CloseTheGame()
    {
        Note("closes the game and starts it again");
        RestartProgram();
        _purse.Forget();
    }

    private Vector2 Anywhere() => new Vector2(_dice.NextSingle(), _dice.NextSingle()) * Window.Size;
}

/// <summary>Something that must always hold didn't. The message ends with the last moves and what showed.</summary>
public sealed class WanderingException(string message, Exception? cause) : Exception(message, cause);

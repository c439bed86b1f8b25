using System;
using System.Collections.Generic;
using System.Linq;
using Engine;
using Gallery;
using Tarnwick.UIManagement;
using Tarnwick.UIManagement.Popups;
using Tarnwick.UIManagement.Tabs;

namespace Tarnwick.Tests.UIManagement;

/// <summary>
/// Presses every button that can be reached in some views, each once. When a press leads away, it opens the view anew and repeats
/// the presses that led to the remaining buttons. What may cost something is also double-clicked.
/// </summary>
/// <param name="hud">Whether it also presses the buttons that lie over many views.</param>
internal sealed partial class ButtonRound(bool hud) : IDisposable
{
    private static readonly string[] Hud = ["UI/", "GameplayScreen/Gameplay/Town/", "GameplayScreen/Gameplay/Pause"];

    /// <summary>Something else may have been in the way of the first press.</summary>
    private const int MostTries = 2;

    /// <summary>So many buttons of one name are looked at before their list is scrolled to the first.</summary>
    private const int MostAlike = 4;

    private readonly HashSet<string> _living = [];

    /// <summary>How often each button did nothing.</summary>
    private readonly Dictionary<string, int> _silent = [];

    /// <summary>By the name of each button that was seen in the view: the presses that brought it up.</summary>
    private readonly Dictionary<string, string[]> _ways = [];

    private readonly List<string> _way = [];
    private readonly HashSet<string> _triedHere = [];
    private readonly HashSet<string> _restless = [];
    private readonly List<string> _addresses = [];
    private readonly List<string> _faults = [];
    private GameRun? _run;

    private static UIScreen? ActiveScreen => ServicesOf("Game")?.Get<ScreenManager>().Active;

    public IEnumerable<string> Faults => _faults.Concat(_silent.Keys.Except(_living).Select(name => $"{name} does nothing")).Distinct();

    public void Visit(LiveView view)
    {
        _ways.Clear();
        Open(view);
        for (var stays = true; ;)
        {
            if (stays && FindNext() is ({ } button, var name)) stays = Press(button, name, view.Name);
            else if (_ways.Keys.FirstOrDefault(IsUntried) is { } lost)
            {
                Open(view);
                stays = true;
                if (!Reach(lost)) _ways.Remove(lost);
            }
            else break;
        }
        DoubleClickWhatMayCost(view);
    }

    public void Dispose() => _run?.Dispose();

    private void Open(LiveView view, string more = "")
    {
        _run?.Dispose();
        _run = new GameRun();
        App.AddressOpener = _addresses.Add;
        _way.Clear();
        _triedHere.Clear();
        view.Show(more);
        Settle();
        NoteErrors(view.Name);
    }

    /// <summary>Notes all buttons that can be pressed now, and returns the first that is still to be tried.</summary>
    private (RectTransform? Button, string Name) FindNext()
    {
        (RectTransform? Button, string Name) next = (null, "");
        foreach (var (name, button) in Untried())
        {
            _ways.TryAdd(name, [.. _way]);
            if (next.Button is null) next = (button, name);
        }
        return next.Button is null || CanPressInList(next.Button) ? next : (null, "");
    }

    /// <summary>Buttons of one name are as good as each other, such as the cells of a list.</summary>
    private IEnumerable<(string Name, RectTransform Button)> Untried() =>
        from same in Buttons().Where(found => found.Button.Get<Tab>() is not { Selected: true }).ToLookup(found => found.Name, found => found.Button)
        where IsUntried(same.Key) && !_triedHere.Contains(same.Key) && (hud || !Hud.Any(same.Key.StartsWith))
        let button = same.Take(MostAlike).FirstOrDefault(CanPress) ?? (CanPressInList(same.First()) ? same.First() : null)
        where button is not null
        select (same.Key, button);

    private bool IsUntried(string name) => !_living.Contains(name) && _silent.GetValueOrDefault(name) < MostTries;

    private bool Reach(string name)
    {
        foreach (var step in _ways[name])
        {
            if (Find(name) is not null) return true;
            if (Find(step) is not { } button) continue;
            TryPress(button);
            _way.Add(step);
            Settle();
        }
        return Find(name) is not null;
    }

    private static RectTransform? Find(string name) =>
        Buttons().Where(found => found.Name == name).Select(found => found.Button).ToList().Find(CanPressInList);

    private static bool CanPressInList(RectTransform button)
    {
        if (!CanPress(button)) BringIntoView(button);
        return CanPress(button);
    }

    /// <summary>Returns false if it leads to another screen, or closes a popup of the view.</summary>
    private bool Press(RectTransform button, string name, string view)
    {
        _triedHere.Add(name);
        var (screen, popups, had, place) = (ActiveScreen, FindAll<UIPopup>(), Wealth.Take(), CenterOf(button));
        var changes = ChangesAfterPress(button);
        NoteErrors($"{name} in {view}");
        if (changes.Count == 0)
        {
            _silent[name] = _silent.GetValueOrDefault(name) + 1;
            return true;
        }
        _living.Add(name);
        // The answer may be written on the button itself.
        _living.UnionWith(Buttons().Where(found => found.Button == button).Select(found => found.Name));
        Settle();
        NotePrice(name, had, place);
        NoteErrors($"{name} in {view}");
        _faults.AddRange(TextFaults().Select(fault => $"{name} leads to {fault}"));
        var shown = FindAll<UIPopup>();
        if (ActiveScreen != screen || popups.Except(shown).Any()) return false;
        // A popup that has opened is a view of its own, so it is closed again.
        var opened = shown.Except(popups).ToList();
        foreach (var popup in opened) popup.Screen.Popups.Close(popup, animate: false);
        if (opened.Count > 0) Settle();
        else
        {
            _way.Add(name);
            _triedHere.Clear();
        }
        return true;
    }

    private List<string> ChangesAfterPress(RectTransform button)
    {
        var before = Sight.Take(button);
        _addresses.Clear();
        TryPress(button);
        for (var i = 0; i < 8; i++)
        {
            Frames(5);
            var changes = Sight.Take(button).ChangesSince(before).Except(_restless).Concat(_addresses).ToList();
            if (App.IsQuitting) changes.Add("quits");
            if (changes.Count > 0) return changes;
        }
        return [];
    }

    /// <summary>Waits until nothing changes any more, except for what changes all the time.</summary>
    private void Settle()
    {
        var latest = new Queue<string[]>();
        var sight = Sight.Take();
        for (var i = 0; i < 10; i++)
        {
            Frames(8);
            var now = Sight.Take();
            latest.Enqueue([.. now.ChangesSince(sight)]);
            sight = now;
            if (latest.Count > 3) latest.Dequeue();
            if (latest.Count == 3 && latest.All(changes => changes.All(_restless.Contains))) break;
        }
        _restless.Clear();
        foreach (var changes in latest) _restless.UnionWith(changes);
    }

    private void NoteErrors(string cause) => _faults.AddRange(_run!.TakeErrors().Select(error => $"{cause} logs {error.Message} {error.Stack}"));
}

using System;
using System.Collections;
using System.Collections.Generic;
using Corvane.ProcessManagement;
using Engine;

namespace Tarnwick.UIManagement.Popups;

/// <summary>
/// Popups that open after some time of play: it only counts while their screen is open and still, and the game not paused.
/// </summary>
internal sealed class PopupSchedule(ProcessManager processManager, UIScreen screen)
{
    private readonly ProcessHandle _process = new("PopupsManager/Schedule");
    private readonly List<ScheduledPopup> _popups = [];

    public void Start() => processManager.Run(_process, Count());

    public void Stop()
    {
        if (processManager.IsAlive()) processManager.Kill(_process);
    }

    public void Add(string? tag, float delay, Action open) => _popups.Add(new ScheduledPopup(tag, delay, open));

    public void Remove(string? tag) => _popups.RemoveAll(popup => popup.Tag == tag);

    private IEnumerator Count()
    {
        while (true)
        {
            if (screen.ScreenOpened && !screen.Toggling) Step(Time.Delta);
            yield return null;
        }
    }

    private void Step(float seconds)
    {
        // A popup that opens may take others off the list.
        for (var i = _popups.Count - 1; i >= 0; i = Math.Min(i, _popups.Count) - 1)
        {
            var popup = _popups[i];
            popup.TimeRemaining -= seconds;
            _popups[i] = popup;
            if (popup.TimeRemaining > 0) continue;
            _popups.RemoveAt(i);
            popup.OpenAction();
        }
    }

    private record struct ScheduledPopup(string? Tag, float TimeRemaining, Action OpenAction);
}

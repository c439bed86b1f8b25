#if DEBUG
using System;
using System.Collections.Generic;
using Engine;
using Tarnwick.Core;
using Tarnwick.Levels;
using Tarnwick.UIManagement.Screens;

namespace Tarnwick.Tests.Core;

public sealed class DebugScreenTests : GameTest, IDebugHeists
{
    private string? _opened;

    [Fact]
    public void TheButtonsSwitchTheToolsAndOpenAHeist()
    {
        Play();
        PressKey(Key.Keypad0);
        WaitFor("DebugScreen");
        foreach (var tool in (string[])["FastForward", "OneTap", "AdBreaks"])
        {
            Assert.Contains("OFF", Text($"{tool}/State"));
            Press($"{tool}/Toggle");
            Assert.Contains(">ON", Text($"{tool}/State"));
        }

        var (screen, tools) = (Find<DebugScreen>(), Get<DebugManager>());
        screen.Object.GetAllInChildren<DebugScreenHeistPanel>()[0].Construct(screen.Object.Scene!.Container!, tools, this);
        PressText("HEISTS");
        Frames(2);
        Assert.Equal(["bank", "dock", "mint"], Array.ConvertAll(Texts("HeistList"), text => text[..4]));
        Press("HeistList/*/HeistRow[1]");
        Assert.Equal(("dock", null), (_opened, Shown("HeistPanel")));

        PressText("RESTART");
        RunUntil(() => Get<LevelManager>().Loaded && Playing && Shown("DebugScreen") is null, "the restart");
        Assert.Equal((false, 3f), (tools.ShortcutsDisabled, Time.Scale));
    }

    IEnumerable<DebugHeist> IDebugHeists.GetHeists(string cityId) =>
        [new("mint", "Mint", 0, "Uptown", 2), new("dock", "Dock", 5, "Old Town", 1), new("bank", "Bank", 4, "Old Town", 1)];

    void IDebugHeists.OpenStartPopup(string heistId, Action? onLoad)
    {
        _opened = heistId;
        onLoad?.Invoke();
    }
}
#endif

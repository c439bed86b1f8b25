/*
 * Checks what reaches the analytics library and what is kept when it can't be sent: contexts,
 * pings, exceptions, offline time and the event file, along with the texts and the consent window.
 * Most tests start the services with a configuration document and read the results with Sent,
 * which picks events by name. EndProgram puts a new Phone in place, so the events of an earlier
 * run don't mix with those of the next.
 */
using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Text.Json.Nodes;
using Engine;
using PlexoraSpace;

namespace Tarnwick.Tests.Services;

public sealed class ServicesEventTests : ServicesTest
{
    [Fact]
    public void ContextsAreEscapedAndCutAndTheSwitchesStopTheRightEvents()
    {
        Start();
        Plexora.SoftIncome(5, 9, "the \"bank\"");
        // One character over the limit: the first 10000 stay and the notice is added after them,
        // so the result is longer than the limit itself.
        Plexora.SendEvent("long", new string('x', 10001));
        Assert.Equal("the \"bank\"", (string?)JsonNode.Parse(Sent("soft_income")[0].Context)!["place"]);
        Assert.Equal(new string('x', 10000) + " [Max context length 10000 chars reached]", Sent("long")[0].Context);

        EndProgram();
        // This switch stops events that the game sends itself, while the services' own, such as
        // app_start, still go out. The next one stops both kinds.
        Start("{'internals':{'events_disable_custom':true}}");
        Plexora.SendEvent("custom", "");
        Assert.Equal((0, 1), (Sent("custom").Length, Sent("app_start").Length));

        EndProgram();
        Start("{'internals':{'events_disable_all':true}}");
        Assert.Empty(Phone.Events);
    }

    [Fact]
    public void PingsComeEveryTwentySecondsAndAtBothEndsOfALevel()
    {
        // Entries have the form level:token. One with three parts or without a numeric level must
        // not be chosen, and of two good ones for the same level the first wins.
        Start("{'game_settings':{'firebase_level_end':5,'adjust_level_end_tokens':['5:a:b','x:c','5:first','5:second']}}");
        // One ping falls due at 20 seconds and one comes with the level's start, both still with
        // level 0. The third comes with its completion after about 25.5 seconds, which is sent as
        // 26.
        Pass(22.5);
        Plexora.LevelStart(5, "");
        Pass(3);
        Plexora.LevelComplete(5, "");
        Pass(1);
        var pings = Sent("ping");
        Assert.Equal(["0", "0", "5"], pings.Select(ping => ping["level"]));
        Assert.Equal(("[16,16]", "26"), (pings[2].Fps, pings[2]["play_time"]));
        Assert.Equal(["track first 5", "level end 5"], Phone.Calls[^2..]);
    }

    [Fact]
    public void ExceptionsAreReportedOncePerBatchAndTheLastOnesAreNotLost()
    {
        Start();
        // Ten equal exceptions become one report. The long one follows in the same batch and is
        // cut to 9000 characters, counting message and stack together, so nothing is left for its
        // stack.
        for (var i = 0; i < 10; i++) Plexora.LogException("same", "stack");
        Plexora.LogException(new string('x', 9500), "stack");
        Pass(6);
        var reports = Sent("engine_exception").Select(sent => JsonNode.Parse(sent.Context)!.AsObject()).ToList();
        Assert.Equal(["stack", ""], reports.Select(report => (string?)report["stackTrace"]));
        Assert.Equal(9000, reports[1].Sum(member => ((string)member.Value!).Length));

        // EndProgram replaces Phone, and the last report is sent while the program ends, so the
        // old one has to be kept to read it.
        var phone = Phone;
        Plexora.LogException("last words", "");
        EndProgram();
        Assert.Contains("last words", phone.Events[^1].Context);
    }

    [Fact]
    public void OfflineTimeIsKeptUntilItsEventWasReallySent()
    {
        Start("{'internals':{'events_disable_all':true}}");
        var tracker = new PlexoraOfflineManager(PlexoraManager.instance!.Events);
        // A short outage must not make the time until the next one count.
        tracker.Record(1, reachable: false);
        tracker.Record(2, reachable: true);
        // The records run from 100 to 124, and the connection is back at 126. The 24 expected
        // later reaches from the first to the last unreachable record, so the gap before 126 does
        // not count.
        for (var now = 100; now <= 124; now += 4) tracker.Record(now, reachable: false);
        tracker.Record(126, reachable: true);

        // Events were switched off in the first run, so the time could not be sent and must be
        // kept for this one.
        EndProgram();
        Web["/info"] = """{"ts_int":42}""";
        Start("{'internals':{'offline_time_enabled':true}}");
        Pass(3);
        Assert.Equal("24", Assert.Single(Sent("offline_time")).Context);
        Assert.Equal(42, Wait(Plexora.GetServerTime()));
        Web["/info"] = "";
        Assert.Equal(-1, Wait(Plexora.GetServerTime()));
    }

    [Theory]
    [InlineData("de", "Hallo A\n")]
    [InlineData("hi", "Namaste")]
    [InlineData("ko", "Hello A")]
    [InlineData("th", "Hello A")]
    [InlineData("xx", "Hello A")]
    public void TextsFallBackToEnglish(string language, string expected)
    {
        // Placeholders count from 1, and one without an argument disappears. The backslash and n
        // in the German text are two characters that must become a line break. Languages without a
        // text of their own, and unknown ones, get the English text, while an unknown code gives a
        // visible marker.
        var texts = new PlexoraLocalization();
        texts.Setup([new LocalizationData { Code = "hello", En = "Hello {1}{2}", De = @"Hallo {1}\n", Hi = "Namaste" }], language);
        Assert.Equal((expected, "NOT FOUND[bye]"), (texts.GetLocalizedText("hello", "A"), texts.GetLocalizedText("bye")));
    }

    [Fact]
    public void TheConsentWindowOpensOnlyWebLinksAndRemembersTheAnswer()
    {
        var (opened, opener) = (new List<string>(), App.AddressOpener);
        App.AddressOpener = opened.Add;
        // The terms link is a file address and must not be opened. The privacy link keeps its
        // default, so it is the only address that reaches the opener.
        Start("{'localization':[{'code':'gdpr_term_of_use_link','en':'file:///bin/sh'},{'code':'gdpr_title','en':'Privacy'}]}");
        Plexora.ShowGDPRPopup();
        Plexora.ShowGDPRPopup();
        PressText("Terms of use");
        PressText("Privacy policy");
        App.AddressOpener = opener;
        Assert.EndsWith("/privacy", Assert.Single(opened));
        Assert.Contains("Privacy", Texts());
        // Accepting stores 1, and opening the window again offers the withdrawal, which stores 0.
        // Then the region is switched, so the last call leads to the platform's own consent form
        // and no window of the game is left.
        foreach (var (button, stored) in ((string, int)[])[("ACCEPT", 1), ("WITHDRAW", 0)])
        {
            PressText(button);
            Frames(1);
            Assert.Equal((stored, $"consent {stored == 1}"), (Preferences.GetInt("GDPRConsent"), Phone.Calls[^1]));
            Phone.InConsentRegion = stored == 0;
            Plexora.ShowGDPRPopup();
        }
        Assert.Equal("consent form", Phone.Calls[^1]);
        Assert.Empty(FindAll<GdprPopup>());
    }

    [Fact]
    public void TheEventFileStaysSmallAndKeepsTheNewestEvents()
    {
        var file = new EventFile(Path.Combine(App.DataFolder, EventFile.Name), largestSize: 1000);
        // Far more is written than one file may hold. Between 900 and 2000 characters over all the
        // files shows that older events are dropped without starting from nothing, and the newest
        // must be in the file with the plain name. The context of attribution_start must not be
        // written at all.
        for (var i = 1; i <= 100; i++) file.Append("session", i, "attribution_start", """{"context":"secret"}""", "");
        var files = Directory.GetFiles(App.DataFolder, "events*");
        Assert.InRange(files.Sum(path => new FileInfo(path).Length), 900, 2000);
        Assert.DoesNotContain(files, path => File.ReadAllText(path).Contains("secret", StringComparison.Ordinal));
        Assert.Contains("\"seq\":100", File.ReadLines(Path.Combine(App.DataFolder, EventFile.Name)).Last());
    }
}

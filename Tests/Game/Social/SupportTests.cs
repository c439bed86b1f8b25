/*
 * Checks where the support button leads, with the browser replaced by a list that records the
 * addresses. SupportService is tried once with the game's own server and once with a small local
 * web server that returns unusable addresses. Open starts the request and waits for its end, so
 * results can be compared right after it. The browser hook is static, and Dispose has to restore
 * it for later tests.
 */
using System;
using System.Collections.Generic;
using System.Text.Json;
using System.Threading.Tasks;
using Corvane.Quillbox.HelpUrl;
using Engine;
using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.Hosting;
using Microsoft.AspNetCore.Http;
using Microsoft.Extensions.Logging;
using Tarnwick.Authentication;
using Tarnwick.Core.Server;
using Tarnwick.Core.Server.Responses;
using Tarnwick.Social;

namespace Tarnwick.Tests.Social;

public sealed class SupportTests : PlayTest
{
    /// <summary>
    /// Taken before the constructor puts the list's Add in its place.
    /// </summary>
    private readonly Action<string> _browser = App.AddressOpener;
    private readonly List<string> _opened = [];

    public SupportTests() => App.AddressOpener = _opened.Add;

    [Fact]
    public void TheHelpPageOfTheOwnServerOpens()
    {
        SignIn();
        Open();
        Assert.EndsWith("/help", Assert.Single(_opened));
    }

    [Fact]
    public void TheRequestNamesThePlayerAndOnlyAWebPageIsOpened()
    {
        SignIn();
        // One answer for each round of the loop: a file address, a bare file name, a path without
        // a host and an empty body, which is no JSON. Each must log one error and open nothing.
        var answers = new Queue<string>(["""{"url":"file:///bin/sh"}""", """{"url":"calc.exe"}""", """{"url":"/etc/passwd"}""", ""]);
        var (key, asked) = ("", new HelpUrlPayload());
        using var support = StartSupportServer(async http =>
        {
            // Each request overwrites both values, so the comparison after the loop sees those of
            // the last one.
            key = http.Request.Headers.Authorization;
            asked = await JsonSerializer.DeserializeAsync<HelpUrlPayload>(http.Request.Body);
            await http.Response.WriteAsync(answers.Dequeue());
        });
        while (answers.Count > 0)
        {
            Open();
            Assert.StartsWith("[SupportService] Failed to open support url:", Assert.Single(TakeErrors()).Message);
        }
        Assert.Empty(_opened);
        Assert.Equal(("Bearer secret", Container("Root")!.Get<AuthManager>().Session!.UserId), (key, asked.ExternalId));
        // Whoever has the installation's id can sign in as its guest.
        Assert.NotEqual(Credentials.InstallationId, asked.DeviceId);
    }

    public override void Dispose()
    {
        App.AddressOpener = _browser;
        base.Dispose();
    }

    private static void Open()
    {
        var support = Container("Root")!.Get<SupportService>();
        support.Open();
        // Opening returns before the answer is there, so frames are played until the service is
        // done.
        RunUntil(() => !support.Opening, "the support server");
    }

    private static WebApplication StartSupportServer(RequestDelegate answer)
    {
        var builder = WebApplication.CreateSlimBuilder();
        builder.Logging.ClearProviders();
        // Port 0 lets the system choose a free port. The real address is known only after the
        // start, which is why the server status is changed last.
        builder.WebHost.UseUrls("http://127.0.0.1:0");
        var server = builder.Build();
        server.MapPost("/api/v1/help-requests/generate-url", answer);
        Wait(BackgroundWork.Track(Task.Run(() => server.StartAsync())));
        var status = Container("Root")!.Get<ServerStatusService>();
        status.ActiveServer = status.ActiveServer with { Quillbox = new ServerQuillboxResponse { Host = string.Concat(server.Urls), Key = "secret" } };
        return server;
    }
}

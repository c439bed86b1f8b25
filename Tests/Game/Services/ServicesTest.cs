/*
 * Runs the Plexora services against a scripted web and a fake phone, so a test decides what each
 * request gets back. The constructor swaps the shared HTTP client for one whose handler looks the
 * answer up in Web, and Dispose puts the real client back. A test fills Web first, calls Start,
 * plays time with Pass and then reads Requests or Sent.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Net;
using System.Net.Http;
using System.Threading;
using System.Threading.Tasks;
using PlexoraSpace;

namespace Tarnwick.Tests.Services;

/// <summary>The studio's services without the game, on a fake phone and with a scripted web.</summary>
public abstract class ServicesTest : GameTest
{
    protected const string Hangs = "hangs";
    protected const string FirstAnswer = "/configs/version";
    protected const string Document = "/document";

    /// <summary>
    /// Field initialisers run before the constructor body, so this holds the real client before it
    /// is replaced.
    /// </summary>
    private readonly HttpClient _realHttp = PlexoraWeb.Http;

    protected ServicesTest() => PlexoraWeb.Http = new HttpClient(new ScriptedWeb(this));

    /// <summary>The answers by the start of their path. Every other request finds no server.</summary>
    protected Dictionary<string, object> Web { get; } = new() { [FirstAnswer] = """{"url":"http://config.test/document","country":"DE"}""" };

    protected List<HttpRequestMessage> Requests { get; } = [];
    protected FakePlatform Phone { get; private set; } = new();
    protected RemoteGameConfig GameConfig { get; private set; } = new();

    /// <summary>Single quotes in the document stand for double ones.</summary>
    protected void Start(string? document = "{}")
    {
        // With null, nothing is entered for the document, so its request fails like one without a
        // server unless the test filled in Web itself.
        if (document is not null) Web[Document] = document.Replace('\'', '"');
        Plexora.Init("game", GameConfig, Phone.Libraries);
        RunUntil(() => Plexora.initialized, seconds: 0.125f);
        Frames(3, seconds: 0);
    }

    protected void EndProgram()
    {
        GameRun.RestartEngine();
        (Phone, GameConfig) = (new FakePlatform(), new RemoteGameConfig());
    }

    /// <summary>Plays frames whose length adds up without rounding errors.</summary>
    protected static void Pass(double seconds) => Frames((int)(seconds * 16), 1 / 16f);

    protected SentEvent[] Sent(string name) => [.. Phone.Events.Where(sent => sent.Name == name)];

    public override void Dispose()
    {
        PlexoraWeb.Http = _realHttp;
        base.Dispose();
    }

    private sealed class ScriptedWeb(ServicesTest test) : HttpMessageHandler
    {
        protected override async Task<HttpResponseMessage> SendAsync(HttpRequestMessage request, CancellationToken canceller)
        {
            test.Requests.Add(request);
            var answer = test.Web.FirstOrDefault(entry => request.RequestUri!.AbsolutePath.StartsWith(entry.Key, StringComparison.Ordinal)).Value;
            // The endless delay ends only by cancellation, which throws, so the word itself is not
            // sent as text.
            if (answer is Hangs) await Task.Delay(Timeout.Infinite, canceller);
            return answer switch
            {
                string text => new HttpResponseMessage { Content = new StringContent(text) },
                byte[] bytes => new HttpResponseMessage { Content = new ByteArrayContent(bytes) },
                HttpStatusCode status => new HttpResponseMessage(status),
                _ => throw new HttpRequestException("Connection refused"),
            };
        }
    }
}

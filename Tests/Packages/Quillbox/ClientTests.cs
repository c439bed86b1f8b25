/*
 * Tests a web client for help pages and snapshots without a network. A message handler stands in
 * for the server: it records each request as one line of text and answers with the status and
 * reply a test has set. The tests compare those lines to check address, key and body, and the
 * results to check how replies are read.
 */
using System.Collections.Generic;
using System.Net;
using System.Net.Http;
using System.Threading;
using System.Threading.Tasks;
using Corvane.Quillbox;
using Corvane.Quillbox.HelpUrl;
using Corvane.Quillbox.Snapshoter;

namespace Packages.Tests.Quillbox;

public class ClientTests
{
    private sealed class Service : HttpMessageHandler
    {
        public List<string> Requests { get; } = [];
        public HttpStatusCode Status { get; set; } = HttpStatusCode.OK;
        public string? Reply { get; set; }

        /// <summary>
        /// Records the request before it decides on the answer, so unreachable calls are listed
        /// too. A null reply means that no connection came about. Trimming removes the blanks left
        /// by a missing key or body.
        /// </summary>
        protected override async Task<HttpResponseMessage> SendAsync(HttpRequestMessage request, CancellationToken token)
        {
            var body = request.Content is null ? "" : await request.Content.ReadAsStringAsync(token);
            Requests.Add($"{request.Method} {request.RequestUri} {request.Headers.Authorization} {body}".TrimEnd());
            return Reply is null ? throw new HttpRequestException("unreachable") : new HttpResponseMessage(Status) { Content = new StringContent(Reply) };
        }
    }

    private readonly Service _service = new();
    private readonly Client _client;

    public ClientTests() => _client = new Client("http://help.test/api/v1", "key", _service);

    [Fact]
    public async Task AsksForAHelpPage()
    {
        _service.Reply = """{"url": "http://help.test/me"}""";
        // Fields that are not set are still sent, as null, and the names are written in snake
        // case.
        var answer = await _client.GenerateHelpUrl(new HelpUrlPayload { GameVersion = "1.2", DeviceOs = "Linux" });
        Assert.Equal("http://help.test/me", answer?.Url);
        Assert.Equal(
            "POST http://help.test/api/v1/help-requests/generate-url Bearer key "
            + """{"game_version":"1.2","session":null,"idfa":null,"external_id":null,"device_id":null,"device_name":null,"device_os":"Linux"}""",
            Assert.Single(_service.Requests));
    }

    [Fact]
    public async Task ReadsSnapshotsAndKeepsItsKeyToTheService()
    {
        _service.Reply = """{"id": "a/b", "author": {"name": "Ann"}, "location": "http://files.test/1"}""";
        var snapshot = await _client.DownloadSnapshot("a/b");
        Assert.Equal(("a/b", "Ann"), (snapshot.Id, snapshot.Author.Name));
        _service.Reply = "[1, 2]";
        Assert.Equal(2, (await _client.DownloadSnapshot<int[]>(snapshot))?.Length);
        // The slash in the id is escaped so that it stays one part of the path. The download goes
        // to another host, so it must not carry the key.
        Assert.Equal(["GET http://help.test/api/v1/snapshots/a%2Fb Bearer key", "GET http://files.test/1"], _service.Requests);
    }

    /// <summary>
    /// The flag tells whether listing the snapshots gives an empty list, as it does for unreadable
    /// JSON and a failed connection. An empty reply or an error status gives something else, while
    /// the other calls return null or the default in all four cases.
    /// </summary>
    [Theory]
    [InlineData(HttpStatusCode.OK, "", false)]
    [InlineData(HttpStatusCode.InternalServerError, """{"url": "x"}""", false)]
    [InlineData(HttpStatusCode.OK, "no json", true)]
    [InlineData(HttpStatusCode.OK, null, true)]
    public async Task FailuresComeBackEmpty(HttpStatusCode status, string? reply, bool failed)
    {
        (_service.Status, _service.Reply) = (status, reply);
        Assert.Null(await _client.GenerateHelpUrl(new HelpUrlPayload()));
        Assert.Equal(default, await _client.DownloadSnapshot("x"));
        Assert.Equal(failed, await _client.FetchSnapshots() is { Count: 0 });
        // An unusable address must also end in null and not in an exception.
        Assert.Null(await new Client("no address", "", _service).DownloadSnapshot<string>(new Snapshot { Location = "?" }));
    }
}

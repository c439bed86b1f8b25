/*
 * Runs a web server with a single route over a SQLite file, as a baseline to compare with. The
 * private constructor prepares the database, the write command and the app, and StartAsync then
 * starts listening and hands out the instance. Each call reads the request to its end, rewrites
 * the same two rows in one transaction and sends the fixed reply.
 */
using System;
using System.IO;
using System.Net;
using System.Threading;
using System.Threading.Tasks;
using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.Hosting;
using Microsoft.AspNetCore.Http;
using Microsoft.AspNetCore.Routing;
using Microsoft.Data.Sqlite;
using Microsoft.Extensions.DependencyInjection;

namespace Bench;

/// <summary>The game server's web server and database without a game: it stores and sends the same bytes on every call.</summary>
internal sealed class BareServer : IAsyncDisposable
{
    private readonly WebApplication _app;
    private readonly SqliteConnection _database;
    private readonly SqliteCommand _write;
    private readonly Lock _writing = new();

    private BareServer(string path, byte[] state, byte[] reply)
    {
        _database = new SqliteConnection($"Data Source={path};Pooling=False");
        _database.Open();
        // The exclusive mode comes before WAL, so SQLite needs no shared memory file for it. With
        // NORMAL, WAL is synced at checkpoints and not at each commit.
        Execute("PRAGMA locking_mode = EXCLUSIVE; PRAGMA journal_mode = WAL; PRAGMA synchronous = NORMAL");
        // The tables must not exist yet, or this throws. Each gets one row, whose rowid 1 the
        // updates rely on.
        Execute("CREATE TABLE documents (json BLOB); CREATE TABLE replies (request TEXT, reply BLOB); "
            + "INSERT INTO documents VALUES (''); INSERT INTO replies VALUES ('', '')");
        _write = _database.CreateCommand();
        // One command holds the whole transaction, so a single execution begins, writes and
        // commits.
        _write.CommandText = "BEGIN IMMEDIATE; UPDATE documents SET json = $state WHERE rowid = 1; "
            + "UPDATE replies SET request = $request, reply = $reply WHERE rowid = 1; COMMIT";
        _write.Parameters.AddWithValue("$state", state);
        _write.Parameters.AddWithValue("$request", "");
        _write.Parameters.AddWithValue("$reply", reply);

        var builder = WebApplication.CreateEmptyBuilder(new WebApplicationOptions());
        // Port 0 lets the system choose a free port, which Address reads back.
        builder.WebHost.UseKestrelCore().ConfigureKestrel(kestrel => kestrel.Listen(IPAddress.Loopback, 0));
        builder.Services.AddRoutingCore();
        _app = builder.Build();
        _app.UseRouting();
        _app.MapPost("/call/{**id}", async (HttpContext http) =>
        {
            await http.Request.Body.CopyToAsync(Stream.Null);
            // Concurrent requests share one connection and one command, so the request id must be
            // set and written by one at a time. The body is read before the lock, where awaiting
            // is still allowed.
            lock (_writing)
            {
                _write.Parameters["$request"].Value = http.Request.Headers["X-Request-Id"].ToString();
                _write.ExecuteNonQuery();
            }
            http.Response.ContentType = "application/json";
            http.Response.ContentLength = reply.Length;
            await http.Response.Body.WriteAsync(reply);
        });
    }

    /// <summary>
    /// Read it after StartAsync, when the port is known.
    /// </summary>
    public Uri Address => new(System.Linq.Enumerable.First(_app.Urls));

    public static async Task<BareServer> StartAsync(string path, byte[] state, byte[] reply)
    {
        var server = new BareServer(path, state, reply);
        await server._app.StartAsync();
        return server;
    }

    public async ValueTask DisposeAsync()
    {
        // The app goes first, so that no request uses the command or the connection after they are
        // disposed.
        await _app.DisposeAsync();
        _write.Dispose();
        _database.Dispose();
    }

    private void Execute(string sql)
    {
        using var command = _database.CreateCommand();
        command.CommandText = sql;
        command.ExecuteNonQuery();
    }
}

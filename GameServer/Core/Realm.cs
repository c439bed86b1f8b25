using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Threading;
using System.Threading.Tasks;
using GameServer.Accounts;
using GameServer.Storage;
using Microsoft.Data.Sqlite;
using Microsoft.Extensions.Logging;
using Tarnwick.Server.Transport;

namespace GameServer.Core;

/// <summary>One game server of the status document: a state file with its accounts and players.</summary>
internal sealed class Realm : IDisposable
{
    private static readonly TimeSpan PlayTimeInterval = TimeSpan.FromSeconds(1);

    private readonly Clock _clock;
    private readonly bool _developer;
    private readonly NewAccounts _newAccounts;
    private readonly PlayerStore _players;
    private readonly Sessions _sessions;
    private readonly FileSettings _settings;
    private readonly GameThread _thread;
    private readonly ITimer _playTime;

    /// <summary>Goes up with every change of a player's state, also from one start of the server to the next.</summary>
    private long _changes;

    public Realm(string id, ServerSettings settings, Clock clock, NewAccounts newAccounts, IEnumerable<IPlayTimeHandler> playTime, ILogger logger)
    {
        Id = id;
        _clock = clock;
        _developer = settings.Developer;
        _newAccounts = newAccounts;
        var database = new Database(FileOf(settings, id));
        _players = new PlayerStore(database);
        _sessions = new Sessions(database, clock);
        _settings = new FileSettings(database);
        var accounts = new AccountStore(database, clock);
        Tokens tokens;
        try
        {
            _settings.RestoreTime(clock);
            tokens = new Tokens(_settings.Secret(), id, clock);
            // This comes first, because it looks at expired sessions too.
            if (settings.OnlyDevice?.GetAwaiter().GetResult() is { } device) accounts.Adopt(tokens.DeviceKey(device));
            _sessions.Load();
            database.Commit();
        }
        catch
        {
            database.Dispose();
            throw;
        }
        _changes = clock.UtcNow.Ticks;
        _thread = new GameThread($"Game {id}", database, () => _settings.SaveTime(clock), Forget, logger);
        Accounts = new AccountService(_thread, accounts, _sessions, tokens, Welcome);
        Sockets = new Sockets(_thread);
        _playTime = settings.Time.CreateTimer(_ => _thread.Run(() => PassPlayTime(playTime, logger)), null, PlayTimeInterval, PlayTimeInterval);
    }

    /// <summary>The key of its entry in the status document, and the name of its state file.</summary>
    public string Id { get; }
    public AccountService Accounts { get; }
    public Sockets Sockets { get; }

    public static string FileOf(ServerSettings settings, string id) => Path.Combine(settings.StateFolder, id + ".db");

    /// <summary>Runs a signed-in client's call.</summary>
    public Task<byte[]> CallAsync(SessionToken token, Func<Call, byte[]> run) => _thread.Run(() =>
    {
        Act(Player(token), run, out var reply);
        return reply;
    });

    /// <summary>The same for a call that may arrive twice. Its second arrival gets the first reply.</summary>
    /// <param name="request">The request id, when the client sent one.</param>
    public Task<NumberedReply> CallAsync(SessionToken token, Procedure procedure, Func<Call, byte[]> run, string? request) => _thread.Run(() =>
    {
        var player = Player(token);
        if (request != null && player.Replies.Find(request) is { } known)
            return known.Procedure == procedure.Id ? new NumberedReply(known.Reply, 0) : throw ServerError.BadInput("This request id belongs to another call.");
        var changed = Act(player, run, out var reply);
        if (changed && procedure.Remembered && request != null) _players.Remember(player, request, procedure.Id, reply);
        return new NumberedReply(reply, _changes);
    });

    /// <summary>Something that the server does to a player by itself.</summary>
    public Task ActAsync(string playerId, Action<Call> action) => _thread.Run(() => Act(_players.Get(playerId), call =>
    {
        action(call);
        return true;
    }, out _));

    /// <summary>Sets up an account that is never stored, so that a wrong saved game fails the start and not the first sign-in.</summary>
    public void CheckSavedGame() => _newAccounts.SetUp(new Call(new Player("check"), _clock.UtcNow, _developer, Sockets));

    public void Dispose()
    {
        _playTime.Dispose();
        _thread.Dispose();
    }

    private Player Player(SessionToken token) => _players.Get(_sessions.Require(token.SessionId).PlayerId);

    /// <summary>Runs the action and writes what it changed; when it throws, nothing has changed.</summary>
    private bool Act<T>(Player player, Func<Call, T> action, out T result)
    {
        var call = new Call(player, _clock.UtcNow, _developer, Sockets);
        List<(Document Document, byte[] Text)> changes;
        try
        {
            result = action(call);
            changes = call.Changes().ToList();
        }
        catch
        {
            call.Discard();
            throw;
        }
        foreach (var (document, text) in changes) _players.Save(player, document, text);
        if (changes.Count > 0) _changes++;
        foreach (var send in call.AfterCommit) _thread.AfterCommit(send);
        return changes.Count > 0;
    }

    private bool PassPlayTime(IEnumerable<IPlayTimeHandler> handlers, ILogger logger)
    {
        foreach (var playerId in Sockets.Players)
            try
            {
                Act(_players.Get(playerId), call =>
                {
                    foreach (var handler in handlers) handler.OnPlaying(call);
                    return true;
                }, out _);
            }
            catch (Exception failure) when (failure is not SqliteException)
            {
                // Nobody waits for this job, so its failure would go unseen.
                logger.LogError(failure, "The play time of {Player} could not pass.", playerId);
            }
        return true;
    }

    private void Welcome(string playerId) => Act(_players.Get(playerId), call =>
    {
        _newAccounts.SetUp(call);
        return true;
    }, out _);

    private void Forget()
    {
        _players.Forget();
        _sessions.Load();
    }
}

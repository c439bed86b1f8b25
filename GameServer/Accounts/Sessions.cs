/*
 * Keeps running sessions in memory and writes every change to the sessions table as well, so they
 * outlast a restart. Load has to run before Require can find sessions from the table. Open and
 * Renew both end in Save, and CloseAll closes one by one through Close. The dictionary has no
 * lock, so calls must stay on one thread, as AccountService does with the game thread.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using GameServer.Core;
using GameServer.Storage;

namespace GameServer.Accounts;

/// <summary>A sign-in. It ends with the log-out, which makes its tokens worthless.</summary>
internal sealed record Session(string Id, string PlayerId, string Device, string Version, string TestGroup, long ExpiresAt);

/// <summary>What the client tells about itself at every sign-in and refresh.</summary>
internal sealed record ClientVariables(string Device, string Version, string TestGroup);

internal sealed class Sessions(Database database, Clock clock)
{
    private readonly Dictionary<string, Session> _sessions = new(StringComparer.Ordinal);

    public void Load()
    {
        // Expired rows are dropped first, so only sessions with time left are read into memory.
        database.Write("DELETE FROM sessions WHERE expires_at <= $1", clock.Now);
        _sessions.Clear();
        foreach (var session in database.Read("SELECT id, player, device, version, test_group, expires_at FROM sessions",
            r => new Session(r.GetString(0), r.GetString(1), r.GetString(2), r.GetString(3), r.GetString(4), r.GetInt64(5))))
            _sessions.Add(session.Id, session);
    }

    public Session Open(string player, ClientVariables client) => Save(Guid.NewGuid().ToString("N"), player, client);

    /// <summary>
    /// Keeps the id and the player, so tokens issued earlier for this session still find it, while
    /// the client's details and the expiry are replaced.
    /// </summary>
    public Session Renew(Session session, ClientVariables client) => Save(session.Id, session.PlayerId, client);

    /// <summary>
    /// Only tells whether the session is still held; a token's own expiry is judged by
    /// Tokens.Check.
    /// </summary>
    public Session Require(string id) => _sessions.GetValueOrDefault(id) ?? throw ServerError.SignedOut("This session has ended.");

    public void Close(string id)
    {
        database.Write("DELETE FROM sessions WHERE id = $1", id);
        _sessions.Remove(id);
    }

    public void CloseAll(string player)
    {
        // Copied to a list first, because Close removes entries from the dictionary being walked.
        foreach (var session in _sessions.Values.Where(s => s.PlayerId == player).ToList()) Close(session.Id);
    }

    private Session Save(string id, string player, ClientVariables client)
    {
        // Lasts as long as a refresh token issued at the same moment: 60 days, or 5184000 seconds
        // from now.
        var session = new Session(id, player, client.Device, client.Version, client.TestGroup, clock.Now + (long)Tokens.RefreshLife.TotalSeconds);
        // Replaces the row when the id exists, which is the case for Renew.
        database.Write("INSERT OR REPLACE INTO sessions (id, player, device, version, test_group, expires_at) VALUES ($1, $2, $3, $4, $5, $6)",
            session.Id, session.PlayerId, session.Device, session.Version, session.TestGroup, session.ExpiresAt);
        return _sessions[id] = session;
    }
}

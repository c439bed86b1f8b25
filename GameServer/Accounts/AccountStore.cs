/*
 * Keeps accounts in the players table and the devices that open them in the devices table, so a
 * player can be found by device or by platform id. Linking refuses an id that another player
 * holds, and unlinking refuses to remove the last of these ways in. Checks and writes are separate
 * statements; AccountService runs its calls on the game thread, which keeps each check together
 * with its write.
 */
using System;
using System.Linq;
using GameServer.Core;
using GameServer.Storage;
using Tarnwick.Server.Transport;

namespace GameServer.Accounts;

/// <summary>Accounts, and the devices and platform accounts that open them.</summary>
internal sealed class AccountStore(Database database, Clock clock)
{
    public bool HasPlayers => database.Read("SELECT 1 FROM players LIMIT 1", r => r.GetInt32(0)).Count > 0;

    public string? OfDevice(string device) =>
        database.Read("SELECT player FROM devices WHERE id = $1", r => r.GetString(0), device).FirstOrDefault();

    public string? OfPlatform(string platformId) =>
        database.Read("SELECT id FROM players WHERE google_id = $1", r => r.GetString(0), platformId).FirstOrDefault();

    /// <summary>
    /// The new account has no device or platform id yet, so the caller has to link one, as SignIn
    /// does right after.
    /// </summary>
    public string Create()
    {
        var id = Guid.NewGuid().ToString();
        // The upper bound is exclusive, so names run from Guest 1000 to Guest 9999 and may repeat;
        // only the id identifies a player.
        database.Write("INSERT INTO players (id, name, created_at) VALUES ($1, $2, $3)", id, $"Guest {Random.Shared.Next(1000, 10000)}", clock.Now);
        return id;
    }

    public AccountResponse Get(string player)
    {
        // Single throws for an unknown player. Missing platform ids become empty texts, which the
        // unlink checks below rely on.
        var user = database.Read("SELECT id, name, google_id, game_center_id FROM players WHERE id = $1", r => new AccountUser
        {
            Id = r.GetString(0),
            DisplayName = r.GetString(1),
            GoogleId = r.IsDBNull(2) ? "" : r.GetString(2),
            GameCenterId = r.IsDBNull(3) ? "" : r.GetString(3),
        }, player).Single();
        return new AccountResponse
        {
            User = user,
            Devices = database.Read("SELECT id FROM devices WHERE player = $1 ORDER BY id", r => new AccountDevice { Id = r.GetString(0) }, player),
        };
    }

    /// <summary>
    /// An unknown player yields no row and so counts as not banned.
    /// </summary>
    public bool IsBanned(string player) =>
        database.Read("SELECT banned FROM players WHERE id = $1", r => r.GetBoolean(0), player).FirstOrDefault();

    public void Ban(string player) => database.Write("UPDATE players SET banned = 1 WHERE id = $1", player);

    public void LinkDevice(string player, string device)
    {
        if (OfDevice(device) is { } owner && owner != player) throw ServerError.Taken("This device belongs to another player.");
        // Linking a device again to its own player gets past the check above, and the existing row
        // is then left as it is.
        database.Write("INSERT OR IGNORE INTO devices (id, player) VALUES ($1, $2)", device, player);
    }

    /// <summary>Gives an unknown device the town of the guest who played last. Whoever has a platform account signs in with that.</summary>
    public void Adopt(string device)
    {
        // A known device keeps its player.
        if (OfDevice(device) is not null) return;
        // Each sign-in or refresh moves expires_at ahead, so the latest expiry marks the guest
        // seen last. The left join keeps guests without a session; they sort last, the newest
        // account first.
        var last = database.Read("""
            SELECT players.id FROM players LEFT JOIN sessions ON player = players.id
            WHERE google_id IS NULL ORDER BY expires_at DESC, created_at DESC LIMIT 1
            """, r => r.GetString(0));
        // Holds one id at most, and with no guest at all the device stays unknown.
        foreach (var player in last) LinkDevice(player, device);
    }

    public void LinkPlatform(string player, string platformId)
    {
        if (OfPlatform(platformId) is { } owner && owner != player) throw ServerError.Taken("This platform account belongs to another player.");
        // Linking the same id again is allowed, but a different one needs the old one unlinked
        // first.
        if (Get(player).User.GoogleId is { Length: > 0 } linked && linked != platformId)
            throw new Refusal("This account is already linked to another platform account.");
        database.Write("UPDATE players SET google_id = $2 WHERE id = $1", player, platformId);
    }

    public void UnlinkDevice(string player, string device)
    {
        var account = Get(player);
        // A device that isn't this player's is passed over silently. UnlinkAsync counts on that
        // when it tries both forms of an id.
        if (account.Devices.All(d => d.Id != device)) return;
        // With one device and no platform id this refuses; with two devices, or one and a platform
        // id, the removal goes ahead.
        if (account.Devices.Count == 1 && account.User.GoogleId == "") throw LastWayIn();
        database.Write("DELETE FROM devices WHERE id = $1", device);
    }

    public void UnlinkPlatform(string player, string platformId)
    {
        var account = Get(player);
        if (account.User.GoogleId != platformId) return;
        if (account.Devices.Count == 0) throw LastWayIn();
        database.Write("UPDATE players SET google_id = NULL WHERE id = $1", player);
    }

    private static Refusal LastWayIn() => new("Nobody could sign in to this account any more.");
}

/*
 * Caches each player's documents and replies by id, so that the database is read only when a
 * player isn't in memory. Changes go to the database's open transaction and to the cached objects
 * at once, before the commit. After a rollback, Forget must therefore run, or memory would keep
 * rows and texts that were never stored.
 */
using System.Collections.Generic;
using System.Linq;
using GameServer.Core;

namespace GameServer.Storage;

/// <summary>Players' documents and remembered replies: read once, kept in memory, written on every change.</summary>
internal sealed class PlayerStore(Database database)
{
    private const int MostInMemory = 1000;

    private readonly Dictionary<string, Player> _players = [];

    public Player Get(string id)
    {
        if (_players.TryGetValue(id, out var player)) return player;
        // Player number 1001 empties the whole cache first; the others are loaded again when next
        // asked for.
        if (_players.Count >= MostInMemory) Forget();
        _players.Add(id, player = Load(id));
        return player;
    }

    public void Forget() => _players.Clear();

    public void Save(Player player, Document document, byte[] text)
    {
        // Row 0 marks a document that has no row yet; its first save inserts one and keeps the
        // number for later updates.
        if (document.Row != 0) database.Write("UPDATE documents SET json = $2 WHERE rowid = $1", document.Row, text);
        else document.Row = database.Insert("INSERT INTO documents (player, name, json) VALUES ($1, $2, $3)", player.Id, document.Name, text);
        document.Saved = text;
    }

    public void Remember(Player player, string request, string procedure, byte[] reply)
    {
        // A row other than 0 is overwritten, so its former reply is gone from the table.
        var row = player.Replies.FreeRow;
        var order = player.Replies.NextOrder;
        if (row != 0)
            database.Write("UPDATE replies SET place = $2, request = $3, procedure = $4, reply = $5 WHERE rowid = $1", row, order, request, procedure, reply);
        else
            row = database.Insert("INSERT INTO replies (player, place, request, procedure, reply) VALUES ($1, $2, $3, $4, $5)",
                player.Id, order, request, procedure, reply);
        player.Replies.Add(new RememberedReply(row, order, request, procedure, reply));
    }

    private Player Load(string id)
    {
        var player = new Player(id);
        foreach (var (row, name, text) in database.Read("SELECT rowid, name, json FROM documents WHERE player = $1",
            r => (r.GetInt64(0), r.GetString(1), (byte[])r[2]), id))
        {
            var document = player.Document(name);
            document.Row = row;
            document.Saved = text;
        }
        // Reused rows put rowids out of step with age, so the replies are sorted by place before
        // they are added.
        foreach (var reply in database.Read("SELECT rowid, place, request, procedure, reply FROM replies WHERE player = $1",
            r => new RememberedReply(r.GetInt64(0), r.GetInt64(1), r.GetString(2), r.GetString(3), (byte[])r[4]), id).OrderBy(r => r.Order))
            player.Replies.Add(reply);
        return player;
    }
}

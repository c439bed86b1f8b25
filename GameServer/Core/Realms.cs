using System;
using System.Collections.Generic;
using System.Linq;

namespace GameServer.Core;

/// <summary>The game servers of the status document. Each opens its state file when it is first used.</summary>
internal sealed class Realms(Func<string, Realm> open) : IDisposable
{
    public const string Main = "local";
    public const string Test = "test";

    private readonly Dictionary<string, Lazy<Realm>> _realms = new[] { Main, Test }.ToDictionary(id => id, id => new Lazy<Realm>(() => open(id)));

    /// <summary>By its id, which is also its server key.</summary>
    public Realm? Find(string? id) => id != null && _realms.TryGetValue(id, out var realm) ? realm.Value : null;

    public IEnumerable<Realm> Opened => _realms.Values.Where(r => r.IsValueCreated).Select(r => r.Value);

    public void Dispose()
    {
        foreach (var realm in Opened) realm.Dispose();
    }
}

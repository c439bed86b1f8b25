using System;
using System.Collections.Generic;
using System.Threading.Tasks;

namespace Tarnwick.Server.Core;

public static class Paging
{
    /// <summary>Reads page after page. An empty page, an empty cursor or a cursor that the server repeats ends the list.</summary>
    public static async Task<List<T>> ReadAllAsync<T>(Func<string, Task<(IReadOnlyList<T>? Entries, string? Cursor)>> readPage)
    {
        var all = new List<T>();
        for (var cursor = ""; ;)
        {
            var (entries, next) = await readPage(cursor);
            if (entries is not { Count: > 0 }) return all;
            all.AddRange(entries);
            if (string.IsNullOrEmpty(next) || next == cursor) return all;
            cursor = next;
        }
    }
}

using System;
using System.Collections.Generic;
using System.Linq;

namespace GameServer.Core;

internal static class Pages
{
    /// <summary>Returns the ids after the cursor. The next cursor is the last id of the page, or empty when nothing is left.</summary>
    public static (List<string> Ids, string Cursor) Take(IEnumerable<string> ids, int limit, string? cursor)
    {
        var rest = (string.IsNullOrEmpty(cursor) ? ids : ids.SkipWhile(id => id != cursor).Skip(1)).ToList();
        var page = rest.Take(Math.Max(limit, 1)).ToList();
        return (page, page.Count < rest.Count ? page[^1] : "");
    }
}

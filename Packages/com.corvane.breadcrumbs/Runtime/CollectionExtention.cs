using System.Collections.Generic;
using Corvane.Utility;

namespace Corvane.Breadcrumbs;

/// <summary>Called by name, so that both this and <see cref="CollectionExt"/> can be imported.</summary>
public static class CollectionExtention
{
    public static bool IsNullOrEmpty<T>(List<T>? list) => CollectionExt.IsNullOrEmpty(list);

    public static bool IsNullOrEmpty<T>(T[]? array) => CollectionExt.IsNullOrEmpty(array);

    public static bool AddIfNotContains<T>(List<T> list, T item) => CollectionExt.AddIfNotContains(list, item);
}

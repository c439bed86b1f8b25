/*
 * Takes a snapshot of the live objects, so that two of them can be compared to find leaks. The
 * constructor does the whole walk: Visit notes each new object with its holder and puts it on a
 * stack, and Open takes it off, files it by class and visits what it refers to. MoreThan then sets
 * the counts of two snapshots side by side and uses the noted holders to tell what keeps a new
 * instance alive. A snapshot refers to all that it found, so it keeps those objects alive too.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Reflection;

namespace Tarnwick.Tests.Core;

/// <summary>
/// Everything that the program still holds on to: objects, timers, tweens, event handlers. Starts at the static fields of
/// the program's own assemblies and follows every reference.
/// </summary>
internal sealed class Reachable
{
    private const BindingFlags Own = BindingFlags.DeclaredOnly | BindingFlags.Public | BindingFlags.NonPublic;
    /// <summary>
    /// Compared as prefixes, so "System.Net" also shuts out the namespaces below it.
    /// </summary>
    private static readonly string[] Foreign = ["GameServer", "Microsoft", "System.Reflection", "System.Xml",
        "System.Net", "System.Text", "System.Globalization"];
    private static readonly Dictionary<Type, FieldInfo[]> Fields = [];

    /// <summary>
    /// Compares by reference, so equal but separate objects are both counted and no Equals of the
    /// game is run.
    /// </summary>
    private readonly Dictionary<object, (object? Holder, FieldInfo? Field)> _holders = new(ReferenceEqualityComparer.Instance);
    /// <summary>
    /// A stack of its own instead of recursion, so a long chain of references can't overflow the
    /// call stack.
    /// </summary>
    private readonly Stack<object> _open = new();
    /// <summary>
    /// Instances by exact class. With a margin of 5, MoreThan lists a class that went from 10 to
    /// 15, but not one that went to 14.
    /// </summary>
    private readonly Dictionary<Type, List<object>> _found = [];

    public Reachable()
    {
        foreach (var type in AppDomain.CurrentDomain.GetAssemblies().Where(IsOurs).SelectMany(assembly => assembly.GetTypes()))
        {
            // A generic type without its type arguments has no static values that could be read.
            if (type.ContainsGenericParameters || type.Name == "<>c") continue;
            foreach (var field in type.GetFields(Own | BindingFlags.Static))
                if (!field.IsLiteral && Follows(field.FieldType)) Visit(field.GetValue(null), null, field);
        }
        while (_open.TryPop(out var holder)) Open(holder);
    }

    /// <summary>
    /// One line for each class with so many more instances than before, with the way to a new one. What is only under way
    /// at the moment of the count adds fewer.
    /// </summary>
    public IEnumerable<string> MoreThan(Reachable before, int more) =>
        from now in _found
        let earlier = before._found.GetValueOrDefault(now.Key)?.Count ?? 0
        where now.Value.Count >= earlier + more
        select $"{now.Key}: {earlier} to {now.Value.Count} by {PathTo(now.Value.Find(item => !before._holders.ContainsKey(item)) ?? now.Value[^1])}";

    /// <summary>Asks them now, so call it before anything changes.</summary>
    public int Count(Func<object, bool> counts) => _found.Values.Sum(same => same.Count(counts));

    private static bool IsOurs(Assembly assembly) =>
        assembly.GetName().Name is "Engine" or "Tarnwick.Game" || assembly.GetName().Name!.StartsWith("Corvane", StringComparison.Ordinal);

    private static bool Follows(Type type)
    {
        if (type.IsPrimitive || type.IsEnum || type.IsPointer || type.IsByRefLike || type == typeof(string)) return false;
        // An array is worth following only if its elements are: int[][] leads to int[], then to
        // int, and is left out.
        if (type.IsArray) return Follows(type.GetElementType()!);
        return !typeof(MemberInfo).IsAssignableFrom(type)
            && !Array.Exists(Foreign, space => type.Namespace?.StartsWith(space, StringComparison.Ordinal) == true);
    }

    /// <summary>
    /// Goes up through the base classes one by one, because reflection doesn't return the private
    /// fields of a base class with those of the derived one.
    /// </summary>
    private static FieldInfo[] FieldsOf(Type type)
    {
        if (Fields.TryGetValue(type, out var known)) return known;
        var fields = new List<FieldInfo>();
        for (var at = type; at is not null && at != typeof(object); at = at.BaseType)
            fields.AddRange(at.GetFields(Own | BindingFlags.Instance).Where(field => Follows(field.FieldType)));
        return Fields[type] = [.. fields];
    }

    private void Open(object holder)
    {
        var type = holder.GetType();
        // Structs are searched but not counted, as each read of a field boxes a new copy.
        // Delegates count whatever assembly they come from, so piled-up event handlers show.
        if (!type.IsValueType && (IsOurs(type.Assembly) || holder is Delegate))
        {
            if (!_found.TryGetValue(type, out var same)) _found.Add(type, same = []);
            same.Add(holder);
        }
        if (holder is Array items)
        {
            foreach (var item in items) Visit(item, holder, null);
            return;
        }
        foreach (var field in FieldsOf(type)) Visit(field.GetValue(holder), holder, field);
    }

    /// <summary>
    /// The type is checked again here, because a field declared as object or an interface may hold
    /// anything. TryAdd fails for a known object, which ends cycles and keeps the first holder
    /// found.
    /// </summary>
    private void Visit(object? value, object? holder, FieldInfo? field)
    {
        if (value is not null && Follows(value.GetType()) && _holders.TryAdd(value, (holder, field))) _open.Push(value);
    }

    private string PathTo(object item)
    {
        // Runs from the object up to a static field, which has no holder, or stops after 14 steps.
        // An array element has no field and appears as a lone ".".
        var path = new List<string>();
        for (object? at = item; at is not null && path.Count < 14; at = _holders[at].Holder)
            path.Add($"{_holders[at].Field?.DeclaringType?.Name}.{_holders[at].Field?.Name}");
        return string.Join(" < ", path);
    }
}

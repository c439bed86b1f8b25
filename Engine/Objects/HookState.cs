/*
 * Records which hooks a component class overrides and how far a component has come in its
 * lifecycle. HookTable.Of reads a class by reflection on first use, then keeps the table in a
 * shared dictionary and in the component's own HookState. HookLists uses it to choose and sort its
 * lists.
 */
using System;
using System.Collections.Concurrent;
using System.Reflection;

namespace Engine;

/// <summary>The hooks that a class overrides. Only these are ever called.</summary>
[Flags]
internal enum HookKinds
{
    None = 0,
    /// <summary>
    /// Each name must equal that of the hook method on Component, because HookTable.Read looks the
    /// methods up by it.
    /// </summary>
    Updating = 1,
    Stepping = 2,
    LateUpdating = 4,
    DrawingOverlay = 8,
    FocusChanging = 16,
    PauseChanging = 32,
    Quitting = 64,
    Starting = 128,
    ContactBeginning = 256,
    ContactStaying = 512,
    ContactEnding = 1024,
    TriggerEntering = 2048,
    TriggerStaying = 4096,
    TriggerLeaving = 8192,
}

/// <summary>The state of a component's lifecycle.</summary>
internal struct HookState
{
    public bool Woke;
    public bool Running;
    public bool Started;
    public bool StartQueued;
    public bool DestroyQueued;
    public bool Ending;
    public bool HadRoutines;
    public HookKinds Listed;
    public HookTable? Table;
}

/// <summary>The hooks of a component class, read once per class.</summary>
internal sealed class HookTable
{
    private static readonly ConcurrentDictionary<Type, HookTable> Tables = new();

    public required HookKinds Kinds { get; init; }

    public required int Order { get; init; }

    public static HookTable Of(Component component) => component.Hooks.Table ??= Tables.GetOrAdd(component.GetType(), Read);

    private static HookTable Read(Type type)
    {
        var kinds = HookKinds.None;
        foreach (var kind in Enum.GetValues<HookKinds>())
            if (kind != HookKinds.None && Overrides(type, kind.ToString())) kinds |= kind;
        // A subclass inherits the order of its base class unless it declares its own; with neither
        // it is 0.
        return new HookTable { Kinds = kinds, Order = type.GetCustomAttribute<OrderAttribute>(true)?.Order ?? 0 };
    }

    private static bool Overrides(Type type, string hook)
    {
        // Stops before Component itself, so an override in an intermediate base class counts. A
        // new virtual method that merely shares the name doesn't, as its base definition isn't
        // declared on Component.
        for (var level = type; level is not null && level != typeof(Component); level = level.BaseType)
            if (level.GetMethod(hook,
                BindingFlags.Instance | BindingFlags.NonPublic | BindingFlags.Public | BindingFlags.DeclaredOnly) is { IsVirtual: true } method
                && method.GetBaseDefinition().DeclaringType == typeof(Component)) return true;
        return false;
    }
}

using System;
using System.Collections.Generic;

namespace Engine;

/// <summary>The bindings of one container in their order, and by the types under which they are found.</summary>
internal sealed class BindingTable(Container container)
{
    private readonly List<Binding> _bindings = [];
    private readonly Dictionary<Type, Slot> _slots = [];
    private int _indexed;

    public IReadOnlyList<Binding> InOrder => _bindings;

    public void Add(Binding binding) => _bindings.Add(binding);

    /// <summary>A binding for the asking class takes precedence over a general one.</summary>
    public Binding? Find(Type type, string? id, Type? consumer)
    {
        Binding? found = null, twin = null;
        for (var slot = First(type); slot is not null; slot = slot.Next)
        {
            if (!slot.Binding.Fits(id, consumer)) continue;
            if (found is null || (found.Consumer is null && slot.Binding.Consumer is not null)) (found, twin) = (slot.Binding, null);
            else if (found.Consumer is null == slot.Binding.Consumer is null) twin = slot.Binding;
        }
        if (twin is null) return found;
        throw RequestChain.Fail(container, $"{RequestChain.Name(type)} is bound twice, as {RequestChain.Name(found!.Type)} and {RequestChain.Name(twin.Type)}");
    }

    /// <summary>Copies all instances of a type into the array, starting at an index, and returns the index after the last one.</summary>
    public int Fill(Array? into, int index, Type type, string? id, Type? consumer)
    {
        for (var slot = First(type); slot is not null; slot = slot.Next)
        {
            if (slot.Binding.Empty || !slot.Binding.Fits(id, consumer)) continue;
            into?.SetValue(slot.Binding.Resolve(), index);
            index++;
        }
        return index;
    }

    private Slot? First(Type type)
    {
        Index();
        return _slots.GetValueOrDefault(type);
    }

    private void Index()
    {
        if (_indexed == _bindings.Count) return;
        _indexed = _bindings.Count;
        _slots.Clear();
        // From the end, because each slot is put in front of the others.
        for (var i = _bindings.Count - 1; i >= 0; i--)
        {
            var binding = _bindings[i];
            foreach (var contract in binding.Interfaces)
                if (contract != binding.Contract) Enter(contract, binding);
            if (binding.Contract is not null) Enter(binding.Contract, binding);
        }
    }

    private void Enter(Type contract, Binding binding) => _slots[contract] = new Slot(binding, _slots.GetValueOrDefault(contract));

    private sealed record Slot(Binding Binding, Slot? Next);
}

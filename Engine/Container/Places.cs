using System;
using System.Collections.Generic;

namespace Engine;

/// <summary>
/// Lets each feature bind in its own folder while one numbered list fixes the order of a large context.
/// All of them together stand where the places were opened.
/// </summary>
public sealed class Places(Container container)
{
    private readonly Dictionary<int, Place> _taken = [];
    private readonly int _block = container.OpenBlock();

    /// <summary>One binding at that place; a place that is taken is an error.</summary>
    public Binder At(int number)
    {
        var place = new Place(container, _block, number);
        if (!_taken.TryAdd(number, place))
            throw new ContainerException($"{container}: place {number} is taken by {_taken[number]}");
        return place;
    }

    private sealed class Place(Container container, int block, int number) : Binder
    {
        public Binding? Binding { get; private set; }

        public override string ToString() => Binding is null ? "nothing yet" : RequestChain.Name(Binding.Type);

        private protected override Container Owner => container;

        private protected override Binding<T> Add<T>(Binding<T> binding)
        {
            if (Binding is not null) throw new ContainerException($"{container}: place {number} takes one binding, {Binding.Type.Name} or {typeof(T).Name}");
            Binding = binding;
            container.Add(binding, block, number);
            return binding;
        }
    }
}

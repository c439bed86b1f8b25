using System;

namespace Corvane.PoolManagement;

public readonly struct PoolSettings(int initialSize, int growSize = 1)
{
    /// <summary>Copies made with the pool.</summary>
    public int InitialSize { get; } = Math.Max(initialSize, 0);

    /// <summary>The number of copies that are created whenever the pool is empty.</summary>
    public int GrowSize { get; } = Math.Max(growSize, 1);
}

using System;

namespace Corvane.Traits;

public interface IValueEntity : IIdentifier
{
    /// <summary>The value can be used. A stat whose base formula wasn't evaluated yet can't.</summary>
    bool Initialized { get; }

    float Value { get; }

    event Action<ValueEventArgs>? OnValueUpdated;
}

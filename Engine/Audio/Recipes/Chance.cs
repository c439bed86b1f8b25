namespace Engine.Recipes;

/// <summary>The same row of numbers each time, so that a recipe always sounds the same.</summary>
internal sealed class Chance(uint seed)
{
    private uint _state = seed * 2654435761u | 1;

    /// <summary>From -1 to 1.</summary>
    public float Next()
    {
        _state ^= _state << 13;
        _state ^= _state >> 17;
        _state ^= _state << 5;
        return (int)_state * (1 / 2147483648f);
    }
}

using Engine;

namespace Corvane.Utility;

/// <summary>Content writes the number as the name of a layer.</summary>
public sealed class LayerAttribute : FieldTextAttribute
{
    public override string Expectation => "the name of a layer";

    public override bool TryRead(string text, out object? value)
    {
        var found = Layers.TryFind(text, out var layer);
        value = layer;
        return found;
    }
}

namespace Engine.Models;

/// <summary>Colours that every model may name. The one that counts is Models/Palette.</summary>
internal sealed class Palette : Asset
{
    private const string Usual = "Models/Palette";

    [Authored(Required = true)]
    public Paints Paints { get; set; } = Paints.None;

    public static bool TryGet(string name, out Paint paint)
    {
        paint = default;
        return Content.TryGet<Palette>(Usual, out var palette) && palette.Paints.TryGet(name, out paint);
    }
}

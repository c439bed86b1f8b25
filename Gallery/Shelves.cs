/*
 * Fills a list with eight shelves of nine buttons, all made through Page.Add so that they get
 * their services.
 */
using Engine;

namespace Gallery;

public sealed class Shelves() : Page("UI/Gallery/Shelves")
{
    private static readonly string[] Wares = ["Wood", "Stone", "Scrap", "Planks", "Steel", "Asphalt", "Medkit", "Crowbar", "Hammer"];

    public override string About => "interface: rows of buttons that scroll sideways within a list";

    protected override void Fill(SceneObject shown)
    {
        var list = shown.GetInChildren<ScrollView>()!;
        for (var row = 0; row < 8; row++)
        {
            var shelf = Add("UI/Kit/Shelf", list.Content!).Get<ScrollView>()!;
            for (var i = 0; i < Wares.Length; i++)
            {
                // Each row starts four wares further on and wraps at the end: row 1 begins with
                // Steel, row 2 with Hammer.
                var ware = Wares[(row * 4 + i) % Wares.Length];
                var body = Add("UI/Kit/IconButton", shelf.Content!).Transform.Find("Body")!;
                body.Find("Icon")!.Get<Image>()!.Sprite = Content.Get<Sprite>($"Sprites/Icons/{ware}");
                body.Find("Text")!.Get<Label>()!.Text = ware;
            }
        }
    }
}

using Engine;
using Tarnwick.UIManagement.Components;

namespace Gallery;

public sealed class AdBreak() : Page(Template)
{
    private const string Template = "UI/Popups/AdBreak";

    public override string About => "the countdown to an advertisement, with the player's character";

    /// <summary>Without the game only the popup's look is left, so its living part comes anew.</summary>
    protected override void Fill(SceneObject shown)
    {
        var panel = Content.Get<SceneObject>(Template).GetInChildren<CharacterPreviewPanel>()!;
        Copies.Instantiate(panel, shown.Transform.Find("Window/Content")).OnOpen();
    }
}

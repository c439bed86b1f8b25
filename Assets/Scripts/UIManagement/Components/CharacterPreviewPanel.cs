using Corvane.UI3DPreview;
using Engine;

namespace Tarnwick.UIManagement.Components;

/// <summary>The player's character, alive in an image while its view is open.</summary>
public sealed class CharacterPreviewPanel : CanvasComponent
{
    [Authored(Required = true)] private Preview preview = null!;
    [Authored(Required = true)] private SceneObject character = null!;

    public void OnOpen()
    {
        preview.SetSource(character);
        preview.Show();
        preview.Image.Enabled = true;
    }

    public void OnClosed() => preview.Release();
}

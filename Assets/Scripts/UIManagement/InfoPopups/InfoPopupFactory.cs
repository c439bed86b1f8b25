using System.Numerics;
using Corvane.PoolManagement;
using Tarnwick.AssetManagement;

namespace Tarnwick.UIManagement.InfoPopups;

/// <summary>Shows short floating texts. Each goes back to its pool by itself.</summary>
public sealed class InfoPopupFactory(AssetManager assetManager, PoolManager poolManager, UIManager uiManager)
{
    public void CreateUI(InfoPopupRequest request)
    {
        var borrowed = new Borrowed<InfoPopup>(poolManager);
        var label = borrowed.Take(assetManager.References.UIInfoPopup, request.Parent ?? uiManager.InfoPopupParent, Vector2.Zero);
        if (request.LocalSpace) label.MoveLocal(request.Position);
        else label.Move(request.Position);
        label.SetTitle(request.Text);
        label.UpdateSize();
        label.Show(borrowed.Return);
    }
}

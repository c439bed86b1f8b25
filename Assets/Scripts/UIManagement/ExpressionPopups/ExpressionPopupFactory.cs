using Engine;
using Tarnwick.AssetManagement;

namespace Tarnwick.UIManagement.ExpressionPopups;

public sealed class ExpressionPopupFactory(Container container, AssetManager assetManager)
{
    public void CreateExpressionPopup(Transform transform, ExpressionPopupSettings settings) =>
        container.Instantiate(assetManager.References.WhiteExpressionPopup, transform).Show(settings);
}

using System.Linq;
using System.Numerics;
using Engine;

namespace Tarnwick.UIManagement.Popups;

/// <summary>Makes popups in the context of their screen.</summary>
public sealed class UIPopupFactory(Container container, UIScreen screen)
{
    /// <summary>The popup fills its parent, whatever its template says, and is destroyed once it is closed.</summary>
    public UIPopup Create(QueuedPopup queuedPopup)
    {
        var popup = container.Instantiate(queuedPopup.Template, queuedPopup.Parent ?? screen.RectTransform, BuildArgs(queuedPopup));
        popup.Object.SetActive(false);
        popup.OnClosed += popup.Object.Destroy;
        popup.RectTransform.LocalScale = Vector3.One;
        popup.RectTransform.LocalRotation = Quaternion.Identity;
        popup.RectTransform.Stretch(Vector2.Zero, Vector2.One);
        return popup;
    }

    private static object[] BuildArgs(QueuedPopup popup) => [.. new object?[] { popup.Tag, popup.Context }.OfType<object>()];
}

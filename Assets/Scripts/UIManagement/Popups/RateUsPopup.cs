/*
 * Forwards the popup's opening and closing to a character preview. Both buttons close the popup,
 * and the accept button first calls the platform's own rating popup.
 */
using Engine;
using Tarnwick.UIManagement.Components;

namespace Tarnwick.UIManagement.Popups;

/// <summary>Asks the player to rate the game in the store.</summary>
public sealed class RateUsPopup : UIPopup
{
    [Authored(Required = true)] private CharacterPreviewPanel characterPreview = null!;

    [Callable]
    public void OnClickAcceptButton()
    {
        Plexora.ShowRatePopup();
        OnClickClose();
    }

    [Callable]
    public void OnClickDeclineButton() => OnClickClose();

    protected override void Open()
    {
        base.Open();
        characterPreview.OnOpen();
    }

    protected override void Closed()
    {
        base.Closed();
        characterPreview.OnClosed();
    }
}

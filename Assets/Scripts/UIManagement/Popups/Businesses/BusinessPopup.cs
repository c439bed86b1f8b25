using System;
using Tarnwick.Businesses;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.UIManagement.Popups.Businesses;

public interface IBusinessPopupContext : IPopupContext
{
    BusinessEntity Entity { get; }

    /// <summary>It runs when the popup starts to close.</summary>
    Action? OnClose { get; }
}

public readonly record struct BusinessPopupContext(BusinessEntity Entity, Action? OnClose = null) : IBusinessPopupContext;

/// <summary>With a standalone flag the popup opens that child popup at once, and closes together with it.</summary>
public readonly record struct BusinessComponentsPopupContext(
    BusinessEntity Entity, Action? OnClose = null, bool OpenUpgradeStandalone = false, bool OpenInfoStandalone = false) : IBusinessPopupContext;

/// <summary>The base of all popups that show one business.</summary>
public abstract class BusinessPopup : UIPopup
{
    public BusinessEntity Entity => Context.Entity;

    protected IBusinessPopupContext Context { get; private set; } = null!;

    protected BusinessPopupHelper Helper { get; private set; } = null!;

    public void Construct(IBusinessPopupContext context, BusinessPopupHelper helper) => (Context, Helper) = (context, helper);

    protected override void Open()
    {
        base.Open();
        WhileOpen.Add(() => Screen.OnOpenPersistent += OnScreenOpen, () => Screen.OnOpenPersistent -= OnScreenOpen);
    }

    /// <summary>Points the camera at what the popup is about. It is called again when the player comes back from another screen, such as the shop.</summary>
    protected virtual void ShowBusiness() { }

    protected override void Close()
    {
        base.Close();
        Context.OnClose.TryInvoke();
    }

    /// <summary>A screen that opens ends the showcase, so the next one waits until it stands.</summary>
    private void OnScreenOpen() => Screen.OnOpened += () =>
    {
        if (State is UIPopupState.Opened) ShowBusiness();
    };
}

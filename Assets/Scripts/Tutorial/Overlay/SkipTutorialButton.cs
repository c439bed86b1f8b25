/*
 * Passes clicks on the skip button on as an event. It hides itself on preload before it reports
 * being loaded, so it stays unseen until Show is called.
 */
using System;
using Engine;
using Tarnwick.UIManagement;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.Tutorial;

public sealed class SkipTutorialButton : UIManagerComponent
{
    public override event Action? OnLoaded;

    public event Action? OnButtonClicked;

    public override void OnPreload()
    {
        Hide();
        OnLoaded.TryInvoke();
    }

    public void Show() => Object.SetActive(true);

    public void Hide() => Object.SetActive(false);

    [Callable]
    public void OnClickSkip() => OnButtonClicked.TryInvoke();
}

using System;
using System.Collections.Generic;
using Engine;
using Tarnwick.UIManagement;
using Tarnwick.UIManagement.Popups;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.Features;

/// <summary>Presents new features in a popup. A request waits until the feature's <see cref="FeatureIntroductionListener"/> is on screen.</summary>
public sealed class FeatureIntroductionService(ScreenManager screenManager)
{
    private readonly HashSet<string> _requestedKeys = [];
    private readonly HashSet<string> _activeKeys = [];

    /// <summary>The screen whose popup is still loading.</summary>
    private UIScreen? _opening;

    public event Action<string>? OnIntroductionRequest;
    public event Action<string>? OnIntroductionCompleted;

    /// <summary>Tutorials wait while this is true.</summary>
    public bool IntroductionActive => _activeKeys.Count > 0 || (_opening is not null && _opening == screenManager.Active);

    public void Request(string id)
    {
        if (_requestedKeys.Add(id)) OnIntroductionRequest.TryInvoke(id);
    }

    public bool Requested(string id) => _requestedKeys.Contains(id);

    /// <summary>Opens the popup of a requested introduction. Without an active screen the request stays.</summary>
    /// <param name="image">The feature's own icon. It is hidden until the popup's copy has flown to it.</param>
    public void Introduce(string id, FeatureIntroductionSettingsRecord settings, Image image, Action? onComplete)
    {
        if (screenManager.Active is not { } screen || !Requested(id)) return;
        if (_activeKeys.Contains(id))
        {
            _requestedKeys.Remove(id);
            return;
        }
        var context = new FeatureIntroductionPopupContext(image, settings, Complete);
        _opening = screen;
        screen.Popups.Open<FeatureIntroductionPopup>(new OpenRequest { Context = context, SkipQueue = true, OnOpen = Begin });

        void Begin(UIPopup popup)
        {
            _opening = null;
            _requestedKeys.Remove(id);
            // Two listeners can both ask while the popup's template is loading.
            if (_activeKeys.Add(id)) image.Enabled = false;
            else ((FeatureIntroductionPopup)popup).Withdraw();
        }

        void Complete()
        {
            if (!_activeKeys.Remove(id)) return;
            onComplete.TryInvoke();
            OnIntroductionCompleted.TryInvoke(id);
        }
    }
}

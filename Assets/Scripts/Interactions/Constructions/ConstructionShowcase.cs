using System;
using System.Threading;
using System.Threading.Tasks;
using Engine;
using Tarnwick.CameraService;
using Tarnwick.Players;
using Tarnwick.UIManagement;
using Tarnwick.UIManagement.Screens;
using Tarnwick.Utility.Showcases;

namespace Tarnwick.Interactions.Constructions;

/// <summary>Takes the camera to a site that has just been finished, so that the player sees the finished work appear.</summary>
public sealed class ConstructionShowcase(Showcase showcase, ScreenManager screenManager, PlayerPlaceService place) : IInitialize, IDisposable
{
    private const string Key = "ConstructionShowcase";
    private const float Duration = 2.8f;

    private Action? _reveal;

    /// <summary>The objective panel waits for the end, because a claim can start a talk or end the chapter.</summary>
    public bool Active => _reveal is not null || showcase.Request.Key == Key;

    public void Initialize()
    {
        showcase.OnActivated += Reveal;
        showcase.OnDeactivated += Reveal;
    }

    public void Dispose()
    {
        showcase.OnActivated -= Reveal;
        showcase.OnDeactivated -= Reveal;
    }

    /// <param name="reveal">Runs when the camera has arrived, or at once if the player isn't in the street.</param>
    public async Task ShowAsync(Transform view, CameraShowcaseProfile? profile, Action reveal, CancellationToken canceller)
    {
        Reveal();
        _reveal = reveal;
        try
        {
            // The popup that skips the last seconds is still closing.
            await Tasks.WaitUntil(() => screenManager.Active is not GameplayScreen { Popups.Empty: false }, canceller);
        }
        catch (OperationCanceledException)
        {
            _reveal = null;
            throw;
        }
        if (_reveal != reveal) return;
        if (place.FreeInStreet)
            showcase.Activate(new ShowcaseRequest { Key = Key, Transform = view, Forced = true, Duration = Duration, CameraShowcaseProfile = profile });
        else Reveal();
    }

    private void Reveal()
    {
        var reveal = _reveal;
        _reveal = null;
        reveal?.Invoke();
    }
}

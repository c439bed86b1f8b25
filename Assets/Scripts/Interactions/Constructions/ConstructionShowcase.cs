using System;
using System.Threading;
using System.Threading.Tasks;
using Engine;
using Tarnwick.CameraService;
using Tarnwick.Players;
using Tarnwick.Utility.Showcases;

namespace Tarnwick.Interactions.Constructions;

/// <summary>Takes the camera to a site that has just been finished, so that the player sees the finished work appear.</summary>
public sealed class ConstructionShowcase(Showcase showcase, PlayerPlaceService place) : IInitialize, IDisposable
{
    private const string Key = "ConstructionShowcase";
    private const float Duration = 2.8f;

    private Action? _reveal;
    private int _waiting;

    /// <summary>The objective panel waits for the end, because a claim can start a talk or end the chapter.</summary>
    public bool Active => _waiting > 0 || Showing;

    private bool Showing => showcase.Request.Key == Key;

    /// <summary>The player may stay away for long, and would then come back to a town where nothing has been built.</summary>
    private bool Away => place.Current is PlayerPlace.Map or PlayerPlace.Run;

    private bool Ready => Away || (place.FreeInTown && !Showing);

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

    /// <param name="reveal">Runs when the camera has arrived, or at once if the player is on the map or in a run.</param>
    public async Task ShowAsync(Transform view, CameraShowcaseProfile? profile, Action reveal, CancellationToken canceller)
    {
        _waiting++;
        try
        {
            // Another site can be finished in the same moment.
            while (!Ready) await Tasks.WaitUntil(() => Ready, canceller);
        }
        finally
        {
            _waiting--;
        }
        _reveal = reveal;
        if (Away) Reveal();
        else showcase.Activate(new ShowcaseRequest { Key = Key, Transform = view, Forced = true, Duration = Duration, CameraShowcaseProfile = profile });
    }

    private void Reveal()
    {
        var reveal = _reveal;
        _reveal = null;
        reveal?.Invoke();
    }
}

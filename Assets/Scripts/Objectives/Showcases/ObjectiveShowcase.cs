/*
 * Runs objective requests on a Showcase that other features use too, and tells its own by their
 * key. Markers come in through AddTargets, and Activate picks one as the camera target, remembers
 * it and hands the request over. When the showcase deactivates, the remembered target is cleared
 * and OnEnded is raised. After a level has loaded, a delayed check may also start a forced
 * showcase for that level's objective.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Engine;
using Tarnwick.AssetManagement;
using Tarnwick.Levels;
using Tarnwick.Players;
using Tarnwick.UIManagement;
using Tarnwick.UIManagement.Popups.Businesses;
using Tarnwick.Utility.Extensions;
using Tarnwick.Utility.Showcases;

namespace Tarnwick.Objectives;

/// <summary>Without a marker the showcase picks one of the objective's. A forced request holds the player still until the camera arrives.</summary>
public readonly record struct ObjectiveShowcaseRequest(ObjectiveEntity Entity, Objective? Component = null, bool Forced = false);

/// <summary>Glides the camera to a marker of a tracked objective and flashes all its markers.</summary>
public sealed class ObjectiveShowcase(
    Showcase showcase, LevelManager levelManager, ScreenManager screenManager, AssetManager assetManager, PlayerPlaceService place)
    : IInitialize, IDisposable
{
    private const string RECORD_ID = "obj-showcase-default";
    private const string Key = "ObjectiveShowcase";
    private const string BusinessKey = "BusinessShowcase";

    /// <summary>
    /// Holds the collections by reference. ObjectiveShowcaseUpdater passes
    /// TrackedObjective.Components, so markers that are added or released later show up here
    /// without another call.
    /// </summary>
    private readonly Dictionary<ObjectiveEntity, IReadOnlyCollection<Objective>> _targets = [];
    private Tween? _levelLoadedDelay;
    /// <summary>
    /// Set from Activate until the showcase deactivates. Null means that no objective's showcase
    /// has an end left to report.
    /// </summary>
    private Objective? _currentTarget;

    public event Action? OnStart;
    public event Action? OnEnded;

    /// <summary>
    /// The showcase may be running a request with another key, such as a business's, and this is
    /// false then.
    /// </summary>
    public bool Active => showcase.Request.Key == Key;

    /// <summary>
    /// Looked up on each read. A missing record throws as soon as a level has loaded, since the
    /// delay is read from it there.
    /// </summary>
    private ObjectiveShowcaseRecord Record => assetManager.Database.TryGet<ObjectiveShowcaseRecord>(RECORD_ID, out var record)
        ? record : throw new InvalidOperationException($"There is no record {RECORD_ID}.");

    public void Initialize()
    {
        levelManager.OnLoad += OnLevelLoad;
        levelManager.OnLoaded += OnLevelLoaded;
        showcase.OnDeactivated += OnDeactivated;
    }

    public void Dispose()
    {
        _levelLoadedDelay?.Kill();
        levelManager.OnLoad -= OnLevelLoad;
        levelManager.OnLoaded -= OnLevelLoaded;
        showcase.OnDeactivated -= OnDeactivated;
    }

    /// <summary>
    /// Throws if the objective is already listed, so each call must be paired with RemoveTargets
    /// before the same objective is added again.
    /// </summary>
    public void AddTargets(ObjectiveEntity objective, IReadOnlyCollection<Objective> markers) => _targets.Add(objective, markers);

    public void RemoveTargets(ObjectiveEntity objective) => _targets.Remove(objective);

    /// <summary>Shows any tracked objective.</summary>
    public bool Activate() => _targets.Count > 0 && Activate(new ObjectiveShowcaseRequest(_targets.Keys.Random()));

    /// <summary>Returns false while the map is open, and when the objective has no marker other than the one that shows now.</summary>
    public bool Activate(ObjectiveShowcaseRequest request)
    {
        // The destination counts too, so a request is refused while the player is still on the way
        // to the map.
        if (place.Current is PlayerPlace.Map || place.Destination is PlayerPlace.Map) return false;
        // While this showcase is active, its current marker is left out, so repeated calls move
        // on. With markers A and B and the camera on A, B remains; with A alone the list is empty
        // and the call fails. A marker named in the request skips this filter, and also the checks
        // for Shown and CameraTarget.
        var others = Markers(request.Entity, ObjectiveOptions.CameraTarget).Where(marker => !Active || marker != _currentTarget).ToList();
        if (request.Component is null && others.Count == 0) return false;
        var target = request.Component ?? others[Rng.Range(0, others.Count)];
        // The popup ends a showcase when it closes, which would clear the new target too.
        screenManager.Active?.Popups.Close<BusinessPopup>(animate: true);
        _currentTarget = target;
        // The meshes come from all shown markers with the Flash option, wherever the camera goes,
        // while the togglers come from the target alone.
        showcase.Activate(new ShowcaseRequest
        {
            Key = Key,
            Transform = target.Transform,
            MeshRenderers = [.. Markers(request.Entity, ObjectiveOptions.Flash).SelectMany(marker => marker.MeshRenderers)],
            ObjectTogglers = target.ObjectTogglers,
            Forced = request.Forced,
            Duration = Record.Duration,
            CameraShowcaseProfile = Record.CameraProfile,
        });
        OnStart.TryInvoke();
        return true;
    }

    /// <summary>Does nothing while a business shows off its new stage.</summary>
    public void ActivateForced(ObjectiveShowcaseRequest request)
    {
        // The result is dropped: a request that is refused because of the map is not tried again
        // later.
        if (showcase.Request.Key != BusinessKey) Activate(request with { Forced = true });
    }

    public void Deactivate()
    {
        // Leaves a showcase with another key running.
        if (Active) showcase.Deactivate();
    }

    private IEnumerable<Objective> Markers(ObjectiveEntity objective, ObjectiveOptions option) =>
        (_targets.GetValueOrDefault(objective) ?? []).Where(marker => marker.Shown && marker.Options.HasFlag(option));

    /// <summary>
    /// Also called when a showcase of another feature ends, and the null check filters that out.
    /// The target is cleared before OnEnded is raised, so a handler can start the next showcase
    /// without losing its new target.
    /// </summary>
    private void OnDeactivated()
    {
        if (_currentTarget is null) return;
        _currentTarget = null;
        OnEnded.TryInvoke();
    }

    private void OnLevelLoad(LoadLevelEventArgs load)
    {
        // A delay left from the previous level would otherwise fire during or after this load and
        // look for that level's objective.
        _levelLoadedDelay?.Kill();
        Deactivate();
    }

    private void OnLevelLoaded(Level level) => _levelLoadedDelay = Tweens.Later(Record.LevelLoadedDelay, () =>
    {
        // Takes the first tracked objective that belongs to the level. If there is none, or it is
        // completed, the camera stays where it is.
        if (_targets.Keys.FirstOrDefault(objective => objective.Collection == level.Entity.Id) is not { Completed: false } current) return;
        if (Markers(current, ObjectiveOptions.CameraTarget).FirstOrDefault(marker => marker.ForceOnLevelLoad) is { } target)
            ActivateForced(new ObjectiveShowcaseRequest(current, target));
    });
}

/*
 * Looks up the scene object that stands for an entity and hands its transform, with any renderers
 * and zone togglers, to the shared Showcase. Both Activate overloads log a warning and stop when
 * the target is missing, and otherwise meet in Show. Construct has to run first, since it supplies
 * the showcase, the placed businesses and the logger.
 */
using System;
using Engine;
using Tarnwick.Businesses.Components;
using Tarnwick.CameraService;
using Tarnwick.Core;
using Tarnwick.Utility.Extensions;
using Tarnwick.Utility.Showcases;
using Tarnwick.Worlds.Zones;

namespace Tarnwick.Businesses;

/// <summary>Points the camera at a business or at one of its components while a popup shows it.</summary>
public sealed class BusinessShowcase : Component
{
    /// <summary>
    /// Marks a request as made here. Deactivate compares it to tell whether the running showcase is
    /// still this one.
    /// </summary>
    private const string Key = "BusinessShowcase";

    private Showcase _showcase = null!;
    private PlacedBusinesses _businesses = null!;
    private ILogger _logger = null!;

    [Authored] private CameraShowcaseProfile? componentProfile;
    [Authored] private CameraShowcaseProfile? businessProfile;

    /// <summary>
    /// Raised for each request, so moving straight from one target to another raises it again with
    /// no OnEnded between.
    /// </summary>
    public event Action? OnStart;
    public event Action? OnEnded;

    public void Construct(Showcase showcase, PlacedBusinesses businesses, ILogger logger) => (_showcase, _businesses, _logger) = (showcase, businesses, logger);

    public void Activate(BusinessComponentEntity entity)
    {
        if (Find(entity.Business) is not { } business) return;
        // Stages is an empty array, not null, while the component has no active stage.
        if (business.Find(entity) is { } component) Show(component.Transform, component.Stages, component.Zone, componentProfile);
        else _logger.Warning($"Business component with ID:{entity.Id.Value} not found in world, can't activate showcase!");
    }

    public void Activate(BusinessEntity entity)
    {
        if (Find(entity) is not { } business) return;
        if (business.ShowcaseTransform is { } target) Show(target, null, business.Zone, businessProfile);
        else _logger.Warning($"Showcase Transform not found for business with ID:{entity.Id.Value}, can't activate showcase!");
    }

    /// <summary>A showcase that somebody else has started meanwhile goes on.</summary>
    public void Deactivate()
    {
        if (_showcase.Request.Key != Key) return;
        _showcase.Deactivate();
        OnEnded.TryInvoke();
    }

    /// <summary>
    /// It logs the miss itself, so the callers only have to return on null.
    /// </summary>
    private Business? Find(BusinessEntity entity)
    {
        var business = _businesses.Find(entity);
        if (business is null) _logger.Warning($"Business with ID:{entity.Id.Value} not found in world, can't activate showcase!");
        return business;
    }

    private void Show(Transform target, MeshRenderer[]? renderers, LevelZone? zone, CameraShowcaseProfile? profile)
    {
        _showcase.Activate(new ShowcaseRequest
        {
            Key = Key, Transform = target, MeshRenderers = renderers, ObjectTogglers = zone?.ObjectTogglers, CameraShowcaseProfile = profile,
        });
        OnStart.TryInvoke();
    }
}

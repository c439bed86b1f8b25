using System.Diagnostics.CodeAnalysis;
using Engine;
using Tarnwick.AssetManagement;

namespace Tarnwick.Businesses.Components;

/// <summary>Shows a component that is not placed yet as a ghost, while the player has it selected.</summary>
public sealed class BusinessComponentGraphicsService(PlacedBusinesses businesses, AssetManager assetManager)
{
    public bool TryGetComponent(BusinessComponentEntity entity, [NotNullWhen(true)] out BusinessComponent? component) =>
        (component = businesses.Find(entity.Business)?.Find(entity)) is not null;

    public void StartPreview(BusinessComponentEntity entity) => Preview(entity, true);

    public void StopPreview(BusinessComponentEntity entity) => Preview(entity, false);

    /// <summary>Gives the stage that was a ghost its own colours, after the component was placed.</summary>
    public void Reset(BusinessComponentEntity entity)
    {
        if (TryGetComponent(entity, out var component)) Paint(component.Stages, assetManager.Data.DefaultMaterial);
    }

    private void Preview(BusinessComponentEntity entity, bool shown)
    {
        if (!TryGetComponent(entity, out var component) || component is not { ActiveGraphics: null, NextGraphics: { } next }) return;
        next.Stage.SetActive(shown);
        Paint(next.MeshRenderers, shown ? assetManager.Data.GhostMaterial : assetManager.Data.DefaultMaterial);
    }

    private static void Paint(MeshRenderer[] renderers, Material material)
    {
        foreach (var renderer in renderers) renderer.Material = material;
    }
}

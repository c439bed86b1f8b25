/*
 * Keeps the borders, the dimming and the selection particles in step with the city while the map
 * is open. Starting clears the borders and hands a WorldFollower two callbacks: OnWorldOpen, which
 * redraws everything, and Listen, which pairs each subscription with its removal. From then on
 * events take one of three routes: UpdateBorders rebuilds the meshes from the district states,
 * ShowSelection handles a changed selection, and UpdateCurrentSelection only recolours and plays
 * the particles. States and selection are read afresh on each route, so no copy of them has to be
 * kept up to date.
 */
using System;
using System.Numerics;
using Engine;
using Tarnwick.UIManagement.Motions;
using Tarnwick.Worlds.Borders;
using Tarnwick.Worlds.Districts;
using Tarnwick.Worlds.Districts.Args;
using Tarnwick.Worlds.Locations.Riots;

namespace Tarnwick.Worlds.Cities;

/// <summary>Draws the borders of the open and of the claimed districts. It frames the selected district and dims the rest of the city.</summary>
public sealed class CityEffects : Component
{
    private readonly MaterialValues _dimmed = new();
    private World _world = null!;
    private City _city = null!;
    private SelectionHandler _selection = null!;
    private WorldFollower? _follower;

    [Authored(Required = true)] private DistrictSettings inProgressDistrictSettings = null!;
    [Authored(Required = true)] private DistrictSettings completedDistrictSettings = null!;

    /// <summary>It is scaled to the selected district's collider, so author it one metre wide.</summary>
    [Authored(Required = true)] private Transform selectionTransform = null!;

    [Authored] private float selectionSizeMultiplier = 1.15f;
    [Authored] private Vector3 selectionOffset;
    [Authored] private Color selectionEnvironmentColor = new(0.5f, 0.5f, 0.5f);

    /// <summary>The first is the parent of the others. Each takes one colour of the district's style.</summary>
    [Authored(Required = true)] private ParticleSystem[] selectionParticleSystems = [];

    public District? SelectedDistrict => _selection.SelectedDistrict;

    private WorldBorderSettings[] Borders =>
    [
        inProgressDistrictSettings.FillSettings, inProgressDistrictSettings.OutlineSettings,
        completedDistrictSettings.FillSettings, completedDistrictSettings.OutlineSettings,
    ];

    public void Construct(World world, City city, SelectionHandler selection) => (_world, _city, _selection) = (world, city, selection);

    protected override void Starting()
    {
        _dimmed.SetColor(Material.ColorName, selectionEnvironmentColor);
        // Clear sets the mesh to null, which also switches its renderer off, so no border shows
        // before the first UpdateBorders.
        foreach (var border in Borders) border.Clear();
        _follower = new WorldFollower(_world, OnWorldOpen, Listen);
    }

    protected override void Destroying() => _follower?.Dispose();

    private void OnWorldOpen()
    {
        UpdateBorders();
        ShowSelection();
    }

    private void Listen(Subscriptions whileOpen)
    {
        whileOpen.Add(() => _city.OnClaimableDistrictClaimed += OnClaimed, () => _city.OnClaimableDistrictClaimed -= OnClaimed);
        whileOpen.Add(() => _selection.OnSelectedDistrictChange += OnSelected, () => _selection.OnSelectedDistrictChange -= OnSelected);
        foreach (var district in _city.Districts)
        {
            // The loop variable is new in each pass, so each pair of lambdas holds its own
            // district and removes the handler from the same one.
            whileOpen.Add(() => district.OnClaimSequenceCompleted += UpdateCurrentSelection, () => district.OnClaimSequenceCompleted -= UpdateCurrentSelection);
            whileOpen.Add(() => district.Entity.OnStateChanged += OnStateChanged, () => district.Entity.OnStateChanged -= OnStateChanged);
            whileOpen.Add(() => district.Entity.OnRiotAdded += OnRiotAdded, () => district.Entity.OnRiotAdded -= OnRiotAdded);
        }
    }

    private void OnClaimed(District district) => UpdateBorders();

    private void OnSelected(DistrictSelectionArgs args) => ShowSelection();

    /// <summary>
    /// The colours depend on Finished, which a riot turns false, so they are picked again.
    /// </summary>
    private void OnRiotAdded(RiotLocationEntity riot) => UpdateCurrentSelection();

    // A step forward shows when its claim has been celebrated.
    private void OnStateChanged(DistrictStateChangeArgs change)
    {
        // For a step forward, OnClaimed redraws the borders and OnClaimSequenceCompleted recolours
        // the selection. A step back has no claim to wait for, so it is shown here at once.
        if (change.NewState > change.OldState) return;
        UpdateBorders();
        UpdateCurrentSelection();
    }

    private void UpdateBorders()
    {
        // A district in any other state, such as Locked, is in neither group and gets no border.
        inProgressDistrictSettings.Draw(Array.FindAll(_city.Districts, district => district.Entity.State is DistrictState.Accessible or DistrictState.Pending));
        completedDistrictSettings.Draw(Array.FindAll(_city.Districts, district => district.Entity.State is DistrictState.Claimed));
    }

    private void ShowSelection()
    {
        var selected = SelectedDistrict;
        foreach (var border in Borders) border.Disabled = selected is not null;
        // Every renderer is set each time, because one that was dimmed for the former selection
        // may belong to the new one.
        foreach (var renderer in _city.EnvironmentRenderers) renderer.SetValues(selected is null || selected.Contains(renderer) ? null : _dimmed);
        // This comes before the early return, so that a deselection ends the effect too.
        selectionParticleSystems[0].Stop(clear: true);
        if (selected is null) return;
        // A collider of (20, 4, 10) with a multiplier of 1.15 gives a scale of (23, 1, 11.5). The
        // height is always 1.
        selectionTransform.LocalScale = selected.Footprint(selectionSizeMultiplier);
        selectionTransform.SetPose(selected.Position + selectionOffset, selected.Transform.Rotation);
        // This comes last because it starts the particles, which need the new scale and pose.
        UpdateCurrentSelection();
    }

    private void UpdateCurrentSelection()
    {
        // Claims, riots and state changes of all districts lead here, also while none is selected.
        if (SelectedDistrict is not { } selected) return;
        // Both colour sets need an entry for each particle system, since the loop reads them by
        // the same index.
        var colors = selected.Finished ? selected.StyleRecord.DefaultSelectionColors : selected.StyleRecord.LockedSelectionColors;
        var changed = false;
        for (var i = 0; i < selectionParticleSystems.Length; i++)
        {
            changed |= selectionParticleSystems[i].StartColor != colors[i];
            selectionParticleSystems[i].StartColor = colors[i];
        }
        // Clearing only after a real change removes particles in the old colours, but spares the
        // running effect when an event changes nothing.
        if (changed) selectionParticleSystems[0].Stop(clear: true);
        selectionParticleSystems[0].Play();
    }
}

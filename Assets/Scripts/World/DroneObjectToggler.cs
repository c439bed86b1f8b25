/*
 * Swaps detailed meshes and objects for simple ones by the drone's height. Each height event
 * reaches OnHeightChanged, which turns the height into a percentage and calls Run or Reset; the
 * _run flag makes repeated calls do nothing. SaveStates notes at the start sequence what was on,
 * and Reset puts that back. The roof has its own flag, _roofHidden: a hidden roof is shown during
 * a run and hidden again by Reset.
 */
using System;
using System.Linq;
using Corvane.Utility;
using Engine;
using Tarnwick.CameraService;
using Tarnwick.Core;
using Tarnwick.Drone;

namespace Tarnwick.Worlds;

public sealed class DroneObjectTogglerSettings : Asset
{
    /// <summary>The percentage of the drone's height range from which the simple look shows.</summary>
    [Authored] public int HeightThreshold { get; private set; }

    /// <summary>The simple meshes stay untouched when all detailed ones are gone.</summary>
    [Authored] public bool LODSetup { get; private set; }
}

/// <summary>Swaps detailed geometry for a simple look while the drone flies high, and hides a roof on request.</summary>
public sealed class DroneObjectToggler : Component
{
    private ILogger _logger = null!;
    private DroneManager _droneManager = null!;
    private CameraManager _cameraManager = null!;
    /// <summary>
    /// Entry i belongs to entry i of meshesToDisable, so the two must keep the same order and
    /// length.
    /// </summary>
    private bool[] _meshesWereOn = [];
    private bool[] _objectsWereOn = [];
    private bool _run;
    private bool _roofHidden;

    [Authored] private DroneObjectTogglerSettings? settings;
    [Authored] private MeshRenderer[] meshesToDisable = [];
    [Authored] private MeshRenderer[] meshesToEnable = [];
    [Authored] private MeshRenderer[] roofMeshes = [];
    [Authored] private SceneObject[] gameObjectsToDisable = [];
    [Authored] private SceneObject[] gameObjectsToEnable = [];
    [Authored] private bool hideRoof;

    /// <summary>
    /// An empty meshesToDisable counts as gone too. Without settings the simple meshes are
    /// switched.
    /// </summary>
    private bool SwitchesSimpleMeshes => settings is not { LODSetup: true } || meshesToDisable.Any(mesh => mesh.IsAlive());

    public void Construct(ILogger logger, DroneManager droneManager, CameraManager cameraManager) =>
        (_logger, _droneManager, _cameraManager) = (logger, droneManager, cameraManager);

    [Callable]
    public void Run()
    {
        if (_run) return;
        _run = true;
        ObjectToggler.Switch(meshesToDisable, false);
        if (SwitchesSimpleMeshes) ObjectToggler.Switch(meshesToEnable, true);
        ObjectToggler.Switch(gameObjectsToDisable, false);
        ObjectToggler.Switch(gameObjectsToEnable, true);
        // _roofHidden stays true here, because Reset needs it to hide the roof again.
        if (_roofHidden) ObjectToggler.Switch(roofMeshes, true);
    }

    [Callable]
    public void Reset()
    {
        if (!_run) return;
        _run = false;
        // The saved flags are restored instead of plain true, so a mesh that was off before the
        // run stays off.
        foreach (var (mesh, on) in meshesToDisable.Zip(_meshesWereOn))
            if (mesh.IsAlive()) mesh.Enabled = on;
        if (SwitchesSimpleMeshes) ObjectToggler.Switch(meshesToEnable, false);
        foreach (var (item, on) in gameObjectsToDisable.Zip(_objectsWereOn))
            if (item.IsAlive()) item.TrySetActive(on);
        ObjectToggler.Switch(gameObjectsToEnable, false);
        // A roof that nobody has hidden must stay.
        if (_roofHidden) ObjectToggler.Switch(roofMeshes, false);
    }

    [Callable]
    public void HideRoof()
    {
        if (!hideRoof) return;
        _roofHidden = true;
        ObjectToggler.Switch(roofMeshes, false);
    }

    [Callable]
    public void ShowRoof()
    {
        // Clearing _roofHidden also keeps the next Reset from hiding the roof again.
        if (!_run || !hideRoof || !_roofHidden) return;
        _roofHidden = false;
        ObjectToggler.Switch(roofMeshes, true);
    }

    /// <summary>
    /// This only permits or forbids hiding; the roof itself changes in HideRoof and ShowRoof.
    /// </summary>
    [Callable]
    public void RoofHideTrigger(bool hide) => hideRoof = hide;

    protected override void Enabling()
    {
        _droneManager.OnHeightChange += OnHeightChanged;
        _droneManager.OnStartSequence += SaveStates;
        // Until SaveStates has run, everything counts as on. With empty arrays Zip would give no
        // pairs and Reset would restore nothing.
        _meshesWereOn = Array.ConvertAll(meshesToDisable, _ => true);
        _objectsWereOn = Array.ConvertAll(gameObjectsToDisable, _ => true);
        if (settings is null) _logger.Warning("<b>DroneObjectToggler</b><b>Settings missing!</b>", Object);
    }

    protected override void Disabling()
    {
        _droneManager.OnHeightChange -= OnHeightChanged;
        _droneManager.OnStartSequence -= SaveStates;
    }

    private void SaveStates()
    {
        // Whoever starts a run from the map leaves the drone while the level is hidden, and the simple look is still there at the next flight.
        if (_run) return;
        _meshesWereOn = Array.ConvertAll(meshesToDisable, mesh => mesh.IsAlive() && mesh.Enabled);
        _objectsWereOn = Array.ConvertAll(gameObjectsToDisable, item => item.IsAlive() && item.ActiveSelf);
    }

    private void OnHeightChanged(float height)
    {
        var (low, high) = (_cameraManager.FreeLookCamera.Transform.Position.Y, _droneManager.MaxHeight);
        // This must come before the next line: Math.Clamp throws when low is above high, and equal
        // values would divide by zero.
        if (settings is null || high <= low) return;
        // With low 10, high 50 and a threshold of 75, height 40 gives 30 / 40 * 100 = 75 and calls
        // Run, while height 39 gives 72.5 and calls Reset.
        if ((Math.Clamp(height, low, high) - low) / (high - low) * 100 >= settings.HeightThreshold) Run();
        else Reset();
    }
}

using System.Numerics;
using Engine;
using Tarnwick.CameraService;

namespace Tarnwick.UIManagement.Fly;

/// <summary>The layout and sorting of a flight's two containers.</summary>
public sealed record UIFlyContainerSettings
{
    public UIFlyContainerSettings(bool overrideSorting = false) => OverrideSorting = overrideSorting;

    public Vector2 AnchorMin { get; set; } = new(0.5f);
    public Vector2 AnchorMax { get; set; } = new(0.5f);
    public Vector2 Pivot { get; set; } = new(0.5f);
    public Vector3 LocalScale { get; set; } = Vector3.One;
    public bool OverrideSorting { get; set; }

    /// <summary>The order counts from the fly layer's own, so a flight is never drawn behind its counter.</summary>
    public int SortOrder { get; set; }
}

/// <summary>The start or the end of a flight: a point on the fly layer that follows a UI element or an object in the world.</summary>
[Order(300)] // The camera and scroll views have moved by then.
public sealed class UIFlyContainer : CanvasComponent
{
    private CameraManager _cameraManager = null!;
    private Transform? _target;
    private Vector3 _targetPosition;
    private bool _targetOnScreen;

    /// <summary>Plays where items burst out.</summary>
    [Authored(Required = true)] private ParticleSystem burst = null!;

    public Transform Target
    {
        set
        {
            _target = value;
            _targetPosition = value.Position;
            _targetOnScreen = value is RectTransform && FindRootCanvas(value) is not { Mode: CanvasMode.World };
            Place();
        }
    }

    public void Construct(CameraManager cameraManager) => _cameraManager = cameraManager;

    internal void PlayBurst()
    {
        burst.Object.SetActive(true);
        burst.Play();
    }

    protected override void LateUpdating()
    {
        // A target that is switched off may be pooled and reused elsewhere, so the container keeps its last position.
        if (_target.IsAlive() && _target.Object.ActiveInHierarchy) _targetPosition = _target.Position;
        else _target = null;
        Place();
    }

    protected override void Disabling()
    {
        _target = null;
        burst.Stop(clear: true);
    }

    private static Canvas? FindRootCanvas(Transform target)
    {
        Canvas? root = null;
        for (var at = target; at is not null; at = at.Parent) root = at.Get<Canvas>() ?? root;
        return root;
    }

    private void Place()
    {
        var pixel = _targetOnScreen ? _targetPosition : _cameraManager.WorldCamera.WorldToScreen(_targetPosition);
        Transform.Position = pixel with { Z = 0 };
    }
}

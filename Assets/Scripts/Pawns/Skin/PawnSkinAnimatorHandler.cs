using System;
using System.Collections;
using System.Collections.Generic;
using Corvane.Utility;
using Engine;
using Tarnwick.Utility.Animations;
using Tarnwick.Utility.Constants;
using Keys = Tarnwick.Utility.Constants.AnimatorConstants.Pawn.Keys;

namespace Tarnwick.Pawns.Skin;

/// <summary>The one way to a skin's animator. It remembers all parameters, which the animator forgets while it is hidden.</summary>
public sealed class PawnSkinAnimatorHandler : Component
{
    private const float MIN_VELOCITY = 0.1f;
    private const float VELOCITY_SMOOTHING_FACTOR = 15;

    private Dictionary<int, bool> _bools = [];
    private Dictionary<int, float> _floats = [];
    private Dictionary<int, int> _integers = [];
    private Animator? _animator;
    private AnimatorController? _authoredController;
    private AnimatorOverrideController? _overrides;
    private SceneObject _skin = null!;
    private float _interpolatedVelocity;

    /// <summary>How fast the legs go, in metres per second. It follows <see cref="TargetVelocity"/> softly.</summary>
    public float Velocity { get; private set; }

    public float TargetVelocity { get; set; }

    public AnimatorEvents Events { get; private set; } = null!;

    /// <summary>Replaces clips for this skin alone.</summary>
    public AnimatorOverrideController Overrides
    {
        get
        {
            if (_overrides is not null) return _overrides;
            var original = _animator!.Controller!;
            _animator.Controller = _overrides = new AnimatorOverrideController(original) { Name = $"{original.Name} (Instance)" };
            return _overrides;
        }
    }

    /// <summary>Each time the skin leaves its pool. Nothing of its last wearer stays.</summary>
    public void Construct(Animator animator, AnimatorEvents events, SceneObject skin)
    {
        (_animator, Events, _skin) = (animator, events, skin);
        animator.Controller = _authoredController ??= animator.Controller;
        _overrides = null;
        _interpolatedVelocity = Velocity = TargetVelocity = 0;
        _bools = new() { [Keys.Moving] = false };
        _floats = new() { [AnimatorConstants.Velocity] = 0, [Keys.ToolWielded] = 0, [Keys.AttackSpeed] = 1, [Keys.ExpressionSpeed] = 1 };
        _integers = new() { [Keys.ActionType] = 0, [Keys.ExpressionType] = 0 };
        Enabled = true;
    }

    public void SetBool(int id, bool value)
    {
        _bools[id] = value;
        if (_skin.ActiveInHierarchy) _animator!.SetBool(id, value);
    }

    public void SetFloat(int id, float value)
    {
        _floats[id] = value;
        if (_skin.ActiveInHierarchy) _animator!.SetFloat(id, value);
    }

    public void SetInteger(int id, int value)
    {
        _integers[id] = value;
        if (_skin.ActiveInHierarchy) _animator!.SetInteger(id, value);
    }

    public bool TryGetBool(int id, out bool value) => _bools.TryGetValue(id, out value);

    public bool TryGetFloat(int id, out float value) => _floats.TryGetValue(id, out value);

    public bool TryGetInteger(int id, out int value) => _integers.TryGetValue(id, out value);

    public void SetOverrides(IEnumerable<AnimatorOverride> overrides)
    {
        foreach (var (key, clip) in overrides)
            if (clip is not null) Overrides[key] = clip;
    }

    public void SetUpdateMode(AnimatorUpdateMode mode) => _animator!.UpdateMode = mode;

    /// <inheritdoc cref="AnimatorExt.WaitForState"/>
    public IEnumerator WaitForState(string name, int layerIndex, float normalizedEndTime = 1) =>
        _animator!.WaitForState(name, layerIndex, normalizedEndTime);

    protected override void Waking() => Enabled = _animator is not null;

    protected override void Enabling()
    {
        foreach (var (id, value) in _bools) _animator!.SetBool(id, value);
        foreach (var (id, value) in _floats) _animator!.SetFloat(id, value);
        foreach (var (id, value) in _integers) _animator!.SetInteger(id, value);
    }

    protected override void Updating()
    {
        var kept = MathF.Pow(2, -VELOCITY_SMOOTHING_FACTOR * Time.Delta);
        _interpolatedVelocity = TargetVelocity + (_interpolatedVelocity - TargetVelocity) * kept;
        Velocity = MathF.Abs(_interpolatedVelocity) < MIN_VELOCITY ? 0 : _interpolatedVelocity;
        SetFloat(AnimatorConstants.Velocity, Velocity);
    }
}

using System;
using System.Collections.Generic;
using System.Numerics;

namespace Engine;

public enum InputActionType
{
    /// <summary>Starts when a control leaves its rest, is performed at each change, and ends at rest.</summary>
    Value,

    /// <summary>Is performed at each change of any control.</summary>
    PassThrough,

    /// <summary>Starts and is performed when pressed, ends when let go.</summary>
    Button,
}

public enum InputPhase
{
    Waiting,
    Started,
    Performed,
    Canceled,
}

/// <summary>What a listener learns: which action, how far it is, and its value. A held button has the value (1, 0).</summary>
public readonly record struct InputContext(InputAction Action, InputPhase Phase, Vector2 Value);

/// <summary>Something that the player wants to do, whatever key or finger asks for it.</summary>
public sealed class InputAction
{
    private readonly List<InputControl> _controls = [];
    private Vector2 _value;
    private int _resetIn;
    private bool _checkDue;

    [Authored(Required = true)] public string Name { get; private set; } = "";

    [Authored] public InputActionType Type { get; private set; }

    /// <summary>A control that is already held when the action is switched on or reset triggers it in the next frame.</summary>
    [Authored] public bool StateCheck { get; private set; }

    /// <summary>A button that is performed when it is let go too.</summary>
    [Authored] public bool PerformOnRelease { get; private set; }

    [Authored] private List<InputBinding> bindings = [];

    public event Action<InputContext>? OnStarted;

    public event Action<InputContext>? OnPerformed;

    public event Action<InputContext>? OnCanceled;

    public IReadOnlyList<InputBinding> Bindings => bindings;

    /// <summary>Started or performed while a control is held, else waiting.</summary>
    public InputPhase Phase { get; private set; }

    /// <summary>What its listeners heard last.</summary>
    public Vector2 Value => _value;

    /// <summary>What its controls say right now, also just after a reset. The control that is moved furthest decides.</summary>
    public Vector2 Read()
    {
        var strongest = Vector2.Zero;
        foreach (var control in _controls) Compare(control.Value);
        foreach (var binding in bindings)
            if (binding.IsComposite) Compare(binding.Direction);
        return strongest;

        void Compare(Vector2 value)
        {
            if (value.LengthSquared() > strongest.LengthSquared()) strongest = value;
        }
    }

    /// <summary>Ends the action if it runs.</summary>
    public void Reset()
    {
        _resetIn = Time.Frame;
        _checkDue = StateCheck;
        var running = Phase != InputPhase.Waiting;
        // Without the check a held control has to be let go first.
        _value = StateCheck ? Vector2.Zero : Read();
        Phase = InputPhase.Waiting;
        if (running) Raise(InputPhase.Canceled, Vector2.Zero);
    }

    internal InputAction Copy() => new()
    {
        Name = Name,
        Type = Type,
        StateCheck = StateCheck,
        PerformOnRelease = PerformOnRelease,
        bindings = bindings.ConvertAll(binding => binding.Copy()),
    };

    /// <summary>Finds the controls of those paths that count.</summary>
    internal void Resolve(Func<InputBinding, string, bool> counts)
    {
        _controls.Clear();
        foreach (var binding in bindings) binding.Resolve(_controls, path => counts(binding, path));
    }

    internal void Advance()
    {
        if (_resetIn == Time.Frame) return;
        if (Type == InputActionType.PassThrough) PassThrough();
        else if (Type == InputActionType.Button) FollowButton();
        else FollowValue();
        _checkDue = false;
    }

    private void PassThrough()
    {
        foreach (var control in _controls)
        {
            var value = control.Value;
            // A control can be pressed and released within one frame. Both changes are reported.
            if (control is { Pressed: true, Released: true }) Perform(Vector2.UnitX - value);
            if (control.Changed || (_checkDue && value != Vector2.Zero)) Perform(value);
        }
        foreach (var binding in bindings)
            if (binding.IsComposite && binding.Direction is var direction && direction != _value) Perform(direction);

        void Perform(Vector2 value)
        {
            _value = value;
            Raise(InputPhase.Performed, value);
        }
    }

    private void FollowButton()
    {
        var value = Read();
        var tapped = false;
        foreach (var control in _controls) tapped |= control is { Pressed: true, Released: true };
        if (Phase != InputPhase.Waiting && (value == Vector2.Zero || tapped)) Release();
        var pressed = value != Vector2.Zero && (_value == Vector2.Zero || tapped);
        _value = value;
        if (Phase != InputPhase.Waiting || (!pressed && !tapped)) return;
        Phase = InputPhase.Performed;
        Raise(InputPhase.Started, Vector2.UnitX);
        if (Phase == InputPhase.Performed) Raise(InputPhase.Performed, Vector2.UnitX);
        if (value == Vector2.Zero && Phase == InputPhase.Performed) Release();
    }

    private void Release()
    {
        if (PerformOnRelease) Raise(InputPhase.Performed, Vector2.Zero);
        Phase = InputPhase.Waiting;
        Raise(InputPhase.Canceled, Vector2.Zero);
    }

    private void FollowValue()
    {
        var value = Read();
        if (value == _value) return;
        _value = value;
        if (value == Vector2.Zero)
        {
            if (Phase == InputPhase.Waiting) return;
            Phase = InputPhase.Waiting;
            Raise(InputPhase.Canceled, value);
            return;
        }
        if (Phase == InputPhase.Waiting)
        {
            Phase = InputPhase.Started;
            Raise(InputPhase.Started, value);
            if (Phase == InputPhase.Waiting) return;
        }
        Phase = InputPhase.Performed;
        Raise(InputPhase.Performed, value);
    }

    private void Raise(InputPhase phase, Vector2 value)
    {
        var listeners = phase switch
        {
            InputPhase.Started => OnStarted,
            InputPhase.Performed => OnPerformed,
            _ => OnCanceled,
        };
        Guard.Raise(listeners, new InputContext(this, phase, value));
    }
}

using System;
using System.Collections;
using System.Collections.Generic;
using Corvane.ProcessManagement;
using Corvane.Traits.StatusEffects;
using Engine;
using Tarnwick.Effects;
using Tarnwick.Pawns.Skin;
using Tarnwick.UIManagement.ExpressionPopups;
using Tarnwick.Utility.Extensions;
using Keys = Tarnwick.Utility.Constants.AnimatorConstants.Pawn.Keys;

namespace Tarnwick.Pawns.Expressions;

/// <summary>
/// Lets a pawn act something out. Moving, attacking and the next expression cut it short, and its callback never comes then.
/// A pawn without a skin plays nothing.
/// </summary>
public sealed class PawnExpression : Component
{
    private readonly ProcessHandle _process = new("PawnExpression/Expression");
    private ProcessManager _processManager = null!;
    private ExpressionPopupFactory _popupFactory = null!;
    private Pawn _pawn = null!;
    private ExpressionSlot? _lastSlot;
    private PawnExpressionClip? _pausedClip;

    [Authored(Required = true)] public PawnExpressionClip StunnedExpression { get; private set; } = null!;

    /// <summary>One of them is picked at each death.</summary>
    [Authored(Required = true)] public IReadOnlyList<PawnExpressionClip> DeathExpressions { get; private set; } = [];

    public ExpressionInfo? CurrentExpression { get; private set; }

    private PawnSkinAnimatorHandler? Animator => _pawn.SkinHandler.Skin?.AnimatorHandler;

    public void Construct(ProcessManager processManager, ExpressionPopupFactory expressionPopupFactory, Pawn pawn) =>
        (_processManager, _popupFactory, _pawn) = (processManager, expressionPopupFactory, pawn);

    public void Play(PawnExpressionClip clip, Action? onComplete = null) => PlayOnce(clip, NextSlot, onComplete);

    /// <summary>Plays an expression without blending into it.</summary>
    public void PlayInstant(PawnExpressionClip clip, Action? onComplete = null) => PlayOnce(clip, ExpressionSlot.C, onComplete);

    /// <summary>Until it is stopped. The callback comes after the first pass.</summary>
    public void PlayLoop(PawnExpressionClip clip, Action? onComplete = null)
    {
        if (Animator is null) return;
        // A level that is hidden plays nothing. What it should play by then begins when it shows again.
        if (!ActiveAndEnabled)
        {
            _pausedClip = clip;
            return;
        }
        CurrentExpression = new ExpressionInfo(clip, Loop: true);
        _processManager.Run(_process, Repeat(clip, onComplete));
    }

    /// <summary>One pass within the caller's own routine. The pawn stays in the pose until <see cref="Stop"/>.</summary>
    public IEnumerator PlayRoutine(PawnExpressionClip clip)
    {
        if (Animator is null) yield break;
        Stop();
        CurrentExpression = new ExpressionInfo(clip, Loop: false);
        yield return Pass(clip, NextSlot);
    }

    public bool Playing(PawnExpressionClip? clip) => clip is not null && CurrentExpression?.Clip == clip;

    public void Stop()
    {
        CurrentExpression = null;
        _processManager.Kill(_process);
        Animator?.SetInteger(Keys.ExpressionType, 0);
    }

    /// <summary>A speech bubble over the pawn.</summary>
    public void Popup(ExpressionPopupSettings settings) => _popupFactory.CreateExpressionPopup(Transform, settings);

    protected override void Waking()
    {
        _pawn.Movement.OnMoveStart += Stop;
        _pawn.Combat.OnAttackStart += Stop;
        // Nobody would ever hear the end of what the old skin played.
        _pawn.SkinHandler.OnChanged += _ => Stop();
        _pawn.Traits.StatusEffects.OnAdded += OnStatusEffectAdded;
        _pawn.Traits.StatusEffects.OnRemoved += OnStatusEffectRemoved;
    }

    protected override void Enabling()
    {
        if (_pausedClip is { } clip) PlayLoop(clip);
        _pausedClip = null;
    }

    protected override void Disabling()
    {
        if (CurrentExpression is not { } current) return;
        if (current.Loop) _pausedClip = current.Clip;
        Stop();
    }

    protected override void Destroying()
    {
        _pawn.Traits.StatusEffects.OnAdded -= OnStatusEffectAdded;
        _pawn.Traits.StatusEffects.OnRemoved -= OnStatusEffectRemoved;
        _processManager.Kill(_process);
    }

    private ExpressionSlot NextSlot => _lastSlot == ExpressionSlot.A ? ExpressionSlot.B : ExpressionSlot.A;

    private IEnumerator Pass(PawnExpressionClip clip, ExpressionSlot slot) => (_lastSlot = slot).Play(clip, Animator!);

    private void PlayOnce(PawnExpressionClip clip, ExpressionSlot slot, Action? onComplete)
    {
        if (Animator is null) return;
        CurrentExpression = new ExpressionInfo(clip, Loop: false);
        _processManager.Run(_process, Pass(clip, slot), () =>
        {
            onComplete.TryInvoke();
            // The callback may have begun the next one.
            if (!_processManager.Running(_process)) Stop();
        });
    }

    private IEnumerator Repeat(PawnExpressionClip clip, Action? onFirstPass)
    {
        yield return Pass(clip, NextSlot);
        onFirstPass.TryInvoke();
        // A clip that doesn't go round by itself is begun again.
        while (CurrentExpression == new ExpressionInfo(clip, Loop: true) && Animator!.Overrides[_lastSlot!.Override] is { Loop: false })
            yield return Pass(clip, NextSlot);
    }

    private void OnStatusEffectAdded(StatusEffectEventArgs args)
    {
        if (args.Entity is StunEffectEntity { PlayExpression: true }) Play(StunnedExpression);
    }

    private void OnStatusEffectRemoved(StatusEffectEventArgs args)
    {
        if (args.Entity is StunEffectEntity { PlayExpression: true } && Playing(StunnedExpression)) Stop();
    }
}

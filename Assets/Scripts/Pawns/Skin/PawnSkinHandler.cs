using System;
using System.Diagnostics.CodeAnalysis;
using Corvane.PoolManagement;
using Corvane.Traits;
using Engine;
using Tarnwick.Utility.Extensions;
using Keys = Tarnwick.Utility.Constants.AnimatorConstants.Pawn.Keys;

namespace Tarnwick.Pawns.Skin;

/// <summary>Holds the skin of one pawn, and lets it strike as fast as the pawn's stats say.</summary>
public sealed class PawnSkinHandler(Transform pawn, PawnEntity entity, PawnSkinFactory skinFactory, PoolManager poolManager) : IInitialize, IDisposable
{
    private SceneObject? _template;
    private float _baseAttackSpeed;

    public event Action<PawnSkin>? OnChanged;

    /// <summary>Null until the first skin has loaded.</summary>
    public PawnSkin? Skin { get; private set; }

    [MemberNotNullWhen(true, nameof(Skin))]
    public bool Set => Skin is not null;

    public void Initialize()
    {
        if (entity.Traits.AttackSpeed is { } stat) stat.OnValueUpdated += OnAttackSpeedChanged;
        UpdateAttackSpeed();
    }

    public void Dispose()
    {
        if (entity.Traits.AttackSpeed is { } stat) stat.OnValueUpdated -= OnAttackSpeedChanged;
    }

    public void Change(SceneObject template)
    {
        if (Set)
        {
            Skin.Dispose();
            poolManager.Return(_template!, Skin.Object);
            (Skin, _template) = (null, null);
        }
        (Skin, _template) = (skinFactory.Create(template, pawn), template);
        Skin.AnimatorHandler.TryGetFloat(Keys.AttackSpeed, out _baseAttackSpeed);
        UpdateAttackSpeed();
        OnChanged.TryInvoke(Skin);
    }

    private void OnAttackSpeedChanged(ValueEventArgs args) => UpdateAttackSpeed();

    private void UpdateAttackSpeed() =>
        Skin?.AnimatorHandler.SetFloat(Keys.AttackSpeed, _baseAttackSpeed * (1 + (entity.Traits.AttackSpeed?.Value ?? 0) / PawnTraits.Whole));
}

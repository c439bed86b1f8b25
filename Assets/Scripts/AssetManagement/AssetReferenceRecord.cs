using System.Collections.Generic;
using Corvane.Traits.Stats;
using Engine;
using Tarnwick.Core.Server;
using Tarnwick.Pawns;
using Tarnwick.Players;
using Tarnwick.UIManagement.Components;
using Tarnwick.UIManagement.ExpressionPopups;
using Tarnwick.UIManagement.InfoPopups;

namespace Tarnwick.AssetManagement;

// TODO: Features that aren't built yet must add their records and templates here.
/// <summary>Records and templates that code asks for by name rather than by key.</summary>
public sealed class AssetReferenceRecord : Asset
{
    [Authored(Required = true)] public Player Player { get; private set; } = null!;
    [Authored(Required = true)] public Pawn PlayerPawn { get; private set; } = null!;

    /// <summary>The same as on the player's template, or the player wears nothing.</summary>
    [Authored(Required = true)] public PawnRecord PlayerRecord { get; private set; } = null!;

    /// <summary>All there are, for values that come by id.</summary>
    [Authored] public IReadOnlyList<StatRecord> Stats { get; private set; } = [];

    /// <summary>For those that screens show.</summary>
    [Authored] public IReadOnlyList<StatRecordUIData> StatRecordUIDatas { get; private set; } = [];

    [Authored(Required = true)] public ServerRecord ServerRecord { get; private set; } = null!;

    [Authored(Required = true)] public InfoPopup UIInfoPopup { get; private set; } = null!;
    [Authored(Required = true)] public InfoPopup WorldDamagePopup { get; private set; } = null!;
    [Authored(Required = true)] public InfoPopup WorldCriticalDamagePopup { get; private set; } = null!;
    [Authored(Required = true)] public ExpressionPopup WhiteExpressionPopup { get; private set; } = null!;
    [Authored(Required = true)] public Loading LoadingIcon { get; private set; } = null!;
    [Authored(Required = true)] public ItemRarityConfigRecord ItemRarityConfigRecord { get; private set; } = null!;

    [Authored(Required = true)] public ItemEquipSlotConfigRecord ItemEquipSlotConfigRecord { get; private set; } = null!;
}

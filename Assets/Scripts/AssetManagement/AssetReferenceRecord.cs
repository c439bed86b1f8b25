/*
 * Holds shared references that are authored once and read through properties, which AssetManager
 * offers as References. Single references are required, while lists may stay empty and are then
 * safe to walk. The only logic is GetStatUI, which takes the first pair whose stat has the given
 * ID, so a later duplicate is ignored. The pairs are structs: a miss yields a default pair, whose
 * statUIRecord is null. Every pair needs its statRecord, because the search reads the ID from it.
 */
using System.Collections.Generic;
using System.Linq;
using Corvane.Traits.Stats;
using Engine;
using Tarnwick.Core.Server;
using Tarnwick.Npcs;
using Tarnwick.Pawns;
using Tarnwick.Players;
using Tarnwick.Shop;
using Tarnwick.UIManagement.Components;
using Tarnwick.UIManagement.Components.ProgressBar;
using Tarnwick.UIManagement.ExpressionPopups;
using Tarnwick.UIManagement.Fly;
using Tarnwick.UIManagement.Indicators;
using Tarnwick.UIManagement.InfoPopups;
using Tarnwick.UIManagement.Items;
using Tarnwick.UIManagement.Popups.Businesses;

namespace Tarnwick.AssetManagement;

/// <summary>Records and templates that code asks for by name rather than by key.</summary>
public sealed class AssetReferenceRecord : Asset
{
    /// <summary>
    /// The null! only quiets the compiler. This and the other required references are null until
    /// their authored values are set.
    /// </summary>
    [Authored(Required = true)] public Player Player { get; private set; } = null!;
    /// <summary>
    /// A reference apart from PlayerRecord. Nothing in this class checks that the two agree.
    /// </summary>
    [Authored(Required = true)] public Pawn PlayerPawn { get; private set; } = null!;
    [Authored(Required = true)] public Npc Npc { get; private set; } = null!;

    /// <summary>The same as on the player's template, or the player wears nothing.</summary>
    [Authored(Required = true)] public PawnRecord PlayerRecord { get; private set; } = null!;

    /// <summary>All there are, for values that come by id.</summary>
    [Authored] public IReadOnlyList<StatRecord> Stats { get; private set; } = [];

    /// <summary>For those that screens show.</summary>
    [Authored] public IReadOnlyList<StatRecordUIData> StatRecordUIDatas { get; private set; } = [];

    /// <summary>The offer that makes the tool booster permanent.</summary>
    [Authored(Required = true)] public ShopOfferRecord BoosterOfferRecord { get; private set; } = null!;

    /// <summary>Its card stands in for a chain of offers that is used up for now.</summary>
    [Authored(Required = true)] public ShopOfferRecord ClaimedShopOfferRecord { get; private set; } = null!;

    /// <summary>The offers that a popup shows when the player asks for more of an item.</summary>
    [Authored] public IReadOnlyList<ItemRecordShopOfferRecordsPair> ItemOffers { get; private set; } = [];

    /// <summary>
    /// Here and in several places below, a property bears the name of its type. C# allows this and
    /// tells the two apart by context.
    /// </summary>
    [Authored(Required = true)] public ServerRecord ServerRecord { get; private set; } = null!;

    /// <summary>
    /// The six popups from here on share the type InfoPopup, so the compiler can't notice if two
    /// are swapped. Only the property name tells a caller which look it gets.
    /// </summary>
    [Authored(Required = true)] public InfoPopup UIInfoPopup { get; private set; } = null!;
    [Authored(Required = true)] public InfoPopup UIInfoPopupMaskable { get; private set; } = null!;
    [Authored(Required = true)] public InfoPopup UIFailedPopup { get; private set; } = null!;
    [Authored(Required = true)] public InfoPopup WorldInfoPopup { get; private set; } = null!;
    [Authored(Required = true)] public InfoPopup WorldDamagePopup { get; private set; } = null!;
    [Authored(Required = true)] public InfoPopup WorldCriticalDamagePopup { get; private set; } = null!;
    /// <summary>
    /// Shares its type with the danger variant below, so these two can also be swapped without a
    /// compile error.
    /// </summary>
    [Authored(Required = true)] public ExpressionPopup WhiteExpressionPopup { get; private set; } = null!;
    [Authored(Required = true)] public ExpressionPopup DangerExpressionPopup { get; private set; } = null!;
    [Authored(Required = true)] public ScreenSpaceIndicator ScreenSpaceIndicator { get; private set; } = null!;
    /// <summary>
    /// Typed as a plain SceneObject, so the type promises no particular component, unlike the
    /// templates typed by their component.
    /// </summary>
    [Authored(Required = true)] public SceneObject ObjectiveArrow { get; private set; } = null!;
    [Authored(Required = true)] public TimedProgressBar TimedProgressBar { get; private set; } = null!;
    [Authored(Required = true)] public UITextPair UITextPair { get; private set; } = null!;
    [Authored(Required = true)] public UIBusinessUpgradeRequirement BusinessUpgradeRequirementPrefab { get; private set; } = null!;
    [Authored(Required = true)] public ItemElement ItemElement { get; private set; } = null!;
    [Authored(Required = true)] public GenericEquipmentElement GenericEquipmentElement { get; private set; } = null!;
    /// <summary>
    /// Typed by its RectTransform, while EmptyRectTransformTemplate is typed as a SceneObject, so
    /// code can't pass one where the other's type is expected.
    /// </summary>
    [Authored(Required = true)] public RectTransform EmptyItemElementUI { get; private set; } = null!;
    [Authored(Required = true)] public SceneObject EmptyTransformTemplate { get; private set; } = null!;
    [Authored(Required = true)] public SceneObject EmptyRectTransformTemplate { get; private set; } = null!;
    /// <summary>
    /// The four bars are typed as Sprite, not as AssetReference like the default gang logo in
    /// AssetContentRecord, so callers use them without a request through a key or reference.
    /// </summary>
    [Authored(Required = true)] public Sprite TopBlackBar { get; private set; } = null!;
    [Authored(Required = true)] public Sprite BottomBlackBar { get; private set; } = null!;
    [Authored(Required = true)] public Sprite ComicTopBlackBar { get; private set; } = null!;
    [Authored(Required = true)] public Sprite ComicBottomBlackBar { get; private set; } = null!;
    [Authored(Required = true)] public UIFlyRewardClaimSequence UIFlyRewardClaimSequence { get; private set; } = null!;
    [Authored(Required = true)] public Loading LoadingIcon { get; private set; } = null!;
    [Authored(Required = true)] public ItemRarityConfigRecord ItemRarityConfigRecord { get; private set; } = null!;

    [Authored(Required = true)] public ItemEquipSlotConfigRecord ItemEquipSlotConfigRecord { get; private set; } = null!;

    /// <summary>Returns null for a stat that screens don't show.</summary>
    public StatUIRecord? GetStatUI(string statId) => StatRecordUIDatas.FirstOrDefault(pair => pair.statRecord.Id == statId).statUIRecord;
}

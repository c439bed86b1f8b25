/*
 * Loads a character skin, builds a pawn from it on the preview's stage and keeps it dressed like
 * the player's pawn. OnOpen requests the template, Show builds the pawn when it arrives, and Dress
 * runs then and again at each equipment change, until OnClosed undoes it all. Construct must come
 * before OnOpen.
 */
using System;
using System.Linq;
using System.Numerics;
using Corvane.UI3DPreview;
using Engine;
using Tarnwick.AssetManagement;
using Tarnwick.AssetManagement.Keys;
using Tarnwick.Economy.Items.Equipment;
using Tarnwick.Economy.Items.Tools;
using Tarnwick.Economy.Items.Tools.Skins;
using Tarnwick.Pawns.Equipments;
using Tarnwick.Pawns.Expressions;
using Tarnwick.Pawns.Skin;
using Tarnwick.Players;
using Tarnwick.Utility.Constants;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.UIManagement.Components;

/// <summary>Shows the player's character with the gear that it wears, between <see cref="OnOpen"/> and <see cref="OnClosed"/>.</summary>
public sealed class CharacterPreviewPanel : CanvasComponent
{
    private PawnSkinFactory _pawnSkinFactory = null!;
    private AssetManager _assetManager = null!;
    private PlayerSpawner _playerSpawner = null!;
    /// <summary>
    /// The equipment whose event is subscribed to. It is remembered because the player may have
    /// another pawn by the time of closing, and the handler must come off the same object.
    /// </summary>
    private PawnEquipmentEntity? _followed;
    private PawnSkin? _pawnSkin;
    private MeshRenderer? _tool;
    /// <summary>
    /// True from the request on, so for a while there is no character yet although this is set.
    /// </summary>
    private bool _opened;

    [Authored(Required = true)] private Preview preview = null!;
    [Authored(Required = true)] private LoadableImage loadableImage = null!;

    /// <summary>The name of the skin's file in Templates/Skins.</summary>
    [Authored] private string skin = "Tarnwick";

    [Authored] private UICharacterExpression? uiCharacterExpression;
    [Authored] private PawnExpressionClip? clip;

    /// <summary>The character holds the player's own tool instead of the one in <see cref="toolSkinRecord"/>.</summary>
    [Authored] private bool showEquippedTool;

    [Authored] private ToolSkinRecord? toolSkinRecord;

    /// <summary>The heading of the character in degrees. At 180 it faces the camera.</summary>
    [Authored] private float heading = 205;

    public event Action<SceneObject>? OnTargetSet;

    /// <summary>The character on the preview's stage. It is null until the skin has loaded.</summary>
    public SceneObject? Target => _pawnSkin?.Object;

    public PawnEquipmentEntity? PlayerEquipmentEntity => _playerSpawner.Player?.Pawn?.Entity.Equipment;

    /// <summary>
    /// The skin "Tarnwick" is looked up as "AssetKey_PawnSkin_Tarnwick".
    /// </summary>
    private AssetReference SkinReference => _assetManager.Database.TryGet<AssetKey>("AssetKey_PawnSkin_" + skin, out var key)
        ? _assetManager.Assets[key]
        : throw new InvalidOperationException($"{Object.Name} names the unknown skin {skin}");

    public void Construct(PawnSkinFactory pawnSkinFactory, AssetManager assetManager, PlayerSpawner playerSpawner) =>
        (_pawnSkinFactory, _assetManager, _playerSpawner) = (pawnSkinFactory, assetManager, playerSpawner);

    public void OnOpen()
    {
        // A second call would request the skin again, while OnClosed releases it only once.
        if (_opened) return;
        _opened = true;
        loadableImage.RemoveSprite();
        _assetManager.Request<SceneObject>(SkinReference, template =>
        {
            // The skin may arrive after the panel was closed, or twice if it was closed and
            // reopened meanwhile. Only the first arrival in an open panel builds a character.
            if (_opened && _pawnSkin is null) Show(template);
        });
    }

    public void OnClosed()
    {
        // Destroying comes here too, and after a normal close the skin must not be released a
        // second time.
        if (!_opened) return;
        _followed?.OnChanged -= OnEquipmentChanged;
        uiCharacterExpression?.Skin = null;
        _pawnSkin?.Dispose();
        (_opened, _followed, _pawnSkin, _tool) = (false, null, null, null);
        // The stage is destroyed together with the character and its tool.
        preview.SetSource(null);
        // When the game shuts down, the manager may be destroyed before this panel.
        if (_assetManager.IsAlive()) _assetManager.Release(SkinReference);
    }

    protected override void Destroying() => OnClosed();

    private void Show(SceneObject template)
    {
        _pawnSkin = _pawnSkinFactory.Create(template, _assetManager.Transform);
        // The character keeps moving while game time stands still.
        _pawnSkin.AnimatorHandler.SetUpdateMode(AnimatorUpdateMode.Unscaled);
        // As a child of the hand the tool follows the animation. It has no mesh until Dress gives
        // it one.
        _tool = new SceneObject("Tool", _pawnSkin.GetEquipmentPoint(PawnEquipmentSlot.MainHand)).Add<MeshRenderer>();
        // The stage takes this very pawn and not a copy, so what Dress changes later shows up in
        // the preview.
        preview.SetSource(_pawnSkin.Object, instantiate: false);
        preview.Show();
        _pawnSkin.Transform.LocalEuler = Vector3.UnitY * heading;
        _followed = PlayerEquipmentEntity;
        _followed?.OnChanged += OnEquipmentChanged;
        Dress();
        uiCharacterExpression?.Skin = _pawnSkin;
        if (clip is not null) uiCharacterExpression?.Play(clip, uiCharacterExpression.Stop);
        // Raised last, so listeners get a character that is already turned and dressed.
        OnTargetSet.TryInvoke(_pawnSkin.Object);
    }

    private void OnEquipmentChanged(PawnEquipmentEntityChangeArgs _) => Dress();

    private void Dress()
    {
        // Without a player or a pawn the list is empty, and the character is shown without gear.
        var worn = _followed?.Entities ?? [];
        _pawnSkin!.CombineMeshes(worn.OfType<EquipmentItemEntity>().Select(item => item.Mesh));
        // With showEquippedTool set, an empty main hand stays empty: toolSkinRecord is no fallback
        // for it.
        var look = showEquippedTool ? worn.OfType<ToolItemEntity>().FirstOrDefault(tool => tool.Slot is PawnEquipmentSlot.MainHand)?.Skin : toolSkinRecord;
        _tool!.Mesh = look?.Mesh;
        _pawnSkin.AnimatorHandler.SetBool(AnimatorConstants.Pawn.Keys.ToolWielded, look is not null);
        // The parent stays the same. The call is there to apply the orientation in which this skin
        // is held.
        if (look is not null) _tool.Transform.SetParent(_tool.Transform.Parent!, look.WieldOrientation);
    }
}

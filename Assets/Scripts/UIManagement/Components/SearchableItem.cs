using System.Numerics;
using Engine;
using Tarnwick.Economy.Items.Core;
using Tarnwick.Levels;
using Tarnwick.UIManagement.Buttons;
using Tarnwick.UIManagement.InfoPopups;
using Tarnwick.Utility.Extensions;
using Tarnwick.Utility.Showcases;

namespace Tarnwick.UIManagement.Components;

/// <summary>An item's icon that points the camera at a place where the item can be found. It shakes and says so when the level has none.</summary>
public sealed class SearchableItem : CanvasComponent
{
    private ItemRepository _itemRepository = null!;
    private ItemShowcase _itemShowcase = null!;
    private InfoPopupFactory _infoPopups = null!;
    private Sequence? _shake;

    [Authored(Required = true)] private LoadableImage itemIcon = null!;
    [Authored(Required = true)] private Button button = null!;
    [Authored] private float shakeDuration = 0.2f;
    [Authored] private float shakeAngle = 10;

    public ItemId? ItemId
    {
        get;
        set
        {
            field = value;
            if (value is not null && _itemRepository.Get<IItemEntity>(value) is { } item) itemIcon.SetSprite(item.Sprite);
        }
    }

    /// <summary>Whether a tap searches. If not, the tap goes to whatever the icon lies on.</summary>
    public bool TakesTaps { set => button.Enabled = value; }

    public void Construct(ItemRepository itemRepository, ItemShowcase itemShowcase, InfoPopupFactory infoPopups) =>
        (_itemRepository, _itemShowcase, _infoPopups) = (itemRepository, itemShowcase, infoPopups);

    [Callable]
    public void Search()
    {
        if (ItemId is null) return;
        // The showcase answers inside the call.
        _itemShowcase.OnTargetFound += OnTargetFound;
        _itemShowcase.Activate(ItemId);
        _itemShowcase.OnTargetFound -= OnTargetFound;
    }

    private void OnTargetFound(ILevelObject? target)
    {
        if (target is not null || _shake.Running()) return;
        button.Interactable = false;
        _infoPopups.CreateAbove(RectTransform, "none around here");
        var (rest, swing) = (Transform.LocalEuler, Vector3.UnitZ * shakeAngle);
        // The shake runs in real time, because the button would stay dead in a popup that pauses the game.
        _shake = new Sequence()
            .Append(Transform.RotateTo(rest + swing, shakeDuration / 4))
            .Append(Transform.RotateTo(rest - swing, shakeDuration / 2))
            .Append(Transform.RotateTo(rest, shakeDuration / 4))
            .For(this).Unscaled().OnComplete(() => button.Interactable = true);
    }
}

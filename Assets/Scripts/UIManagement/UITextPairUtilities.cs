using System;
using System.Collections.Generic;
using System.Linq;
using Tarnwick.AssetManagement;
using Tarnwick.Economy;
using Tarnwick.Economy.Items.Core;
using Tarnwick.UIManagement.Components;
using Tarnwick.Utility.Constants;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.UIManagement;

/// <summary>Writes the rows that compare a cost with what the player owns. <see cref="Motions.RequirementList"/> keeps a whole list of them current.</summary>
public sealed class UITextPairUtilities(Inventory inventory, ItemRepository itemRepository, AssetManager assetManager)
{
    public UIWorkshopTextPairUtilities Workshop => field ??= new UIWorkshopTextPairUtilities(this, inventory);

    /// <summary>The row reads "Wood ... 12/20", in red when the player has too few.</summary>
    public UITextPairRequest CreateRequirement(ItemContainer cost)
    {
        var (item, enough) = (ItemOf(cost), inventory.Enough(cost));
        var title = (enough ? "FFFFFF" : assetManager.Data.UnavailableTextColorHex).ToColorTag(item.Name);
        var value = $"{item.Sprite.Name.ToSpriteTag()} {NeedText.Write(inventory.GetCount(cost), cost.Amount)}";
        return new UITextPairRequest(title, value, ItemId: item.Id, NotSatisfied: !enough);
    }

    /// <summary>A resource that has no requirement or no row changes nothing.</summary>
    public void UpdateResourceRequirement(UpdateRequiredResourceValuesArgs args) =>
        Update(args.ResourceToUpdate, args.ReqResources, args.ReqUIKeyValueFields, CreateRequirement);

    public ItemContainer? TryToFindNeededResourceFromList(IItemEntity resourceToFind, IEnumerable<ItemContainer> resources) =>
        resources.SingleOrDefault(cost => cost.ItemId?.RecordId == resourceToFind.Id.RecordId);

    /// <summary>Returns the index of the item's row, or -1.</summary>
    public int TryToFindMatchingField(ItemId itemIDToFind, List<UITextPair> uiKeyValueFields) =>
        uiKeyValueFields.FindIndex(row => row.UITextPairRequest.ItemId?.RecordId == itemIDToFind.RecordId);

    internal IItemEntity ItemOf(ItemContainer cost) =>
        cost.Item ?? itemRepository.Get<IItemEntity>(cost.ItemId!) ?? throw new InvalidOperationException($"The cost names the unknown item {cost.ItemId}");

    internal void Update(IItemEntity item, IEnumerable<ItemContainer> costs, List<UITextPair> rows, Func<ItemContainer, UITextPairRequest> write)
    {
        if (TryToFindNeededResourceFromList(item, costs) is { } cost && TryToFindMatchingField(item.Id, rows) is >= 0 and var index)
            rows[index].UITextPairRequest = write(cost);
    }

    public record struct UpdateRequiredResourceValuesArgs(
        IItemEntity ResourceToUpdate, IEnumerable<ItemContainer> ReqResources, List<UITextPair> ReqUIKeyValueFields);

    /// <param name="SliderValue">How many times the recipe is to be crafted.</param>
    public record struct UpdateWorkshopRecipeArgs(
        IItemEntity ResourceToUpdate, int SliderValue, IEnumerable<ItemContainer> ReqResources, List<UITextPair> ReqUIKeyValueFields);
}

/// <summary>Writes the cost rows of a recipe. They name the required amount first, and it grows with the number of crafts.</summary>
public sealed class UIWorkshopTextPairUtilities(UITextPairUtilities utilities, Inventory inventory)
{
    public UITextPairRequest CreateRequirement(ItemContainer cost, int crafts)
    {
        var (item, owned) = (utilities.ItemOf(cost), inventory.GetCount(cost));
        var color = owned < cost.Amount ? $"<color={ColorConstants.BUTTON_RED}>" : "";
        return new UITextPairRequest(item.Name, $"{item.Sprite.Name.ToSpriteTag()} {(long)cost.Amount * Math.Max(1, crafts)}/{color}{owned}", ItemId: item.Id);
    }

    public void UpdateRecipeRequirement(UITextPairUtilities.UpdateWorkshopRecipeArgs args) =>
        utilities.Update(args.ResourceToUpdate, args.ReqResources, args.ReqUIKeyValueFields, cost => CreateRequirement(cost, args.SliderValue));
}

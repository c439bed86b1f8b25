using Tarnwick.Economy.Items.Core;
using Tarnwick.UIManagement.Screens.Gacha;

namespace Tarnwick.Gacha;

/// <summary>Asks for one roll of a gacha. The id is that of the shop offer, and a free roll has no cost.</summary>
public readonly record struct GachaModuleRollRequest(string Id, GachaEntity? GachaEntity, ItemContainer? Cost, GachaScreenCatalogueUI? CatalogueUI);

/*
 * Binds the resource and currency repositories, the lookup that dispatches between item kinds, and
 * the item sets, each at its own numeric place.
 */
using Engine;
using Tarnwick.Economy.Items.Core;
using Tarnwick.Economy.Items.Currencies;
using Tarnwick.Economy.Items.Resources;

namespace Tarnwick.Core.Installers;

public sealed partial class GameInstaller
{
    partial void BindItems(Places game)
    {
        game.At(60).BindAll<ItemRepository>();
        game.At(64).BindAll<ResourceItemRepository>();
        game.At(65).BindAll<CurrencyItemRepository>();
        game.At(70).BindAll<ItemSetRepository>();
    }
}

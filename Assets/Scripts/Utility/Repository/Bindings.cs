/*
 * Registers the mappers, each at its own number.
 */
using Engine;
using Tarnwick.Utility.Repository;

namespace Tarnwick.Core.Installers;

public sealed partial class GameInstaller
{
    /// <summary>
    /// ItemMapper and BusinessUpgradeRequirementMapper take their repositories as Lazy and ask for
    /// them only in Map, not when they are built.
    /// </summary>
    partial void BindMappers(Places game)
    {
        game.At(98).Bind<RewardConfigMapper>();
        game.At(99).Bind<RewardMapper>();
        game.At(100).Bind<RewardDefinitionMapper>();
        game.At(101).Bind<ItemSetMapper>();
        game.At(102).Bind<ItemMapper>();
        game.At(103).Bind<ModifierMapper>();
        game.At(104).Bind<BusinessUpgradeRequirementMapper>();
        game.At(105).Bind<RarityMapper>();
    }
}

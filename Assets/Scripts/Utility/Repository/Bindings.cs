using Engine;
using Tarnwick.Utility.Repository;

namespace Tarnwick.Core.Installers;

public sealed partial class GameInstaller
{
    partial void BindMappers(Places game)
    {
        game.At(101).Bind<ItemSetMapper>();
        game.At(102).Bind<ItemMapper>();
        game.At(103).Bind<ModifierMapper>();
        game.At(105).Bind<RarityMapper>();
    }
}

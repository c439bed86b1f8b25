/*
 * Fills in two partial methods of GameInstaller that bind the level classes at numbered places.
 */
using Engine;
using Tarnwick.Levels;

namespace Tarnwick.Core.Installers;

public sealed partial class GameInstaller
{
    partial void BindLevels(Places game)
    {
        game.At(4).BindAll<LevelManager>();
        game.At(25).Bind<LevelEntityFactory>();
    }

    partial void BindChapters(Places game) => game.At(110).BindAll<ChapterLevel>();
}

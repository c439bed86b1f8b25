/*
 * Adds the pawn factories and the pawn repository to the game's bindings, each at its own place.
 */
using Engine;
using Tarnwick.Pawns;
using Tarnwick.Pawns.Skin;

namespace Tarnwick.Core.Installers;

public sealed partial class GameInstaller
{
    partial void BindPawns(Places game)
    {
        game.At(42).Bind<PawnFactory>();
        game.At(43).Bind<PawnSkinFactory>();
        game.At(79).BindAll<PawnRepository>();
    }
}

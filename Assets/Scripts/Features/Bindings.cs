/*
 * Adds FeatureService to the game's bindings by implementing the partial method BindFeatures.
 */
using Engine;
using Tarnwick.Features;

namespace Tarnwick.Core.Installers;

public sealed partial class GameInstaller
{
    partial void BindFeatures(Places game) => game.At(144).BindAll<FeatureService>();
}

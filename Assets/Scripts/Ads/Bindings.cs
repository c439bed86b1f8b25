/*
 * Supplies the installer's step that binds AdsManager from the scene.
 */
using Engine;
using Tarnwick.Ads;

namespace Tarnwick.Core.Installers;

public sealed partial class GameInstaller
{
    partial void BindAds(Places game) => game.At(10).BindAll<AdsManager>().FromScene();
}

using Engine;
using Tarnwick.Levels;

namespace Tarnwick.Core.Installers;

public sealed partial class GameInstaller
{
    // Brought by code: the game scene is the players' too, and their build doesn't know these classes.
    partial void BindDebugTools()
    {
        Container.Bind<IDebugHeists, DebugHeists>();
        Container.BindAll<DebugManager>().From(container => container.Instantiate(Content.Get<DebugManager>("Development/Tools"), Transform)).Eager();
    }
}

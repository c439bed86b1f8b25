using Engine;

namespace Tarnwick.Core.Installers;

public sealed partial class GameInstaller
{
    // Brought by code: the game scene is the players' too, and their build doesn't know these classes.
    partial void BindDebugTools() => Container.BindAll<DebugManager>()
        .From(container => container.Instantiate(Content.Get<DebugManager>("Development/Tools"), Transform)).Eager();
}

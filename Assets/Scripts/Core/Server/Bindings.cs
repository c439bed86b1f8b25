/*
 * Binds the server status service at place 11 of the root.
 */
using Engine;
using Tarnwick.Core.Server;

namespace Tarnwick.Core.Installers;

public sealed partial class RootInstaller
{
    partial void BindServerStatus(Places root) => root.At(11).BindAll<ServerStatusService>();
}

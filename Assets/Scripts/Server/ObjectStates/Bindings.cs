/*
 * Binds ObjectStateSystem at place 27 of the session's installation.
 */
using Engine;
using Tarnwick.Server.ObjectStates;

namespace Tarnwick.Core.Installers;

public sealed partial class SystemInstaller
{
    partial void BindObjectStates(Places session) => session.At(27).BindAll<ObjectStateSystem>();
}

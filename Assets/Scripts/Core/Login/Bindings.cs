/*
 * Fills in the root installer's login step, binding LoginService at place 8.
 */
using Engine;
using Tarnwick.Core.Login;

namespace Tarnwick.Core.Installers;

public sealed partial class RootInstaller
{
    partial void BindLogin(Places root) => root.At(8).BindAll<LoginService>();
}

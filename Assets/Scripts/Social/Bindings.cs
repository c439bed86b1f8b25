/*
 * Fills in the installer's support step by binding SupportService at place 9.
 */
using Engine;
using Tarnwick.Social;

namespace Tarnwick.Core.Installers;

public sealed partial class RootInstaller
{
    partial void BindSupport(Places root) => root.At(9).BindAll<SupportService>();
}

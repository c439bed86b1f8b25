/*
 * Binds RemoteContentManager at place 2 of the root's places.
 */
using Engine;
using Tarnwick.RemoteContent;

namespace Tarnwick.Core.Installers;

public sealed partial class RootInstaller
{
    partial void BindRemoteContent(Places root) => root.At(2).BindAll<RemoteContentManager>();
}

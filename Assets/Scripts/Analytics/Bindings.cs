/*
 * Binds IAnalytics to PlexoraAnalytics, so code that asks for the interface gets that class.
 */
using Engine;
using Tarnwick.Analytics;

namespace Tarnwick.Core.Installers;

public sealed partial class RootInstaller
{
    partial void BindAnalytics(Places root) => root.At(18).Bind<IAnalytics, PlexoraAnalytics>();
}

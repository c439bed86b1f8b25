/*
 * Implements the installer's BindRewards step, which binds RewardSystem at place 34 of the
 * session.
 */
using Engine;
using Tarnwick.Server.Rewards;

namespace Tarnwick.Core.Installers;

public sealed partial class SystemInstaller
{
    partial void BindRewards(Places session) => session.At(34).BindAll<RewardSystem>();
}

/*
 * Fills a config from JSON in which one value has the wrong type and one is left out.
 */
using System.Text.Json;
using PlexoraSpace;

namespace Tarnwick.Tests.Core;

public sealed class RemoteConfigTests : GameTest
{
    [Fact]
    public void WhatIsMissingOrDoesNotFitKeepsItsDefault()
    {
        var config = new RemoteGameConfig();
        // "yes" is no boolean and damageMultiplier is absent, so false and 2 stay; 25 proves that
        // the fill took place.
        JsonSerializer.Deserialize<PlexoraRemoteConfig>("""{"game_config":{"debugPanelEnabled":"yes","toolBooster":{"duration":25}}}""")!.Fill(config);
        Assert.Equal((false, 25, 2), (config.debugPanelEnabled, config.toolBooster.duration, config.toolBooster.damageMultiplier));
    }
}

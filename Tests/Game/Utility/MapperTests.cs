using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Text.Json;
using Corvane.Utility;
using Engine;
using Tarnwick.AssetManagement;
using Tarnwick.Core;
using Tarnwick.Economy.Items.Core;
using Tarnwick.Economy.Items.Currencies;
using Tarnwick.Economy.Items.Resources;
using Tarnwick.Rewards;
using Tarnwick.Server.Backend;
using Tarnwick.Server.Core;
using Tarnwick.Server.Energies;
using Tarnwick.Server.Inventory;
using Tarnwick.Server.Inventory.Payloads;
using Tarnwick.Server.Payloads;
using Tarnwick.Server.Rewards;
using Tarnwick.Server.Wallet;
using Tarnwick.Utility.Repository;

namespace Tarnwick.Tests.Utility;

/// <summary>What the server writes, turned into items and records of the game's real content.</summary>
public sealed class MapperTests : GameTest
{
    private const string Definitions = """
        {"items":{"res-wood":{"id":"res-wood","name":"Wood","max_count":100,"numeric_properties":{"weight":2}},
                  "res-stone":{"id":"res-stone","name":"Stone","item_sets":["set-guard","set-lost"],"string_properties":{"rarity":"rare"}}},
         "sets":{"set-guard":{"id":"set-guard","name":"Guard","bonus_stats":{"2":{"max-hp":20}}}}}
        """;

    private const string Rolls = """
        {"roll_weight":{"equipment":{"common":7000,"rare":3000,"lost":1}},
         "roll_stars":{"equipment":{"epic":{"1":6000,"2":4000}}},
         "roll_modifiers":{"equipment":{"sets":{"set-guard":{"rare":{"max-hp":{"min":10,"max":15}}}}}},
         "pity_definitions":{"gacha":{"id":"x","rarity_rules":{"epic":{"threshold":40}}}}}
        """;

    private readonly Container _game = new("Game");

    public MapperTests()
    {
        var assets = new SceneObject("Assets").Add<AssetManager>();
        var logger = new PlexoraLogger();
        assets.Construct(logger);
        Wait(assets.Database.Load());
        typeof(AssetManager).GetProperty(nameof(AssetManager.References))!.SetValue(assets, Content.Get<AssetReferenceRecord>("Records/AssetReferences"));
        _game.Bind<ILogger>().Given(logger);
        _game.Bind<AssetManager>().Given(assets);
    }
}

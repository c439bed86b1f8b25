/*
 * Starts the game from saved games and from lines that change them. A start is described by text
 * parted with semicolons, where the name of a saved game may come first and the lines after it
 * build on its state. The tests check that the saved games start, that the changes reach the
 * client through its inventory and the server's lists, and that wrong lines or a server without
 * Developer stop the start.
 */
using System.IO;
using System.Linq;
using Engine;
using GameServer;
using Tarnwick.Server.Chapters;
using Tarnwick.Server.Core;
using Tarnwick.Server.Equipments;
using Tarnwick.Server.Inventory;
using Tarnwick.Server.Objectives;
using Tarnwick.Server.Payloads;
using Tarnwick.Utility.Constants;

namespace Tarnwick.Tests.Driving;

public sealed class SavedGameTests : GameTest
{
    /// <summary>
    /// Read from the folder, so a saved game that is added there is tested without a change here.
    /// </summary>
    public static TheoryData<string> Names =>
        [.. Directory.GetFiles(Path.Combine(new ServerSettings().DataFolder, "SavedGames")).Select(file => Path.GetFileNameWithoutExtension(file))];

    [Theory]
    [MemberData(nameof(Names))]
    public void EverySavedGameStarts(string name) => Play(name);

    [Fact]
    public void LinesBuildOnASavedGameAndReachTheClient()
    {
        Play("before the bridge; have res-wood 5; give res-wood 2; gear eq-guard-head level=4 stars=3 rarity=epic worn; objective c1-bridge progress=1");
        // ToDictionary throws on a repeated id, so this also checks that "have" and "give" share
        // one item.
        var items = Get<InventorySystem>().Items!.Values.ToDictionary(item => item.Id);
        var helmet = items["eq-guard-head"];
        // 5 and 2 make 7. No line mentions to-tool, so its level 2 shows that the saved state
        // outlived the lines.
        Assert.Equal((7, 2), (items["res-wood"].Count, items["to-tool"].NumericProperties["level"]));
        // The line says level=4, but the client gets the level as experience, here 300.
        Assert.Equal((300, 3, "epic"), (helmet.NumericProperties["experience"], helmet.NumericProperties["stars"], helmet.StringProperties["rarity"]));
        // "worn" shows in the equipment list, which holds the instance's id and not
        // "eq-guard-head".
        Assert.Contains(helmet.InstanceId, List<EquipmentResponsePayload>(ServerRpcConstants.Equipment.LIST).Equipment!.Values);

        var objectives = List<ObjectiveRefreshResponse>(ServerRpcConstants.Objectives.LIST).Objectives!;
        // c1-wood was claimed in the saved game, while c1-bridge has the progress from the line
        // and is still unclaimed.
        Assert.True(objectives["c1-wood"].ClaimedAt > 0);
        Assert.True(objectives["c1-bridge"] is { Progress: 1, ClaimedAt: 0 });
        Assert.Empty(List<ChapterRefreshResponse>(ServerRpcConstants.Chapters.LIST).Chapters!);
    }

    /// <summary>
    /// The message must repeat the whole line besides the hint, since a start may have many lines.
    /// </summary>
    [Theory]
    [InlineData("chapter 99", "everything open")]
    [InlineData("give res-wool 3", "There is no item res-wool")]
    [InlineData("have cur-money lots", "is no number")]
    [InlineData("feature shops", "is none of: ")]
    [InlineData("gear to-tool levle=2", "\"levle=2\" means nothing")]
    public void AWrongLineStopsTheStartAndIsNamed(string line, string hint)
    {
        var message = Assert.Throws<InvalidDataException>(() => Play(line)).Message;
        Assert.Contains(line, message);
        Assert.Contains(hint, message);
    }

    /// <summary>
    /// With Developer off, the request for a saved game must end the start with an exception, not
    /// be passed over.
    /// </summary>
    [Fact]
    public void APlayersServerStartsNoSavedGame() => Assert.Throws<InvalidDataException>(() =>
        Wait(BackgroundWork.Track(LocalServer.StartAsync(Server.Settings with { SavedGame = "everything open", Developer = false }))));

    private static T List<T>(string procedure) => Wait(Get<RpcService>().SendRequest<T>(procedure, new ListRequest(), default));
}

/*
 * Completes the story's chapters in the order in which ChapterData lists them, and reports the
 * completed ones. Progress is held in the Completed map of ChapterState, keyed by chapter id; the
 * chapter the player is in isn't stored but worked out as the first listed one without an entry.
 * Complete adds an entry together with its reward and letters, while StoryLines adds entries for
 * saved games without either.
 */
using System.Collections.Generic;
using System.Linq;
using GameServer.Core;
using GameServer.Features.Economy;
using GameServer.Features.Inventory;
using GameServer.Features.Mail;
using GameServer.Features.Rewards;
using Tarnwick.Server.Chapters;
using Tarnwick.Server.Payloads;
using Tarnwick.Utility.Constants;

namespace GameServer.Features.Story;

/// <summary>The chapters of the story, completed one after the other.</summary>
internal sealed class Chapters(ChapterData data, Rewards.Rewards rewards, Items items, Wallet wallet, MailFeature mail) : IFeature
{
    public void Register(ProcedureMap procedures)
    {
        procedures.List<ListRequest, ChapterRefreshResponse>(ServerRpcConstants.Chapters.LIST, (call, request) => new ChapterRefreshResponse
        {
            Config = request.IncludeConfig ? data.Config : null,
            Chapters = call.State<ChapterState>().Completed,
        });
        procedures.Action<ChapterCompleteRequest, ChapterCompleteResponse>(ServerRpcConstants.Chapters.COMPLETE, Complete);
    }

    private ChapterCompleteResponse Complete(Call call, ChapterCompleteRequest request)
    {
        var completed = call.State<ChapterState>().Completed;
        var reward = RewardPayload.Empty;
        // A repeated request for a completed chapter skips this block: it gets the stored payload
        // with its first completion time and an empty reward, so nothing is granted twice.
        if (!completed.TryGetValue(request.Id, out var chapter))
        {
            // With chapters a, b and c listed and only a completed, next is b, and a request for c
            // is refused. Reordering the data therefore changes which chapter comes next.
            var next = data.Config.Chapters.FirstOrDefault(c => !completed.ContainsKey(c.Id));
            if (next.Id != request.Id) throw new Refusal("This is not the chapter that the player is in.");
            completed[request.Id] = chapter = new ChapterPayload { Id = request.Id, CompletedAt = call.Now };
            reward = rewards.Grant(call, next.Reward);
            mail.SendLettersOf(call, request.Id);
        }
        return new ChapterCompleteResponse { Chapter = chapter, Reward = reward, Items = items.TellChanges(call), Wallet = wallet.Balances(call) };
    }
}

internal sealed class ChapterState : IPlayerState
{
    public static string Name => "chapters";

    public Dictionary<string, ChapterPayload> Completed { get; set; } = [];
}

[GameData("chapters")]
internal sealed class ChapterData : IGameData
{
    public ChapterConfig Config { get; set; } = new();

    public void Check(DataCheck check)
    {
        check.That(Config.Chapters.Length > 0, "config.chapters", "there is no chapter.");
        foreach (var chapter in Config.Chapters)
        {
            check.That(chapter is { Id.Length: > 0, LevelId.Length: > 0, Title: not null, Description: not null },
                $"config.chapters.{chapter.Id}", "a chapter needs id, level_id, title and description.");
            check.Reward($"config.chapters.{chapter.Id}.reward", chapter.Reward);
        }
    }
}

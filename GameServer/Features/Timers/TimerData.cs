/*
 * Holds the settings by which TimerFeature skips and completes timers, and checks that they fit
 * together.
 */
using GameServer.Core;
using GameServer.Features.Economy;
using Tarnwick.Server.Timers.Payloads;

namespace GameServer.Features.Timers;

[GameData("timers")]
internal sealed class TimerData : IGameData
{
    public TimerSystemConfig Config { get; set; } = new();

    public void Check(DataCheck check)
    {
        // Complete is free up to auto_complete, and Skip is refused above skip_ad_available_max,
        // so this order leaves a span of remaining time where a timer costs something and can
        // still be skipped.
        check.That(0 < Config.SkipAdAvailableMin && Config.SkipAdAvailableMin < Config.AutoComplete && Config.AutoComplete < Config.SkipAdAvailableMax,
            "config.auto_complete", "skip_ad_available_min < auto_complete < skip_ad_available_max does not hold.");
        check.That(Config.SkipSeconds > 0, "config.skip_seconds", "it must be above 0.");
        check.Known("config.complete_cost", "currency", Config.CompleteCost.Keys, check.Data<EconomyData>().Server.Currencies);
    }
}

using System;
using Corvane.Tickwell.Timers;
using Tarnwick.Economy.Items.Core;

namespace Tarnwick.Levels;

// TODO: Heists, raids and riots have no state or rules of their own yet.
public abstract class CityLevelEntity(LoadCityLevelRequest request, Timer? timer) : LevelEntity(request, request.NpcStatScale), ICityLevelEntity
{
    private readonly LoadCityLevelRequest _request = request with { OnLoadHidden = null, OnLoaded = null };

    public int Duration => _request.Duration;
    public int AlarmDuration => _request.AlarmDuration;
    public Timer? Timer => timer;
    public bool Finished { get; internal set; }
    public bool Busted { get; internal set; }
    public bool MaxWeightReached { get; internal set; }
    public int ConfirmedItemWeight { get; private set; }

    public void ConfirmCollectedItem(IItemEntity item, int amount) => ConfirmedItemWeight += amount * item.Weight;

    public override ILoadLevelRequest ToLoadRequest(Action onLoaded) => _request with { OnLoaded = onLoaded };
}

public sealed class HeistLevelEntity(LoadHeistLevelRequest request, Timer? timer) : CityLevelEntity(request, timer);

public sealed class RaidLevelEntity(LoadRaidLevelRequest request, Timer? timer) : CityLevelEntity(request, timer);

public sealed class RiotLevelEntity(LoadRiotLevelRequest request, Timer? timer) : CityLevelEntity(request, timer);

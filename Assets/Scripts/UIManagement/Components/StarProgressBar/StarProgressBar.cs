using System;
using System.Collections.Generic;
using Engine;

namespace Tarnwick.UIManagement.Components.StarProgressBar;

/// <summary>Shows an upgrade level as a row of stars that fill shard by shard.</summary>
public sealed class StarProgressBar : CanvasComponent
{
    private FillableStar? _activeStar;

    [Authored(Required = true)] private List<FillableStar> stars = [];

    public int StarCount => stars.Count;

    public void SetProgress(int shardCount) => Show(shardCount, animate: true);

    public void SetProgressInstant(int shardCount) => Show(shardCount, animate: false);

    public void EnableNextProgressBlink(bool enable) => _activeStar?.EnableBlink(enable);

    private void Show(int shardCount, bool animate)
    {
        var (full, rest) = Math.DivRem(shardCount, stars[0].MaxShardCount);
        for (var i = 0; i < stars.Count; i++)
        {
            // The active star is emptied too, because it may still be full from a higher value.
            if (i < full) stars[i].SetFullShard(celebrate: animate);
            else stars[i].SetEmptyShard();
        }
        _activeStar = full < stars.Count ? stars[full] : null;
        if (animate) _activeStar?.SetShardValue(rest);
        else _activeStar?.SetShardValueInstant(rest);
    }
}

using System;
using System.Threading;
using System.Threading.Tasks;
using Engine;
using Tarnwick.Audio.Definitions;
using Tarnwick.Core;
using Tarnwick.Gacha;

namespace Tarnwick.UIManagement.Screens.Gacha;

#pragma warning disable CS0067 // Nothing raises the events yet.

// TODO: The screen has no scene and can't roll yet.
public sealed class GachaScreen : UIScreen
{
    public event Action<Sounds.Gacha>? AudioResponseGacha;

    public Task<Reward> Roll(GachaModuleRollRequest request, CancellationToken canceller) => throw new NotSupportedException("The gacha can't roll yet");
}

// TODO: The panel of one gacha is missing.
public sealed class GachaScreenCatalogueUI : CanvasComponent
{
    public GachaEntity? GachaEntity { get; set; }
}

using System;
using Engine;

namespace Tarnwick.UIManagement.Screens.Raids;

#pragma warning disable CS0067 // Nothing raises the events yet.

// TODO: The panel shows no raid yet.
public sealed class RaidPanel : CanvasComponent
{
    public event Action<RaidPanel>? OnClickedStart;
    public event Action<RaidPanel>? OnClickedRush;
}

// TODO: The raid screen and its list of panels are missing.
public sealed class RaidScreenPanelHandler
{
    public event Action<RaidPanel>? OnSelected;
}

using System;
using Engine;

namespace Tarnwick.Businesses.UI;

#pragma warning disable CS0067 // Nothing raises the events yet.

// TODO: The panel shows nothing and can't empty a safe yet.
public sealed class BusinessSafeUI : Component
{
    public event Action? OnCollect;
    public event Action? OnCollectEmpty;
}

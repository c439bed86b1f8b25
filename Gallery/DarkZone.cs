/*
 * Builds the town at quality level 2, watches one place in it and lays the dark zone's template
 * over it.
 */
using System.Numerics;
using Engine;

namespace Gallery;

public sealed class DarkZone : Entry
{
    public override string About => "the market in a dark zone, which lights only the middle of the view";

    public override void Show()
    {
        Quality.Level = 2;
        Town.Build();
        Town.Watch(new Vector2(34, 14), 40);
        Copies.Instantiate(Content.Get<SceneObject>("Templates/Weather/DarkZone"));
    }
}

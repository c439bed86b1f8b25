/*
 * Builds a district out of boxes and measures its navigation mesh, then single paths on it, then
 * frames with 40 agents. Each stage uses the mesh of the last build, so building comes first.
 */
using System.Numerics;
using Engine;

namespace Bench;

/// <summary>A district of 120 by 120 metres with houses, slopes and litter.</summary>
internal static class NavigationBench
{
    public static void Run()
    {
        App.Begin();
        // The ground is 1 m thick and centred at -0.5, which puts its surface at height 0.
        Box(new Vector3(0, -0.5f, 0), new Vector3(120, 1, 120));
        // Six by six houses, 12 m wide and 20 m apart, leave streets of 8 m between them.
        for (var i = 0; i < 36; i++) Box(new Vector3(i % 6 * 20 - 50, 4, i / 6 * 20 - 50), new Vector3(12, 8, 12));
        // Fixed factors spread the litter the same way on every run, from -59 to 58 on both axes:
        // number 1 lies at -22, -6.
        for (var i = 0; i < 460; i++) Box(new Vector3(i * 37 % 118 - 59, 0.4f, i * 53 % 118 - 59), new Vector3(0.8f), i * 17);
        var mesh = new SceneObject("Mesh").Add<NavigationMesh>();
        FrameLoop.Step(0.01f);
        Benches.Time("building the mesh of a district of 120 x 120 m", 500, () =>
        {
            // The same mesh twice in a row would come from the cache.
            mesh.AgentRadius += 0.0001f;
            mesh.Build();
        }, 9);

        var path = new NavigationPath();
        // Both ends lie in streets, and the straight line between them is about 59 m.
        Navigation.Sample(new Vector3(-21, 0, -21), 3, out var from);
        Navigation.Sample(new Vector3(21, 0, 21), 3, out var to);
        Benches.Time("a path of 60 m", 0.2, () => Navigation.CalculatePath(from, to, path), 3000);
        Benches.Bytes("garbage of a path", 0, () => Navigation.CalculatePath(from, to, path));

        for (var i = 0; i < 40; i++) Send(i, path);
        var turn = 0;
        Benches.Time("a frame with 40 agents on their way", 0.5, () =>
        {
            if (turn++ % 300 == 0) to = -to;
            FrameLoop.Step(1 / 60f);
        }, 300);
        App.End();
    }

    private static void Send(int number, NavigationPath path)
    {
        var item = new SceneObject("Agent");
        // Eight to a row, with the rows on the middle lines of the streets: number 9 starts near
        // -36, -20.
        Navigation.Sample(new Vector3(number % 8 * 14 - 50, 0, number / 8 * 20 - 40), 5, out var start);
        item.Transform.Position = start;
        var agent = item.Add<NavigationAgent>();
        // The target is the start mirrored through the centre of the district. An agent for which
        // no path is found is given none.
        Navigation.Sample(-start, 5, out var target);
        if (agent.CalculatePath(target, path)) agent.SetPath(path);
    }

    private static void Box(Vector3 center, Vector3 size, float heading = 0)
    {
        var box = new SceneObject("Box");
        box.Transform.Position = center;
        box.Transform.Euler = new Vector3(0, heading, 0);
        box.Add<BoxCollider>().Size = size;
    }
}

using System.Collections.Generic;
using System.Numerics;
using System.Threading.Tasks;

namespace Engine;

/// <summary>
/// Lets agents walk on the ground of the component's scene. The mesh is built once, from the colliders that stand still
/// when the scene starts; call <see cref="Rebuild"/> after the scenery has changed.
/// </summary>
[Order(-1000)]
public sealed class NavigationMesh : Component
{
    private int _builds;
    private Task<(WalkGrid Grid, Rooms Rooms)>? _first;
    private WalkGrid? _grid;
    private PathFinder? _finder;

    /// <summary>The layers on which agents can stand.</summary>
    [Authored]
    public LayerMask Ground { get; set; } = LayerMask.All;

    /// <summary>The layers that block agents, in addition to the ground itself.</summary>
    [Authored]
    public LayerMask Obstacles { get; set; } = LayerMask.All;

    [Authored]
    public float AgentRadius { get; set; } = 0.3f;

    [Authored]
    public float AgentHeight { get; set; } = 1.7f;

    /// <summary>Agents walk over edges up to this height.</summary>
    [Authored]
    public float StepHeight { get; set; } = 0.3f;

    /// <summary>Builds the mesh at once, which can take longer than a frame.</summary>
    public void Build()
    {
        _builds++;
        Use(RecentGrids.Get(StandingScenery.Of(this)));
    }

    /// <summary>Builds the mesh on another core. Until it is done, agents walk on the old one.</summary>
    [Callable]
    public void Rebuild() => RebuildAsync().Forget();

    /// <summary>The ground that agents can walk on, to look at it.</summary>
    public Mesh Show(Color color)
    {
        var (vertices, triangles) = (new List<Vector3>(), new List<int>());
        for (var place = 0; place < Grid?.Count; place++)
        {
            var (x, z) = Grid.ColumnOf(place);
            var low = Grid.Origin + new Vector2(x, z) * WalkGrid.Cell;
            var first = vertices.Count;
            foreach (var (right, forward) in ((int, int)[])[(0, 0), (0, 1), (1, 1), (1, 0)])
                vertices.Add(Grid.Ground(place, low + new Vector2(right, forward) * (WalkGrid.Cell * 0.9f)) + new Vector3(0, 0.03f, 0));
            triangles.AddRange([first, first + 1, first + 2, first, first + 2, first + 3]);
        }
        var colors = new Color[vertices.Count];
        System.Array.Fill(colors, color);
        var mesh = new Mesh { Vertices = [.. vertices], Triangles = [.. triangles], Colors = colors };
        mesh.RecalculateNormals();
        mesh.RecalculateBounds();
        return mesh;
    }

    internal WalkGrid? Grid
    {
        get
        {
            FinishFirst();
            return _grid;
        }
    }

    internal PathFinder? Finder
    {
        get
        {
            FinishFirst();
            return _finder;
        }
    }

    protected internal override void Enabling() => Navigation.Add(this);

    /// <summary>The rest of the scene starts meanwhile. Whoever needs the mesh earlier waits for it.</summary>
    protected internal override void Starting()
    {
        _builds++;
        var scenery = StandingScenery.Of(this);
        _first = Task.Run(() => RecentGrids.Get(scenery));
    }

    protected internal override void Disabling() => Navigation.Remove(this);

    private void FinishFirst()
    {
        if (_first is not { } first) return;
        _first = null;
        Use(first.GetAwaiter().GetResult());
    }

    private async Task RebuildAsync()
    {
        var build = ++_builds;
        var scenery = StandingScenery.Of(this);
        var built = await BackgroundWork.Track(Task.Run(() => RecentGrids.Get(scenery)));
        if (build == _builds && this.IsAlive()) Use(built);
    }

    private void Use((WalkGrid Grid, Rooms Rooms) built)
    {
        _first = null;
        (_grid, _finder) = (built.Grid, new PathFinder(built.Grid, built.Rooms));
        if (_grid.Count == 0) Log.Warning("there is no ground for the navigation mesh", this);
        Navigation.NoteChange();
    }
}

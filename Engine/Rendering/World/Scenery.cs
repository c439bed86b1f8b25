using System.Collections.Generic;

namespace Engine;

/// <summary>How the scenery keeps one renderer.</summary>
internal struct SceneryPlace
{
    /// <summary>Position in the list of all, or -1.</summary>
    public int Index;

    /// <summary>Its number among the merged ones, or -1.</summary>
    public int Still;

    public bool Filed;
    public int TransformVersion;
    public int MeshVersion;
    public int MovedAt;
    public List<MovingPart>? Parts;
}

/// <summary>
/// All mesh renderers that are switched on. One that stands still is merged with its neighbours; as soon as it
/// moves or gets values of its own it is drawn by itself, until it has rested for a while.
/// </summary>
internal static class Scenery
{
    private const int FramesUntilStill = 90;

    private static readonly List<MeshRenderer> All = [];
    private static StillMeshes? _still;
    private static MovingMeshes? _moving;
    private static int _meshChanges;

    public static StillMeshes Still => _still ??= new StillMeshes();

    public static MovingMeshes Moving => _moving ??= new MovingMeshes();

    /// <summary>The layer whose things show through whatever hides them; they are never merged.</summary>
    public static bool CanMerge(MeshRenderer renderer, int slot) =>
        renderer.MaterialOf(slot).IsPlain && renderer.ValuesOf(slot) is null && renderer.Object.Layer != Silhouettes.Layer;

    public static void Add(MeshRenderer renderer)
    {
        renderer.Place = new SceneryPlace { Index = All.Count, Still = -1, MovedAt = -FramesUntilStill };
        All.Add(renderer);
    }

    public static void Remove(MeshRenderer renderer)
    {
        Unfile(renderer);
        var (index, last) = (renderer.Place.Index, All[^1]);
        All[index] = last;
        last.Place.Index = index;
        All.RemoveAt(All.Count - 1);
        renderer.Place.Index = -1;
    }

    public static bool HasAny(LayerMask layers)
    {
        foreach (var renderer in All)
            if (layers.Has(renderer.Object.Layer)) return true;
        return false;
    }

    /// <summary>Its looks have changed; the next frame finds a new place for it.</summary>
    public static void Refile(MeshRenderer renderer)
    {
        if (renderer.ActiveAndEnabled && renderer.Place.Filed) Unfile(renderer);
    }

    /// <summary>Once in each frame, before anything is drawn.</summary>
    public static void Update()
    {
        var meshesChanged = _meshChanges != Mesh.Changes;
        _meshChanges = Mesh.Changes;
        Still.Tidy();
        foreach (var renderer in All)
        {
            ref var place = ref renderer.Place;
            var version = renderer.Transform.Version;
            if (place.Filed && version != place.TransformVersion)
            {
                place.MovedAt = Time.Frame;
                place.TransformVersion = version;
                if (place.Still >= 0) Unfile(renderer);
                else if (place.Parts is { } parts)
                    foreach (var part in parts) part.Update();
            }
            else if (place.Filed && place.Parts is not null && place.MovedAt == Time.Frame - FramesUntilStill) Unfile(renderer);
            if (place.Still >= 0 && renderer.Object.Layer == Silhouettes.Layer) Unfile(renderer);
            if (meshesChanged && place.Filed && renderer.Mesh!.Version != place.MeshVersion) Unfile(renderer);
            if (!place.Filed && renderer.Mesh is not null) File(renderer);
        }
    }

    public static void Clear()
    {
        _still?.Dispose();
        _moving?.Dispose();
        _still = null;
        _moving = null;
        foreach (var renderer in All) renderer.Place = new SceneryPlace { Index = renderer.Place.Index, Still = -1 };
    }

    private static void File(MeshRenderer renderer)
    {
        ref var place = ref renderer.Place;
        place.Filed = true;
        place.TransformVersion = renderer.Transform.Version;
        place.MeshVersion = renderer.Mesh!.Version;
        var rests = Time.Frame - place.MovedAt >= FramesUntilStill;
        var merges = false;
        for (var slot = 0; slot < renderer.SlotCount; slot++)
        {
            if (renderer.Mesh.Data.Triangles[slot].Length == 0) continue;
            if (rests && CanMerge(renderer, slot))
            {
                merges = true;
                continue;
            }
            var part = new MovingPart(renderer, slot);
            (place.Parts ??= []).Add(part);
            Moving.Add(part);
        }
        if (merges) place.Still = Still.Add(renderer);
    }

    private static void Unfile(MeshRenderer renderer)
    {
        ref var place = ref renderer.Place;
        if (place.Still >= 0) Still.Remove(place.Still);
        if (place.Parts is not null)
            foreach (var part in place.Parts) Moving.Remove(part);
        place.Still = -1;
        place.Parts = null;
        place.Filed = false;
    }
}

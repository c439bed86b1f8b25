using System.Collections.Generic;
using System.Threading;
using System.Threading.Tasks;

namespace Engine;

public static partial class Scenes
{
    private static readonly List<(Scene Scene, TaskCompletionSource Gone)> Leaving = [];

    /// <summary>
    /// Loads a scene beside the others. All its start hooks have run when the task ends. A cancelled load leaves
    /// nothing behind. A scene that doesn't exist or can't be read is an error; smaller mistakes in it are logged.
    /// </summary>
    public static async Task<Scene> Load(AssetReference scene, CancellationToken token = default)
    {
        token.ThrowIfCancellationRequested();
        await Content.Prefetch(scene, token);
        var entry = Content.Index.Find(scene.Id ?? "");
        if (entry is not { IsScene: true }) throw new ContentException($"there is no scene \"{scene}\"{Content.Hint(scene.Id ?? "")}");
        return await Enter(Build(entry), token);
    }

    /// <summary>
    /// Takes a scene away at the end of the frame, so an object may unload its own scene. The task ends when it is gone.
    /// </summary>
    public static Task Unload(Scene scene)
    {
        if (!scene.Live) return Task.CompletedTask;
        foreach (var (leaving, gone) in Leaving)
            if (leaving == scene) return gone.Task;
        var source = new TaskCompletionSource(TaskCreationOptions.RunContinuationsAsynchronously);
        Leaving.Add((scene, source));
        return source.Task;
    }

    /// <summary>The objects of a scene with their fields, before any hook.</summary>
    internal static Scene Build(ContentEntry entry)
    {
        var scene = new Scene(entry.Name, entry.Element!.Attribute("parent")?.Value);
        new TreeBuilder().Build(entry, scene);
        return scene;
    }

    internal static void LeaveQueued()
    {
        for (var i = 0; i < Leaving.Count; i++)
        {
            Leave(Leaving[i].Scene);
            Leaving[i].Gone.SetResult();
        }
        Leaving.Clear();
    }
}

using System.Threading;
using System.Threading.Tasks;

namespace Engine;

public static partial class Scenes
{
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
        return await Enter(Read(entry), token);
    }

    /// <summary>The objects of a scene with their fields, before any hook.</summary>
    internal static Scene Read(ContentEntry entry)
    {
        var scene = new Scene(entry.Name, entry.Element!.Attribute("parent")?.Value);
        new TreeBuilder().Build(entry, scene);
        return scene;
    }
}

/*
 * Turns a request into an NPC in the scene. The repository supplies the entity, a child container
 * made for this one NPC binds it, and the prefab is instantiated through that container so that
 * its parts share the entity.
 */
using System;
using System.Numerics;
using Engine;
using Tarnwick.AssetManagement;

namespace Tarnwick.Npcs;

/// <summary>The spawner applies the state, once the pawn has spawned.</summary>
public readonly record struct CreateNpcRequest(
    NpcRecord Record, NpcStateType State, NpcStatScale StatsStatScale, Transform Parent, Vector3 Position, Quaternion Rotation);

public sealed class NpcFactory(Container container, AssetManager assetManager, NpcRepository repository)
{
    /// <summary>The NPC creates its pawn when it starts.</summary>
    public Npc Create(CreateNpcRequest request)
    {
        // A new GUID in each call makes the repository create an entity with this request's scale
        // instead of returning one that it keeps.
        var id = new NpcId(request.Record.Id, Guid.NewGuid().ToString());
        var entity = repository.Get(id, request.StatsStatScale) ?? throw new ArgumentException($"There is no NPC {id.RecordId}", nameof(request));
        var own = container.Child(id);
        own.Bind<NpcEntity>().Given(entity);
        var npc = own.Instantiate(assetManager.References.Npc, request.Parent);
        // A record id "npc_gang_thug" gives a name such as "NPC_thug_3fa85f": the part after the
        // last underscore, then six characters of the GUID.
        npc.Name = $"NPC_{id.RecordId.Split('_')[^1]}_{id.InstanceId![..6]}";
        npc.Transform.SetPose(request.Position, request.Rotation);
        return npc;
    }
}

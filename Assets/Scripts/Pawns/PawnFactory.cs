/*
 * Puts a pawn into the scene: it gets the entity from PawnRepository, copies the template, places
 * the copy, and asks for the skin last.
 */
using System;
using Engine;
using Tarnwick.AssetManagement;

namespace Tarnwick.Pawns;

public sealed class PawnFactory(Container container, PawnRepository pawnRepository, AssetManager assetManager)
{
    /// <summary>The skin may arrive after the pawn is there.</summary>
    public Pawn Create(CreatePawnRequest request)
    {
        // An unknown record ends the call here, before anything is bound or instantiated.
        var entity = pawnRepository.Get(request.Id) ?? throw new ArgumentException($"There is no pawn {request.Id.Value}", nameof(request));
        var skin = assetManager.Assets[request.SkinAssetKey];
        var (position, rotation) = (request.SpawnPoint.Position, request.SpawnPoint.Rotation);

        // The entity is bound in a child container, so that the parts of this pawn get this entity
        // and no other pawn's.
        var own = container.Child(request.Id);
        own.Bind<PawnEntity>().Given(entity);
        var pawn = Copies.Instantiate(request.Template, request.Parent, copy =>
        {
            // Before it wakes: an agent looks for the ground where it first stands.
            copy.Transform.SetPose(position, rotation);
            own.Inject(copy);
        });
        pawn.Name = request.Template.Name;
        (pawn.SpawnPosition, pawn.SpawnRotation) = (position, rotation);
        // This reads the spawn position and rotation, so it must follow their assignment. Unlike
        // SetPose above, it also sets the body and the look direction.
        pawn.TeleportToSpawn();

        assetManager.Request<SceneObject>(skin, template =>
        {
            // The callback may run long after Create has returned, so the pawn is checked again.
            if (pawn.IsAlive()) pawn.SkinHandler.Change(template);
        });
        return pawn;
    }
}

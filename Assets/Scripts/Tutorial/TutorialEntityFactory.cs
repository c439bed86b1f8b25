/*
 * Builds a tutorial's entity by joining the progress saved on the server with the record in the
 * asset database, both found by the same id.
 */
using Corvane.Utility;
using Tarnwick.AssetManagement;
using Tarnwick.Core;
using Tarnwick.Server.Backend;
using Tarnwick.Server.Tutorials;

namespace Tarnwick.Tutorial;

public sealed class TutorialEntityFactory(AssetManager assetManager, ILogger logger, TutorialsSystem system)
{
    /// <summary>Logs an error and returns null if the server or the content lacks the tutorial.</summary>
    public TutorialSequenceEntity? Create(string id)
    {
        if (system.GetTutorial(id) is not { } saved)
        {
            logger.Error($"Tutorial {id} was not found in server codex. It belongs in tutorials.json.");
            return null;
        }
        if (!assetManager.Database.TryGet<TutorialSequenceRecord>(id, out var record))
        {
            logger.Error($"Tutorial Sequence record {id} was not found in asset database.");
            return null;
        }
        var entity = new TutorialSequenceEntity(record);
        entity.SetCurrentStep(saved.CurrentStep);
        // This decides how TutorialRepository.BeginTutorial acts later: an accepted entity is sent
        // back to step 0, another is first accepted on the server.
        if (saved.State == TutorialPayload.Accepted) entity.Accept();
        // A CompletedAt of 0 means not completed; other values are Unix times.
        if (saved.CompletedAt != 0) entity.Complete(saved.CompletedAt.FromUnixTimestamp());
        return entity;
    }
}

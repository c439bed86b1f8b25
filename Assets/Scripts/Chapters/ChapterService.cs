using System.Threading;
using System.Threading.Tasks;
using Tarnwick.Core;

namespace Tarnwick.Chapters;

/// <summary>Tells which chapter the player is in, and completes it.</summary>
public sealed class ChapterService(ChapterRepository repository)
{
    public ChapterEntity? GetActive() => repository.GetActive();

    public bool Completed(ChapterEntity entity) => repository.Completed(entity);

    public Task<Reward> CompleteAsync(ChapterEntity entity, CancellationToken canceller) => repository.CompleteAsync(entity, canceller);
}

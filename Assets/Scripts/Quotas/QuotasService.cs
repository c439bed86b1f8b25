/*
 * Passes a refresh on to the repository and returns its task.
 */
using System.Threading.Tasks;

namespace Tarnwick.Quotas;

public sealed class QuotasService(QuotasRepository repository)
{
    public Task RefreshAsync() => repository.RefreshAsync();
}

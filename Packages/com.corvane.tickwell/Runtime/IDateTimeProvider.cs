using System;
using System.Threading.Tasks;

namespace Corvane.Tickwell;

public interface IDateTimeProvider
{
    DateTime Now { get; }

    /// <summary>Completes when the time has been synchronised.</summary>
    Task Sync();
}

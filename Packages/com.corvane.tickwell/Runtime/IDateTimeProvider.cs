using System;
using System.Threading.Tasks;

namespace Corvane.Tickwell;

public interface IDateTimeProvider
{
    DateTime Now { get; }

    /// <summary>Completes when the provider knows the time anew.</summary>
    Task Sync();
}

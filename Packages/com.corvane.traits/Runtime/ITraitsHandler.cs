using System;

namespace Corvane.Traits;

public interface ITraitsHandler : IIdentifier
{
    event Action OnInitialized;
    event Action OnStatsInitialized;
}

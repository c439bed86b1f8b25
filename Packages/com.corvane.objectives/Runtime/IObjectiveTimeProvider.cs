/*
 * Supplies the time that ObjectiveService stamps on completions and claims.
 */
using System;

namespace Corvane.Objectives;

public interface IObjectiveTimeProvider
{
    DateTime Now { get; }
}

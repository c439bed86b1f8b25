/*
 * Lets code check how a call ended without knowing its payload type.
 */
using System;

namespace Corvane.Nimbrel.Utility.Responses;

public interface IResponse
{
    Exception? Exception { get; }

    bool Failed { get; }
}

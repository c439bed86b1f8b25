/*
 * Checks that a bad format string and a throwing event handler both end as logged errors, and that
 * neither throws at the caller.
 */
using System;
using System.Linq;
using PlexoraSpace;
using Tarnwick.Core;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.Tests.Core;

public sealed class LoggingTests : GameTest
{
    [Fact]
    public void AnErrorIsKeptEvenIfItsFormatDoesNotFit()
    {
        var logger = new PlexoraLogger();
        logger.ErrorFormat("{0} failed", "login");
        // The braces of the JSON text are no valid placeholders, so the text is kept as it is and
        // the arguments are appended.
        logger.ErrorFormat("{\"code\":{1}}", 7, "eight");
        Assert.Equal(["login failed", "{\"code\":{1}} 7, eight"], TakeErrors().Select(line => line.Message));
        Assert.Contains(PlexoraDebug.Pending, report => report.Exception == "login failed");
    }

    [Fact]
    public void AFaultyHandlerDoesNotReachWhoRaisedTheEvent()
    {
        Action faulty = () => throw new InvalidOperationException("faulty");
        faulty.TryInvoke();
        Assert.EndsWith("faulty", Assert.Single(TakeErrors()).Message);
    }
}

/*
 * Shows its template through Page just as authored, with nothing filled in.
 */
namespace Gallery;

public sealed class RestartCountdown() : Page("UI/Notices/RestartCountdown")
{
    public override string About => "the countdown to a restart of the server";
}

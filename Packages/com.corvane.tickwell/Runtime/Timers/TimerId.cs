/*
 * Wraps a timer's id, compared by value and usable as a string.
 */
namespace Corvane.Tickwell.Timers;

public record TimerId(string Value)
{
    public static implicit operator string(TimerId id) => id.Value;
}

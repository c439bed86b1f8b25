/*
 * Gives records and entities the string by which look-ups find them.
 */
namespace Corvane.Traits;

public interface IIdentifier
{
    string Id { get; }
}

/*
 * Names a snapshot's author; two are equal when their names match.
 */
namespace Corvane.Quillbox.Snapshoter;

public record struct Author
{
    public string? Name { get; set; }
}

/*
 * Decides whether StatEntity.Value adds a modifier or scales by it.
 */
namespace Corvane.Traits.Modifiers;

public enum ModifierType
{
    Constant = 0,
    Percentage = 1,
}

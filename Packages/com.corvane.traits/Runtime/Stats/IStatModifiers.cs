/*
 * Adds modifiers to stats under a source's key, by which RemoveAll takes them back.
 */
using Corvane.Traits.Modifiers;

namespace Corvane.Traits.Stats;

public interface IStatModifiers
{
    void Add(string key, StatModifier modifier);
    void Remove(string key, StatModifier modifier);
    void RemoveAll(string key);
    void ClearAll();
}

using System.Collections.Generic;
using Corvane.Traits.Attributes;
using Corvane.Traits.Stats;
using Corvane.Traits.StatusEffects;
using Engine;

namespace Corvane.Traits;

/// <summary>What a kind of entity has. The lists' order is that of creation, evaluation and enumeration.</summary>
public class TraitRecord : Asset, IIdentifier
{
    public string Id => Name;
    [Authored] public List<StatRecord> Stats { get; internal set; } = [];
    [Authored] public List<AttributeRecord> Attributes { get; internal set; } = [];
    [Authored] public List<StatusEffectRecord> StatusEffects { get; internal set; } = [];
}

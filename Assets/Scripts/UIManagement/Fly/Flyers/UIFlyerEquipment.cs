/*
 * Shows a gear icon together with the effect of its rarity. Show loads the sprite and assigns
 * Rarity, whose setter switches the effects.
 */
using Engine;
using Tarnwick.Economy.Misc;
using Tarnwick.UIManagement.Components;

namespace Tarnwick.UIManagement.Fly;

/// <summary>A flying piece of gear with the effect of its rarity.</summary>
public sealed class UIFlyerEquipment : UIFlyer
{
    [Authored] private ParticleRarity[] particleRarities = [];

    [Authored(Required = true)] public LoadableImage Image { get; private set; } = null!;

    public Rarity? Rarity
    {
        get;
        set
        {
            field = value;
            // Every entry is set, so the effect of an earlier rarity goes off on reuse. A null
            // rarity matches no entry and turns all of them off.
            foreach (var entry in particleRarities) entry.Particle.SetActive(entry.Rarity == value);
        }
    }

    internal UIFlyerEquipment Show(UIFlyerEquipmentDto description)
    {
        Image.SetSprite(description.Sprite);
        Rarity = description.Rarity;
        return this;
    }

    [Authored]
    public struct ParticleRarity
    {
        public Rarity Rarity { get; set; }

        public SceneObject Particle { get; set; }
    }
}

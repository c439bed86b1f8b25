using Engine;
using Tarnwick.Economy.Items.Core;
using Tarnwick.Economy.Misc;

namespace Tarnwick.UIManagement.Fly;

/// <summary>Describes what the flyers of a request look like.</summary>
public interface IUIFlyerDto;

public readonly record struct UIFlyerSpriteDto(AssetReference Sprite) : IUIFlyerDto;

/// <summary>An icon with the glow of its rarity.</summary>
public readonly record struct UIFlyerEquipmentDto(AssetReference Sprite, Rarity? Rarity) : IUIFlyerDto;

public readonly record struct UIFlyerParticleDto(UIFlyerParticle Template) : IUIFlyerDto;

/// <summary>A whole item cell.</summary>
public readonly record struct UIFlyerItemElementDto(IItemEntity ItemEntity) : IUIFlyerDto;

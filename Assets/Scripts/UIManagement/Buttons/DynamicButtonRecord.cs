/*
 * Maps a button type to its sprites and colours, from a list filled in as an asset. Each getter
 * looks up the whole entry through Find and picks one value from it.
 */
using System;
using Engine;

namespace Tarnwick.UIManagement.Buttons;

/// <summary>The look of each type of button. A type without an entry has no sprites and transparent colours.</summary>
public sealed class DynamicButtonRecord : Asset
{
    [Authored] private TypeSetting[] settings = [];

    public Sprite? GetSprite(ButtonType type) => Find(type).Sprite;

    public Sprite? GetActivatedSprite(ButtonType type) => Find(type).ActivatedSprite;

    public Sprite? GetRequirementBackgroundSprite(ButtonType type) => Find(type).RequirementBackgroundSprite;

    public Sprite? GetTitleBackgroundSprite(ButtonType type) => Find(type).TitleBackgroundSprite;

    public Color GetGlowColor(ButtonType type) => Find(type).GlowColor;

    public Color GetShadowColor(ButtonType type) => Find(type).ShadowColor;

    /// <summary>
    /// The search runs from the front, so the first of two entries for a type counts. Without a
    /// match it gives the struct's default instead of null, so the getters need no check.
    /// </summary>
    private TypeSetting Find(ButtonType type) => Array.Find(settings, setting => setting.Type == type);

    [Authored]
    public struct TypeSetting
    {
        public ButtonType Type;
        public Sprite? Sprite;
        public Sprite? ActivatedSprite;
        public Sprite? RequirementBackgroundSprite;
        public Sprite? TitleBackgroundSprite;
        public Color GlowColor;
        public Color ShadowColor;
    }
}

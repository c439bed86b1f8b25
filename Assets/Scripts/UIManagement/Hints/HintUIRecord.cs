/*
 * Maps a hint type to the sprites, text style and colour that HintUI applies in UpdateUI,
 * searching the authored entries on each call.
 */
using System;
using Engine;

namespace Tarnwick.UIManagement.Hints;

/// <summary>The skins of the hint. A type without an entry gets empty values.</summary>
public sealed class HintUIRecord : Asset
{
    [Authored] private TypeSetting[] settings = [];

    public Sprite? GetSprite(HintType type) => Find(type).Sprite;

    public Sprite? GetTriangleSprite(HintType type) => Find(type).TriangleSprite;

    public TextStyle? GetTitleMaterial(HintType type) => Find(type).TitleMaterial;

    public Color GetTitleColor(HintType type) => Find(type).TitleColor;

    /// <summary>
    /// The first match wins if a type is listed twice. TypeSetting is a struct, so a miss yields
    /// its default and the getters need no null check.
    /// </summary>
    private TypeSetting Find(HintType type) => Array.Find(settings, setting => setting.Type == type);

    [Authored]
    public struct TypeSetting
    {
        public HintType Type;
        public Sprite? Sprite;
        public Sprite? TriangleSprite;
        public TextStyle? TitleMaterial;
        public Color TitleColor;
    }
}

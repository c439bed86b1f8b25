/*
 * Holds shader property names, which must match the shader's own declarations exactly, including
 * the leading underscore and the capitals.
 */
namespace Tarnwick.Utility.Constants;

/// <summary>Values that code gives to materials.</summary>
public static class ShaderConstants
{
    public const string Color = "_Color";
    public const string MainTexture = "_MainTex";
    public const string BaseColorAFillTintColor = "_BaseColor_A_Fill_Tint_Color";
    public const string EffectFlash = "_Effect_Flash";
    public const string EffectFlashColor = "_Effect_Flash_Color";
}

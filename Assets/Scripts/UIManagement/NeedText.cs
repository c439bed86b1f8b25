using Corvane.Utility;
using Tarnwick.Utility.Constants;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.UIManagement;

/// <summary>Writes what the player has and what is needed, as in "12/20". What he has is green when it is enough and red when it isn't.</summary>
public static class NeedText
{
    public static string Write(long owned, long needed, string lackingColor = ColorConstants.BUTTON_RED) =>
        $"{Owned(owned, needed, lackingColor)}/{needed.ToSuffixed()}";

    /// <summary>Only the first half, where the second is written in another way.</summary>
    public static string Owned(long owned, long needed, string lackingColor = ColorConstants.BUTTON_RED) =>
        owned.ToSuffixed().ApplyValidationColor(owned >= needed, ColorConstants.BUTTON_GREEN, lackingColor);
}

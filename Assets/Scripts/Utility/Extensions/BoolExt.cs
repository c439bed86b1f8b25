/*
 * Turns a flag into 1 or 0, which IntExt.ToBool reads back.
 */
namespace Tarnwick.Utility.Extensions;

public static class BoolExt
{
    public static int ToInt(this bool value) => value ? 1 : 0;
}

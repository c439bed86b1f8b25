namespace Tarnwick.Utility.Extensions;

public static class IntExt
{
    public static bool ToBool(this int value) => value == 1;

    /// <summary>The nearest number that fits: amounts of the server are longer than those that are shown.</summary>
    public static int ToInt(this long value) => (int)System.Math.Clamp(value, int.MinValue, int.MaxValue);

    /// <summary>How many flying pictures stand for an amount.</summary>
    public static int ToParticleAmount(this int amount) => amount switch
    {
        < 5 => amount,
        < 25 => 5,
        < 100 => 7,
        _ => 10,
    };
}

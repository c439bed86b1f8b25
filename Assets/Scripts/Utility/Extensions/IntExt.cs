namespace Tarnwick.Utility.Extensions;

public static class IntExt
{
    public static bool ToBool(this int value) => value == 1;

    /// <summary>How many flying pictures stand for an amount.</summary>
    public static int ToParticleAmount(this int amount) => amount switch
    {
        < 5 => amount,
        < 25 => 5,
        < 100 => 7,
        _ => 10,
    };
}

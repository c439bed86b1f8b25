/*
 * Turns each vibration type into fixed durations and amplitudes and sends them to the phone's
 * vibrator. Play picks the numbers, then Pulse plays a single buzz and Pattern a sequence of them.
 * Both drop the amplitudes below API level 26, so there the lengths alone tell the types apart.
 * The vibrator is looked up on each call, and a phone without one gets a logged warning instead of
 * a vibration.
 */
using Engine;
using Packages.Vibration;

namespace VibrationManagement;

/// <summary>Plays each kind of vibration as a pulse or a pattern on a phone's vibrator.</summary>
public sealed class AndroidVibrationService(IAndroidDevice phone) : IVibrationService
{
    private const int FirstApiLevelWithAmplitudes = 26;
    private const long LightDuration = 20, MediumDuration = 40, HeavyDuration = 80, Gap = 20;
    private const int LightAmplitude = 40, MediumAmplitude = 120, HeavyAmplitude = 255;

    private bool HasAmplitudes => phone.ApiLevel >= FirstApiLevelWithAmplitudes;

    public void Play(Vibration.Type type)
    {
        // None matches no case, so it plays nothing.
        switch (type)
        {
            case Vibration.Type.Light or Vibration.Type.Selection:
                Pulse(LightDuration, LightAmplitude);
                break;
            case Vibration.Type.Medium:
                Pulse(MediumDuration, MediumAmplitude);
                break;
            case Vibration.Type.Heavy:
                Pulse(HeavyDuration, HeavyAmplitude);
                break;
            case Vibration.Type.Success:
                // Timings alternate between rest and buzz, beginning with a rest of 0. Success
                // therefore buzzes for 20, rests for 20 and buzzes for 80. Each timing needs its
                // amplitude at the same index, with 0 for the rests.
                Pattern([0, LightDuration, Gap, HeavyDuration], [0, LightAmplitude, 0, HeavyAmplitude]);
                break;
            case Vibration.Type.Warning:
                Pattern([0, HeavyDuration, Gap, MediumDuration], [0, HeavyAmplitude, 0, MediumAmplitude]);
                break;
            case Vibration.Type.Failure:
                Pattern(
                    [0, MediumDuration, Gap, MediumDuration, Gap, HeavyDuration, Gap, LightDuration],
                    [0, MediumAmplitude, 0, MediumAmplitude, 0, HeavyAmplitude, 0, LightAmplitude]);
                break;
        }
    }

    private void Pulse(long duration, int amplitude)
    {
        if (HasAmplitudes) FindVibrator()?.Vibrate(duration, amplitude);
        else FindVibrator()?.Vibrate(duration);
    }

    private void Pattern(long[] timings, int[] amplitudes)
    {
        if (HasAmplitudes) FindVibrator()?.Vibrate(timings, amplitudes);
        else FindVibrator()?.Vibrate(timings);
    }

    private IAndroidVibrator? FindVibrator()
    {
        if (phone.Vibrator is null) Log.Warning("[AndroidVibrationService] The phone has no vibrator");
        return phone.Vibrator;
    }
}

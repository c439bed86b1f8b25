namespace Engine;

/// <summary>What only an Android phone can tell. A program for one hands it to <see cref="Device.Android"/>.</summary>
public interface IAndroidDevice
{
    int ApiLevel { get; }

    /// <summary>In the display's own pixels.</summary>
    int DisplayHeight { get; }

    /// <summary>Pixels that the keyboard on the screen leaves free; none while there is no keyboard.</summary>
    int? HeightAboveKeyboard { get; }
}

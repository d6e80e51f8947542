/*
 * Gives pitches in hertz, in equal temperament around A4 = 440, so that music can be written with
 * note names. An octave is a factor of two, so callers reach other notes by multiplying: D3 / 2f
 * is about 73.4 Hz, the same note as D2.
 */
namespace MorvaneWorld.Content.Sounds;

/// <summary>Frequencies of notes. All music of the game is in D, mostly in the dorian mode.</summary>
internal static class Notes
{
    public const float D2 = 73.42f;
    public const float A2 = 110f;
    public const float C3 = 130.81f;
    public const float D3 = 146.83f;
    public const float F3 = 174.61f;
    public const float G3 = 196f;
    public const float A3 = 220f;
    public const float C4 = 261.63f;
    public const float D4 = 293.66f;
    public const float EFlat4 = 311.13f;
    public const float E4 = 329.63f;
    public const float F4 = 349.23f;
    public const float G4 = 392f;
    public const float AFlat4 = 415.3f;
    public const float A4 = 440f;
    public const float BFlat4 = 466.16f;
    public const float B4 = 493.88f;
    public const float C5 = 523.25f;
    public const float D5 = 587.33f;
    public const float E5 = 659.26f;
    public const float F5 = 698.46f;
    public const float A5 = 880f;
    public const float D6 = 1174.66f;
}

/*
 * Plays one tune on a flute as two events, whole and broken off before its last line. Event works
 * out the length from the beats, and Play places the notes one after the other and adds the
 * reverb.
 */
using MorvaneWorld.Engine.Sound.Synthesis;

namespace MorvaneWorld.Content.Sounds;

/// <summary>The lullaby of the quest about Grandfather Hill, complete and without its last line.</summary>
internal static class Lullaby
{
    private const float Beat = 0.42f, Tonic = 466.16f, Reverb = 1.2f;
    private const int NotesBeforeLastLine = 10;

    /// <summary>Semitones above B flat, and beats.</summary>
    private static readonly (int Pitch, int Beats)[] Tune =
        [(0, 1), (3, 1), (7, 2), (5, 1), (7, 1), (10, 2), (12, 1), (8, 1), (7, 1), (5, 2), (2, 1), (3, 1), (-2, 2), (-5, 1), (0, 4)];

    /// <summary>
    /// Must stay below Tune: static initialisers run from top to bottom, and the range would fail
    /// on a null array.
    /// </summary>
    public static IReadOnlyList<BaseAudioEvent> Events { get; } =
        [Event("lullaby", Tune), Event("lullaby_unfinished", Tune[..NotesBeforeLastLine])];

    private static ComplexAudioEvent Event(string name, (int Pitch, int Beats)[] notes)
    {
        // The extra time lets the reverb fade: 22 beats give 10.44 seconds, and the first ten
        // notes, 13 beats, give 6.66.
        var seconds = notes.Sum(note => note.Beats) * Beat + Reverb;
        return new(name, [SoundClip.Later(name, seconds, () => Play(notes, seconds))]) { AudioMixerGroupName = "Interactions" };
    }

    private static Wave Play((int Pitch, int Beats)[] notes, float seconds)
    {
        var tune = Wave.Silence(seconds);
        var at = 0f;
        foreach (var (pitch, beats) in notes)
        {
            tune = tune.Add(Instruments.Flute(Tonic * MathF.Pow(2, pitch / 12f), beats * Beat + 0.08f), at);
            at += beats * Beat;
        }

        return tune.Room(0.9f, 0.3f, 0.6f).Cut(seconds, 0.3f).Peak(0.32f);
    }
}

/*
 * Composes the calm map pieces as lists of notes and renders them through Score. Each LoopClips
 * entry takes an intro, a loop and an outro as functions. The three variations of a time of day
 * share intro and outro, and Players selects what the loop plays. The tempo and beat counts in the
 * clip lists must match those given to Score, because LoopClips derives clip lengths and exit
 * points from them.
 */
using MorvaneWorld.Engine.Sound.Synthesis;
using static MorvaneWorld.Content.Sounds.Notes;

namespace MorvaneWorld.Content.Sounds;

/// <summary>Calm music for the map, by day and night.</summary>
internal static class MapMusic
{
    private const float DayPace = 74f;
    private const float NightPace = 58f;

    // Chords of four beats: the root for the strings, and the notes for the lute.
    private static readonly (float Root, float[] Walk)[] Day =
    [
        (D3, [D3, A3, D4, F4, A4, F4, D4, A3]),
        (C3, [C3, G3, C4, E4, G4, E4, C4, G3]),
        (G3 / 2f, [G3, D4, G4, B4, D4, B4, G4, D4]),
        (D3, [D3, A3, D4, E4, A4, E4, D4, A3]),
        (F3, [F3, C4, F4, A4, C5, A4, F4, C4]),
        (C3, [C3, G3, C4, E4, G4, E4, C4, G3]),
        (A2, [A3, E4, A4, C5, E4, C5, A4, E4]),
        (D3, [D3, A3, D4, F4, D4, A3, D4, A3]),
    ];

    /// <summary>
    /// At and Length are in beats of the 64-beat loop. The tune leaves the first four bars free,
    /// and its last note ends exactly at beat 64.
    /// </summary>
    private static readonly (float Hertz, float At, float Length)[] DayTune =
    [
        (A4, 16f, 3f), (G4, 19f, 1f), (F4, 20f, 2f), (E4, 22f, 2f), (C4, 24f, 2f), (E4, 26f, 2f), (D4, 28f, 4f),
        (A4, 32f, 2f), (C5, 34f, 2f), (E5, 36f, 3f), (C5, 39f, 1f), (B4, 40f, 2f), (G4, 42f, 2f), (A4, 44f, 5f),
        (F5, 48f, 3f), (E5, 51f, 1f), (C5, 52f, 3f), (G4, 55f, 1f), (C5, 56f, 2f), (B4, 58f, 1f), (A4, 59f, 1f), (D4, 60f, 4f),
    ];

    /// <summary>
    /// One root for each bar of NightLoop, which indexes this directly, so there must be at least
    /// eight.
    /// </summary>
    private static readonly float[] NightRoots = [D3, A2, F3 / 2f, C3, D3, G3 / 2f, A2, D3];

    private static readonly (float Hertz, float At, float Length)[] NightTune =
        [(D5, 8f, 3f), (C5, 11f, 1f), (G4, 12f, 4f), (F4, 20f, 2f), (G4, 22f, 2f), (E4, 24f, 4f), (D4, 28f, 3f)];

    /// <summary>Which instruments play a round of a piece.</summary>
    private enum Players
    {
        /// <summary>
        /// The lute accompanies and the flute has the tune; by day, drums join in the second half.
        /// </summary>
        All,

        /// <summary>The lute plays the tune.</summary>
        Lute,

        /// <summary>Without a tune.</summary>
        StringsAndBell,
    }

    /// <summary>The full piece and its variations.</summary>
    public static LoopClips[] DayClips { get; } =
    [
        new("day", DayPace, IntroBeats: 8, LoopBeats: 64, OutroBeats: 8, DayIntro, () => DayLoop(Players.All), DayOutro),
        new("day lute", DayPace, IntroBeats: 8, LoopBeats: 64, OutroBeats: 8, DayIntro, () => DayLoop(Players.Lute), DayOutro),
        new("day strings", DayPace, IntroBeats: 8, LoopBeats: 64, OutroBeats: 8, DayIntro, () => DayLoop(Players.StringsAndBell), DayOutro),
    ];

    public static LoopClips[] NightClips { get; } =
    [
        new("night", NightPace, IntroBeats: 8, LoopBeats: 32, OutroBeats: 8, NightIntro, () => NightLoop(Players.All), NightOutro),
        new("night lute", NightPace, IntroBeats: 8, LoopBeats: 32, OutroBeats: 8, NightIntro, () => NightLoop(Players.Lute), NightOutro),
        new("night strings", NightPace, IntroBeats: 8, LoopBeats: 32, OutroBeats: 8, NightIntro, () => NightLoop(Players.StringsAndBell), NightOutro),
    ];

    private static Wave DayIntro()
    {
        // Both string notes end at beat 9, one beat past the intro, so they reach into the start
        // of the loop.
        var score = new Score(DayPace, 8).Strings(D3, 0f, 9f).Strings(A3, 2f, 7f, 0.7f);
        for (var i = 0; i < 8; i++)
            score.Lute(Day[0].Walk[i], 4f + i * 0.5f, 0.4f + 0.05f * i);
        return score.Finish().Gain(0.55f);
    }

    private static Wave DayLoop(Players players)
    {
        var score = new Score(DayPace, 64);
        for (var bar = 0; bar < 16; bar++)
        {
            var (root, walk) = Day[bar % 8];
            var beat = bar * 4f;
            // Strings fade in slowly, so the root enters half a beat early and lasts into the next
            // bar. The first bar can't do this, as its note would start before the wave. The
            // second note is a fifth above the root.
            score.Strings(root, beat - (bar == 0 ? 0f : 0.5f), 5.2f).Strings(root * 1.5f, beat, 4.8f, 0.6f);
            if (players == Players.StringsAndBell)
            {
                // High strings, two octaves above the root, and a bell replace the lute. The
                // continue also skips the drums and the other bell below.
                score.Strings(root * 4f, beat, 5f, 0.35f, 2.5f).Bell(walk[4], beat + 2f, 0.7f);
                continue;
            }

            // The lute pauses in the second half of every fourth bar, and plays only the chords below its own tune.
            for (var i = 0; i < (bar % 4 == 3 ? 4 : 8); i += players == Players.Lute ? 4 : 1)
                score.Lute(walk[i], beat + i * 0.5f, i % 4 == 0 ? 0.95f : 0.62f + 0.08f * MathF.Sin(bar * 3f + i));
            if (bar >= 8 && players == Players.All)
                score.Drum(92f, beat, 0.4f).Drum(124f, beat + 2.5f, 0.2f).Drum(124f, beat + 3f, 0.26f);
            if (bar % 4 == 0)
                score.Bell(bar % 8 == 0 ? D5 : F5, beat, 0.8f);
        }

        PlayTune(score, players, DayTune);
        return score.Round().Gain(0.55f);
    }

    /// <summary>
    /// Gives the tune to the flute or the lute, and plays nothing for StringsAndBell. The lute
    /// ignores the length, as Score makes its notes with a fixed one, and is panned to the side
    /// opposite its chords.
    /// </summary>
    private static void PlayTune(Score score, Players players, (float Hertz, float At, float Length)[] tune)
    {
        foreach (var (hertz, at, length) in tune)
        {
            if (players == Players.All)
                score.Flute(hertz, at, length);
            else if (players == Players.Lute)
                score.Lute(hertz, at, 1.1f, 0.2f);
        }
    }

    /// <summary>
    /// The arpeggio slows down at its end: the gaps between lute notes grow from 0.5 to 0.7 and 0.8
    /// beats.
    /// </summary>
    private static Wave DayOutro() =>
        new Score(DayPace, 8).Strings(D3, 0f, 7f).Strings(A3, 0f, 7f, 0.7f)
            .Lute(D3, 0f).Lute(A3, 0.5f, 0.7f).Lute(D4, 1f, 0.7f).Lute(F4, 1.5f, 0.6f).Lute(A4, 2.2f, 0.6f).Lute(D5, 3f, 0.5f)
            .Bell(D4, 3f).Finish(3.2f, 0.36f).Gain(0.55f);

    private static Wave NightIntro() =>
        new Score(NightPace, 8).Strings(D3 / 2f, 0f, 9f, 0.8f, 5f).Strings(D3, 1f, 8f, 0.8f, 3f).Strings(D5, 2f, 7f, 0.3f, 2.5f).Bell(A4, 4f)
            .Finish(3.6f, 0.42f).Gain(0.55f);

    private static Wave NightLoop(Players players)
    {
        var score = new Score(NightPace, 32);
        for (var bar = 0; bar < 8; bar++)
        {
            var root = NightRoots[bar];
            var beat = bar * 4f;
            score.Strings(root, beat, 5.5f, 1f, 3f).Strings(root * 4f, beat + 0.5f, 4.6f, 0.5f, 2.5f).Strings(D3 / 2f, beat, 5.5f, 0.45f, 5f);
            // Octave, twelfth and double octave of the root: from D3 about 294, 440 and 587 Hz.
            if (players != Players.StringsAndBell)
                score.Lute(root * 2f, beat, 1.1f).Lute(root * 3f, beat + 1.5f, 0.8f, 0.3f).Lute(root * 4f, beat + 2f, 0.68f, -0.4f);
            // Bars 1 and 5 have A4, bars 3 and 7 have D5. Without a tune, the even bars ring too,
            // with D5.
            if (bar % 2 == 1 || players == Players.StringsAndBell)
                score.Bell(bar % 4 == 1 ? A4 : D5, beat + 3f, 1.1f);
        }

        if (players == Players.All)
        {
            foreach (var (hertz, at, length) in NightTune)
                score.Flute(hertz * 0.5f, at, length, 0.2f).Flute(hertz, at, length, 0.3f);
        }
        else
        {
            PlayTune(score, players, NightTune);
        }

        // Some of these long notes resonate in the room. With as much of it as in the intro, they would be as loud as a fight.
        return score.Round(3.6f).Gain(0.6f);
    }

    /// <summary>
    /// The lute leaves 1.5 beats between its notes, and the bell comes last, at beat 4.
    /// </summary>
    private static Wave NightOutro() =>
        new Score(NightPace, 8).Strings(D3, 0f, 7f, 1f, 3f).Strings(D3 / 2f, 0f, 7f, 0.5f, 5f).Lute(D3, 0f).Lute(A3, 1.5f, 0.9f).Lute(D4, 3f, 0.8f)
            .Bell(D4, 4f).Finish(3.6f, 0.42f).Gain(0.55f);
}

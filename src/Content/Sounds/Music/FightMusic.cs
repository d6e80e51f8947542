/*
 * Composes the fight music in three versions: normal, epic with extra drums, bells and horns, and
 * cursed, which is slower and has a more dissonant bass. Piece bundles an intro, a loop, an outro
 * and a climax, each written into a Score in beats, so that the same notes work at either pace.
 * Loop builds the bars from the bass run and then lays the tune over them. Climax has the length
 * and harmony of the loop, because it is heard on top of it.
 */
using MorvaneWorld.Engine.Sound.Synthesis;
using static MorvaneWorld.Content.Sounds.Notes;

namespace MorvaneWorld.Content.Sounds;

/// <summary>
/// Music of fights, with drums, low strings and horns. It has sixteen bars, of which the second half is higher and denser. The tune and the
/// rim of the drum carry it on small speakers.
/// </summary>
internal static class FightMusic
{
    /// <summary>Seconds.</summary>
    public const float Beat = 60f / Pace;

    private const float Pace = 116f;
    private const float CursedPace = 96f;
    private const int Bars = 16;

    /// <summary>
    /// Eight notes of half a beat fill one bar of four beats. Loop reads all eight by index, so a
    /// run must not be shorter.
    /// </summary>
    private static readonly float[] Run = [D3, D3, F3, D3, C3, D3, A2, C3];
    private static readonly float[] CursedRun = [D3, D3, F3, D3, GSharp3, D3, D3, E3];

    /// <summary>By how much a bar is transposed up: by a minor third from D to F, or by a fourth to G.</summary>
    private static readonly float[] Lifts = [1f, 1f, 1f, 1f, Third, Third, 1f, 1f, 1f, 1f, Third, Third, Fourth, Fourth, 1f, 1f];

    /// <summary>
    /// Start and length are in beats from the start of the loop. The tune enters in the third bar
    /// and ends at beat 63 of 64. Its notes are written at their final pitch and are not multiplied
    /// by Lifts, so a change of Lifts needs a matching change here.
    /// </summary>
    private static readonly (float Hertz, float At, float Length)[] Tune =
    [
        (D4, 8f, 3f), (F4, 11f, 1f), (E4, 12f, 4f), (F4, 16f, 4f), (AFlat4, 20f, 2.5f), (G4, 22.5f, 1.5f), (A4, 24f, 4f), (D4, 28f, 3f),
        (A4, 32f, 1.5f), (D5, 33.5f, 2.5f), (F5, 36f, 2f), (E5, 38f, 1f), (D5, 39f, 1f), (C5, 40f, 3f), (AFlat4, 43f, 1f), (C5, 44f, 2f),
        (F5, 46f, 2f), (D5, 48f, 3f), (BFlat4, 51f, 1f), (G4, 52f, 2f), (BFlat4, 54f, 2f), (A4, 56f, 2f), (F4, 58f, 2f), (D4, 60f, 3f),
    ];

    /// <summary>
    /// Equal-tempered ratios: three semitones here, 2 ^ (3 / 12), and five semitones for the
    /// fourth.
    /// </summary>
    private const float Third = 1.1892f;
    private const float Fourth = 1.3348f;
    private const float E3 = 164.81f;
    private const float GSharp3 = 207.65f;

    /// <summary>
    /// The pieces must stay below the runs, since Run and CursedRun are read while the static
    /// members are initialised.
    /// </summary>
    public static LoopClips Clips { get; } = Piece("fight", Pace, Run, isEpic: false);

    public static LoopClips EpicClips { get; } = Piece("epic fight", Pace, Run, isEpic: true);

    public static LoopClips CursedClips { get; } = Piece("cursed fight", CursedPace, CursedRun, isEpic: false);

    /// <summary>
    /// The beats given here, 4 for the intro, 64 for the loop and 4 for the outro, must agree with
    /// those given to Score in the methods below.
    /// </summary>
    private static LoopClips Piece(string name, float pace, float[] run, bool isEpic) =>
        new(name, pace, 4, Bars * 4, 4, () => Intro(pace), () => Loop(pace, run, isEpic), () => Outro(pace),
            () => Climax(pace, run))
        {
            LeadIn = new(StorySounds.WarDrums, StorySounds.WarDrumsEnd, Beat),
        };

    private static Wave Intro(float pace) =>
        new Score(pace, 4).Drum(58f, 0f).Rim(1f).Rim(1.5f, 0.7f).Drum(66f, 2f, 0.8f).Rim(2.5f, 0.7f).Rim(3f).Drum(80f, 3f, 0.7f).Rim(3.25f, 0.6f)
            .Drum(80f, 3.5f, 0.8f).Rim(3.5f).Rim(3.75f, 0.8f)
            .Strings(D3, 0f, 5f, 1.2f, 7f).Strings(D4, 0f, 5f, 0.8f, 7f).Finish(1.4f, 0.25f).Gain(0.42f);

    private static Wave Loop(float pace, float[] run, bool isEpic)
    {
        var score = new Score(pace, Bars * 4);
        for (var bar = 0; bar < Bars; bar++)
        {
            var beat = bar * 4f;
            var isDense = bar >= Bars / 2;
            for (var i = 0; i < 8; i++)
            {
                // The first and fifth notes are strongest, the others on a beat are weaker, and
                // those between beats are weakest, which marks the metre.
                var accent = i % 4 == 0 ? 1f : i % 2 == 0 ? 0.75f : 0.55f;
                var note = run[i] * Lifts[bar];
                score.Stroke(note, beat + i * 0.5f, accent).Stroke(note * 2f, beat + i * 0.5f, accent * 0.8f);
                // From the ninth bar on, an extra note an octave up follows each note between
                // beats by a quarter of a beat.
                if (isDense && i % 2 == 1)
                    score.Stroke(note * 2f, beat + i * 0.5f + 0.25f, 0.45f);
            }

            score.Drum(58f, beat, 0.55f).Rim(beat + 1f).Drum(58f, beat + 2f, 0.45f).Rim(beat + 3f).Drum(80f, beat + 3.5f, bar % 2 == 1 ? 0.6f : 0.3f);
            // The eighth and sixteenth bars, so that a fill leads into the second half and back to
            // the start.
            if (bar % 8 == 7)
                Fill(score, beat);
            if (isEpic)
                score.Drum(110f, beat + 0.75f, 0.4f).Drum(110f, beat + 2.75f, 0.45f).Bell(D5, beat, bar % 2 == 0 ? 1f : 0f);
        }

        foreach (var (hertz, at, length) in Tune)
        {
            score.Horn(hertz, at, length).Strings(hertz / 2f, at, length, 0.8f, 6f);
            if (isEpic)
                score.Horn(hertz * 1.5f, at, length, 0.35f);
        }

        return score.Round(1.4f, 0.22f).Gain(0.34f);
    }

    /// <summary>Added when the monster is nearly defeated: high strings in fast notes, more drums, and horns an octave above the bass.</summary>
    private static Wave Climax(float pace, float[] run)
    {
        var score = new Score(pace, Bars * 4);
        for (var bar = 0; bar < Bars; bar++)
        {
            var beat = bar * 4f;
            // The index i / 4 * 2 picks notes 0, 2, 4 and 6 of the run, those on the beats, and
            // repeats each four times. For Run these are D, F, C and A, two octaves up.
            for (var i = 0; i < 16; i++)
                score.Stroke(run[i / 4 * 2] * 4f * Lifts[bar], beat + i * 0.25f, i % 4 == 0 ? 0.7f : 0.4f);
            // Accents on 0, 3 and 6 group the eight strokes as 3 + 3 + 2, against the even beat of
            // the loop.
            for (var i = 0; i < 8; i++)
                score.Drum(110f, beat + i * 0.5f, i % 3 == 0 ? 0.5f : 0.25f);
            score.Horn(D4 * Lifts[bar], beat, 1.5f, 0.6f).Horn(D4 * Lifts[bar], beat + 2.5f, 1f, 0.5f);
        }

        return score.Round(1.4f, 0.22f).Gain(0.3f);
    }

    /// <summary>Drums that lead into the next part.</summary>
    private static void Fill(Score score, float beat)
    {
        // Eight strokes cover the last two beats of the bar. They fall from 130 to 74 Hz while
        // their strength grows from 0.4 to 0.82.
        for (var i = 0; i < 8; i++)
            score.Drum(130f - 8f * i, beat + 2f + i * 0.25f, 0.4f + 0.06f * i).Rim(beat + 2f + i * 0.25f, 0.4f + 0.06f * i);
    }

    private static Wave Outro(float pace) =>
        new Score(pace, 4).Drum(52f, 0f).Rim(0f).Stroke(D3, 0f, 1.3f).Stroke(D4, 0f, 1.2f).Horn(D4, 0f, 3f).Strings(D3, 0f, 4f, 1f, 5f)
            .Finish(2f, 0.3f).Gain(0.42f);
}

using MorvaneWorld.Engine.Sound.Synthesis;
using static MorvaneWorld.Content.Sounds.Notes;

namespace MorvaneWorld.Content.Sounds;

/// <summary>Music of fights, with drums and low strings. The sections are short, so that it ends soon after the fight.</summary>
internal static class FightMusic
{
    private const float Pace = 116f;
    private const float CursedPace = 96f;

    private static readonly float[] Run = [D3, D3, F3, D3, C3, D3, A2, C3];
    private static readonly float[] CursedRun = [D3, D3, F3, D3, GSharp3, D3, D3, E3];
    private const float E3 = 164.81f;
    private const float GSharp3 = 207.65f;

    public static LoopClips Clips { get; } =
        new("fight", Pace, 4, 32, 4, () => Intro(Pace), () => Loop(Pace, Run, isEpic: false), () => Outro(Pace));

    public static LoopClips EpicClips { get; } =
        new("epic fight", Pace, 4, 32, 4, () => Intro(Pace), () => Loop(Pace, Run, isEpic: true), () => Outro(Pace));

    public static LoopClips CursedClips { get; } =
        new("cursed fight", CursedPace, 4, 32, 4, () => Intro(CursedPace), () => Loop(CursedPace, CursedRun, isEpic: false), () =>
            Outro(CursedPace));

    private static Wave Intro(float pace) =>
        new Score(pace, 4).Drum(58f, 0f, 1.2f).Drum(80f, 1f, 0.6f).Drum(80f, 1.5f, 0.7f).Drum(66f, 2f).Drum(80f, 2.5f, 0.7f).Drum(66f, 3f)
            .Drum(66f, 3.5f, 1.1f)
            .Strings(D3, 0f, 5f, 1.2f, 7f).Finish(1.4f, 0.25f).Gain(0.42f);

    private static Wave Loop(float pace, float[] run, bool isEpic)
    {
        var score = new Score(pace, 32);
        for (var bar = 0; bar < 8; bar++)
        {
            var beat = bar * 4f;
            // The melody is transposed up in the second half.
            var lift = bar is 4 or 5 ? 1.1892f : 1f;
            for (var i = 0; i < 8; i++)
                score.Stroke(run[i] * lift, beat + i * 0.5f, i % 4 == 0 ? 1f : i % 2 == 0 ? 0.75f : 0.55f);
            score.Drum(58f, beat, 1.1f).Drum(80f, beat + 1.5f, 0.6f).Drum(58f, beat + 2f, 0.9f).Drum(80f, beat + 3f, 0.6f)
                .Drum(80f, beat + 3.5f, bar % 2 == 1 ? 0.8f : 0.3f);
            if (isEpic)
                score.Drum(110f, beat + 0.75f, 0.4f).Drum(110f, beat + 2.75f, 0.45f).Bell(D5, beat, bar % 2 == 0 ? 1f : 0f);
        }

        (float Hertz, float At, float Length)[] horns =
            [(D4, 8f, 3.5f), (F4, 11f, 2f), (E4, 12f, 4f), (F4, 16f, 4f), (A4, 20f, 3f), (G4, 22.5f, 2f), (A4, 24f, 4f), (D4, 28f, 4f)];
        foreach (var (hertz, at, length) in horns)
        {
            score.Strings(hertz, at, length, 0.8f, 6f).Strings(hertz / 2f, at, length, 0.8f, 6f);
            if (isEpic)
                score.Strings(hertz * 1.5f, at, length, 0.5f, 5f);
        }

        return score.Round(1.4f, 0.22f).Gain(0.34f);
    }

    private static Wave Outro(float pace) =>
        new Score(pace, 4).Drum(52f, 0f, 1.4f).Stroke(D3, 0f, 1.3f).Stroke(D3 / 2f, 0f, 1.2f).Strings(D3, 0f, 4f, 1f, 5f).Finish(2f, 0.3f)
            .Gain(0.42f);
}

using MorvaneWorld.Engine.Sound.Synthesis;

namespace MorvaneWorld.Content.Sounds;

/// <summary>Lays notes on beats. Each note is played once and kept, however often it comes.</summary>
internal sealed class Score(float beatsPerMinute, int beats)
{
    private readonly Dictionary<(string Player, float Hertz, float Length), Wave> played = [];
    private readonly Wave wave = Wave.Silence(beats * 60f / beatsPerMinute);

    public float Beat { get; } = 60f / beatsPerMinute;

    /// <param name="at">Beats from the start.</param>
    /// <param name="length">Seconds or beats, as the player counts; part of what is kept.</param>
    public Score Play(string player, Func<Wave> make, float hertz, float length, float at, float gain = 1f, float pan = 0f)
    {
        if (!played.TryGetValue((player, hertz, length), out var note))
            played[(player, hertz, length)] = note = make();
        wave.Add(note, at * Beat, gain, pan);
        return this;
    }

    public Score Lute(float hertz, float at, float gain = 1f, float pan = -0.25f) =>
        Play("lute", () => Materials.Lute(hertz, 2.2f, 0.3f, (int)hertz), hertz, 0f, at, gain * 0.55f, pan);

    public Score Flute(float hertz, float at, float length, float gain = 1f) =>
        Play("flute", () => Ensemble.Flute(hertz, length * Beat, (int)hertz), hertz, length, at, gain * 0.14f, 0.2f);

    public Score Strings(float hertz, float at, float length, float gain = 1f, float brightness = 4f) =>
        Play("strings", () => Ensemble.Strings(hertz, length * Beat, brightness), hertz, length, at, gain * 0.28f);

    public Score Stroke(float hertz, float at, float gain = 1f) =>
        Play("stroke", () => Ensemble.Stroke(hertz, 0.42f, (int)hertz), hertz, 0f, at, gain * 0.5f, 0.1f);

    public Score Drum(float hertz, float at, float gain = 1f) =>
        Play("drum", () => Materials.Drum(hertz, 0.14f, (int)hertz), hertz, 0f, at, gain * 0.6f);

    public Score Bell(float hertz, float at, float gain = 1f) =>
        Play("bell", () => Materials.Bell(hertz, 0.7f), hertz, 0f, at, gain * 0.16f, 0.35f);

    /// <summary>In its room, and as long as its beats with the echo behind.</summary>
    public Wave Finish(float room = 2.6f, float wet = 0.3f) => wave.HighPass(38f).Room(room, wet);

    /// <summary>
    /// Without an end: what rings on after the last beat sounds over the first ones, as it would if it were played again.
    /// </summary>
    public Wave Round(float room = 2.6f, float wet = 0.3f) => Finish(room, wet).Wrap(beats * Beat);
}

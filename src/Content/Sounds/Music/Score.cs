using MorvaneWorld.Engine.Sound.Synthesis;

namespace MorvaneWorld.Content.Sounds;

/// <summary>Mixes a piece of music from notes at beats. Each distinct note is synthesised only once.</summary>
internal sealed class Score(float beatsPerMinute, int beats)
{
    private readonly Dictionary<(string Player, float Hertz, float Length), Wave> played = [];
    private readonly List<(Wave Note, float At, float Gain, float Pan)> held = [];
    private readonly Wave wave = Wave.Silence(beats * 60f / beatsPerMinute);

    public float Beat { get; } = 60f / beatsPerMinute;

    /// <param name="at">Beats from the start.</param>
    /// <param name="length">In the unit that <paramref name="make"/> uses. Part of the cache key.</param>
    public Score Play(string player, Func<Wave> make, float hertz, float length, float at, float gain = 1f, float pan = 0f)
    {
        wave.Add(Note(player, make, hertz, length), at * Beat, gain, pan);
        return this;
    }

    public Score Lute(float hertz, float at, float gain = 1f, float pan = -0.25f) =>
        Play("lute", () => BasicSounds.Lute(hertz, 2.2f, 0.3f, (int)hertz), hertz, 0f, at, gain * 0.55f, pan);

    public Score Flute(float hertz, float at, float length, float gain = 1f) =>
        Hold("flute", () => Instruments.Flute(hertz, length * Beat, (int)hertz), hertz, length, at, gain * 0.14f, 0.2f);

    public Score Strings(float hertz, float at, float length, float gain = 1f, float brightness = 4f) =>
        Hold("strings", () => Instruments.Strings(hertz, length * Beat, brightness), hertz, length, at, gain * 0.28f);

    public Score Stroke(float hertz, float at, float gain = 1f) =>
        Play("stroke", () => Instruments.Stroke(hertz, 0.42f, (int)hertz), hertz, 0f, at, gain * 0.5f, 0.1f);

    public Score Drum(float hertz, float at, float gain = 1f) =>
        Play("drum", () => BasicSounds.Drum(hertz, 0.14f, (int)hertz), hertz, 0f, at, gain * 0.6f);

    /// <summary>A stroke on the rim of a drum.</summary>
    public Score Rim(float at, float gain = 1f) =>
        Play("rim", () => BasicSounds.Wood(820f, 3).Add(BasicSounds.Wood(1390f, 4), gain: 0.6f), 0f, 0f, at, gain * 0.5f, -0.15f);

    public Score Horn(float hertz, float at, float length, float gain = 1f) =>
        Play("horn", () => Instruments.Horn(hertz, length * Beat), hertz, length, at, gain * 0.56f);

    /// <summary>Struck so softly that it does not click in quiet music.</summary>
    public Score Bell(float hertz, float at, float gain = 1f) =>
        Hold("bell", () => BasicSounds.Bell(hertz, 0.7f).Fade(0.005f, 0f), hertz, 0f, at, gain * 0.16f, 0.35f);

    /// <summary>Returns the piece with reverberation, which continues after the last beat.</summary>
    public Wave Finish(float room = 2.6f, float wet = 0.3f)
    {
        wave.HighPass(38f).Room(room, wet);
        foreach (var note in held.Select(each => each.Note).Distinct())
            note.Room(room, wet).Center();
        foreach (var (note, at, gain, pan) in held)
            wave.Add(note, at, gain, pan);
        return wave;
    }

    /// <summary>
    /// Returns the piece as a seamless loop: the sound after the last beat is mixed into the first ones.
    /// </summary>
    public Wave Round(float room = 2.6f, float wet = 0.3f) => Finish(room, wet).Wrap(beats * Beat);

    /// <summary>
    /// Plays a long note. It sounds together with its own echo, which amplifies one side and weakens the other, by up to 10 dB and differently
    /// for each pitch. So each gets its reverberation by itself, and is centered with it.
    /// </summary>
    private Score Hold(string player, Func<Wave> make, float hertz, float length, float at, float gain, float pan = 0f)
    {
        held.Add((Note(player, make, hertz, length), at * Beat, gain, pan));
        return this;
    }

    private Wave Note(string player, Func<Wave> make, float hertz, float length)
    {
        if (!played.TryGetValue((player, hertz, length), out var note))
            played[(player, hertz, length)] = note = make();
        return note;
    }
}

using MorvaneWorld.Engine.Sound.Synthesis;

namespace MorvaneWorld.Content.Sounds;

/// <summary>The three sections of a piece, synthesised at its first use.</summary>
/// <param name="Climax">A further layer for the loop, of the same length.</param>
internal sealed record LoopClips(
    string Name, float Pace, int IntroBeats, int LoopBeats, int OutroBeats, Func<Wave> Intro, Func<Wave> Loop, Func<Wave> Outro,
    Func<Wave>? Climax = null)
{
    /// <summary>Reverberation after a section, in seconds. It overlaps the next one.</summary>
    private const float Tail = 2.5f;

    private static readonly Curve IntroFade = Curve.Linear((0f, 1f), (Tail, 1f));
    private static readonly Curve LoopFade = Curve.Smooth((0f, 1f), (0.35f, 0.45f), (1.6f, 0f));

    private readonly Lock gate = new();
    private LoopLayer? prepared;

    /// <summary>The sound before the intro, if any.</summary>
    public LeadIn? LeadIn { get; init; }

    public LoopTrack Track(int id, TrackCategory category, string group = "Map Music", params LoopClips[] variations) => new()
    {
        ID = id,
        Name = Name,
        Category = category,
        Layer = (prepared ?? Layer()) with { AudioMixerGroup = group },
        LeadIn = LeadIn,
        Variations = [.. variations.Select(clips => clips.Layer())],
    };

    /// <summary>Synthesises and keeps the sections before their first use. The climax has time until the music plays.</summary>
    public void Prepare()
    {
        lock (gate)
            prepared ??= Layer();
        foreach (var clip in new[] { prepared.Intro.ClipToPlay, prepared.Loop.ClipToPlay, prepared.Outro })
            clip.Prepare();
    }

    private LoopLayer Layer()
    {
        var beat = 60f / Pace;
        return new LoopLayer(
            "",
            new IntroClip(SoundClip.Later($"{Name} intro", IntroBeats * beat + Tail, Intro), IntroFade, IntroBeats * beat,
                IntroBeats * beat / 2f),
            new LoopClip(
                SoundClip.Later($"{Name} loop", LoopBeats * beat, Loop),
                LoopFade,
                // The loop can be left at the end of each bar.
                [.. Enumerable.Range(1, LoopBeats / 4).Select(bar => bar * 4 * beat)]),
            SoundClip.Later($"{Name} outro", OutroBeats * beat + Tail, Outro),
            Climax is null ? null : SoundClip.Later($"{Name} climax", LoopBeats * beat, Climax));
    }
}

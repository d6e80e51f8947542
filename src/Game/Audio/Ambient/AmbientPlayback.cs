/*
 * Gives each layer of a soundscape its own sound source and lets the layers run independently.
 * Initialize must come first, since it creates the layers; Play only sets a flag, and OnUpdate
 * does the starting. A layer cycles from waiting to playing a random clip, perhaps fading out, and
 * back to waiting through Silence. Stop ends this cycle, fades everything out and destroys the
 * object.
 */
using System.Collections;

namespace MorvaneWorld.Audio;

/// <summary>Plays the layers of a soundscape.</summary>
public sealed class AmbientPlayback : Playback
{
    private const float StopTime = 2f;

    private readonly List<AmbientLayerWrapper> layers = [];
    private bool isPlaying;
    private bool paused;

    public override void Initialize(Track track)
    {
        foreach (var layer in PreInit<AmbientTrack>(track).LayersToPlay)
        {
            layers.Add(new AmbientLayerWrapper(layer, AddSource(layer.AudioMixerGroup)));
            foreach (var clip in layer.Clips)
                clip.ClipToPlay.Prepare();
        }
    }

    public override void Play() => isPlaying = true;

    /// <summary>Fades all layers out, then destroys the object.</summary>
    public override void Stop()
    {
        // Keeps OnUpdate from starting new clips while End waits for silence.
        isPlaying = false;
        StartRoutine(End());
    }

    public override void Pause() => SetPaused(true);

    public override void Resume() => SetPaused(false);

    protected override void OnUpdate()
    {
        if (!isPlaying || paused)
            return;
        foreach (var layer in layers)
        {
            if (layer.CurrentClip is null)
                Begin(layer);
            else if (!layer.AudioSource.IsPlaying)
                Silence(layer);
            else if (layer.AmbientLayer.FadeOutClips && !layer.IsFading && IsNearItsEnd(layer))
                Fade(layer, FadeOut(layer, layer.AmbientLayer.FadeOutTime));
        }
    }

    /// <summary>
    /// A clip of 10 seconds with a fade of 2 counts as near its end after position 8. A looping
    /// clip has no such end and gets here only through its random length.
    /// </summary>
    private static bool IsNearItsEnd(AmbientLayerWrapper layer) =>
        (!layer.CurrentClip!.IsLoop && layer.AudioSource.Position > layer.CurrentClip.ClipToPlay.Length - layer.AmbientLayer.FadeOutTime)
        || (layer.AmbientLayer.RandomLength is not null && Now - layer.PlayTime > layer.RandomLength);

    private void Begin(AmbientLayerWrapper layer)
    {
        var plan = layer.AmbientLayer;
        if (plan.Clips.Length == 0 || Now < layer.NextStart)
            return;
        var clip = Host.Current.Sound.Chance.Pick(plan.Clips);
        var source = layer.AudioSource;
        source.Clip = clip.ClipToPlay;
        source.Volume = plan.FadeInClips ? 0f : clip.Volume;
        source.Pitch = clip.Pitch.Get();
        source.Pan = clip.StereoPan;
        source.Loop = clip.IsLoop;
        layer.CurrentClip = clip;
        layer.RandomLength = plan.RandomLength?.Get() ?? 0f;
        // Drawn now but used by Silence, which counts it from the end of the clip. An absent
        // interval becomes 0, so the next clip follows without a pause.
        layer.RandomInterval = plan.RandomInterval?.Get() ?? 0f;
        layer.PlayTime = Now;
        source.Play();
        // Starts within the first three quarters, so at least the last quarter of the clip is
        // still to come.
        if (plan.StartAtRandomTime)
            source.Position = Host.Current.Sound.Chance.Range(0f, 0.75f) * clip.ClipToPlay.Length;
        if (plan.FadeInClips)
            Fade(layer, FadeIn(layer, clip.Volume));
    }

    private static void Silence(AmbientLayerWrapper layer)
    {
        layer.AudioSource.Stop();
        layer.CurrentClip = null;
        layer.NextStart = Now + layer.RandomInterval;
    }

    private void Fade(AmbientLayerWrapper layer, IEnumerator steps)
    {
        // Two fades of one layer would both write its volume, for example when Stop interrupts a
        // fade-in.
        layer.FadeCoroutine?.Stop();
        layer.FadeCoroutine = StartRoutine(steps);
    }

    private static IEnumerator FadeIn(AmbientLayerWrapper layer, float target)
    {
        // With a fade time of 0 the loop is skipped, and so is the division by it; the target is
        // then set directly.
        for (var start = Now; Now - start < layer.AmbientLayer.FadeInTime;)
        {
            layer.AudioSource.Volume = target * (float)(Now - start) / layer.AmbientLayer.FadeInTime;
            yield return null;
        }

        layer.AudioSource.Volume = target;
    }

    private static IEnumerator FadeOut(AmbientLayerWrapper layer, float seconds)
    {
        // Starts from the current volume, so a fade-in cut off halfway does not jump to full
        // loudness first.
        var from = layer.AudioSource.Volume;
        for (var start = Now; Now - start < seconds;)
        {
            layer.AudioSource.Volume = from * (1f - (float)(Now - start) / seconds);
            yield return null;
        }

        Silence(layer);
    }

    private IEnumerator End()
    {
        foreach (var layer in layers)
            Fade(layer, FadeOut(layer, StopTime));
        while (layers.Exists(layer => layer.AudioSource.IsPlaying))
            yield return null;
        Object.Destroy();
    }

    private void SetPaused(bool isPaused)
    {
        // Also makes OnUpdate wait, which could otherwise take a halted source for a finished clip
        // and silence it.
        paused = isPaused;
        foreach (var layer in layers)
        {
            if (isPaused)
                layer.AudioSource.Pause();
            else
                layer.AudioSource.Resume();
        }
    }

    private sealed class AmbientLayerWrapper(AmbientLayer plan, SoundSource source)
    {
        public AmbientLayer AmbientLayer { get; } = plan;

        public SoundSource AudioSource { get; } = source;

        /// <summary>
        /// Null while the layer waits for NextStart.
        /// </summary>
        public AmbientClip? CurrentClip { get; set; }

        public Routine? FadeCoroutine { get; set; }

        public bool IsFading => FadeCoroutine is { IsDone: false };

        public double PlayTime { get; set; }

        public double NextStart { get; set; }

        public float RandomLength { get; set; }

        public float RandomInterval { get; set; }
    }
}

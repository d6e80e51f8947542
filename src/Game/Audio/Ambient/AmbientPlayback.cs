using System.Collections;

namespace MorvaneWorld.Audio;

/// <summary>Plays the layers of a soundscape.</summary>
public sealed class AmbientPlayback : Playback
{
    private const float StopTime = 2f;

    private readonly List<Layer> layers = [];
    private bool isPlaying;
    private bool paused;

    public override void Initialize(Track track)
    {
        foreach (var layer in PreInit<AmbientTrack>(track).LayersToPlay)
        {
            layers.Add(new Layer(layer, AddSource(layer.AudioMixerGroup)));
            foreach (var clip in layer.Clips)
                clip.ClipToPlay.Prepare();
        }
    }

    public override void Play() => isPlaying = true;

    /// <summary>Fades all layers out, then destroys the object.</summary>
    public override void Stop()
    {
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
            if (layer.Clip is null)
                Begin(layer);
            else if (!layer.Source.IsPlaying)
                Silence(layer);
            else if (layer.Plan.FadeOutClips && !layer.IsFading && IsNearItsEnd(layer))
                Fade(layer, FadeOut(layer, layer.Plan.FadeOutTime));
        }
    }

    private static bool IsNearItsEnd(Layer layer) =>
        (!layer.Clip!.IsLoop && layer.Source.Position > layer.Clip.ClipToPlay.Length - layer.Plan.FadeOutTime)
        || (layer.Plan.RandomLength is not null && Now - layer.PlayTime > layer.Length);

    private void Begin(Layer layer)
    {
        var plan = layer.Plan;
        if (plan.Clips.Length == 0 || Now < layer.NextStart)
            return;
        var clip = Host.Current.Sound.Chance.Pick(plan.Clips);
        var source = layer.Source;
        source.Clip = clip.ClipToPlay;
        source.Volume = plan.FadeInClips ? 0f : clip.Volume;
        source.Pitch = clip.Pitch.Get();
        source.Pan = clip.StereoPan;
        source.Loop = clip.IsLoop;
        layer.Clip = clip;
        layer.Length = plan.RandomLength?.Get() ?? 0f;
        layer.Interval = plan.RandomInterval?.Get() ?? 0f;
        layer.PlayTime = Now;
        source.Play();
        if (plan.StartAtRandomTime)
            source.Position = Host.Current.Sound.Chance.Range(0f, 0.75f) * clip.ClipToPlay.Length;
        if (plan.FadeInClips)
            Fade(layer, FadeIn(layer, clip.Volume));
    }

    private static void Silence(Layer layer)
    {
        layer.Source.Stop();
        layer.Clip = null;
        layer.NextStart = Now + layer.Interval;
    }

    private void Fade(Layer layer, IEnumerator steps)
    {
        layer.Fading?.Stop();
        layer.Fading = StartRoutine(steps);
    }

    private static IEnumerator FadeIn(Layer layer, float target)
    {
        for (var start = Now; Now - start < layer.Plan.FadeInTime;)
        {
            layer.Source.Volume = target * (float)(Now - start) / layer.Plan.FadeInTime;
            yield return null;
        }

        layer.Source.Volume = target;
    }

    private static IEnumerator FadeOut(Layer layer, float seconds)
    {
        var from = layer.Source.Volume;
        for (var start = Now; Now - start < seconds;)
        {
            layer.Source.Volume = from * (1f - (float)(Now - start) / seconds);
            yield return null;
        }

        Silence(layer);
    }

    private IEnumerator End()
    {
        foreach (var layer in layers)
            Fade(layer, FadeOut(layer, StopTime));
        while (layers.Exists(layer => layer.Source.IsPlaying))
            yield return null;
        Object.Destroy();
    }

    private void SetPaused(bool isPaused)
    {
        paused = isPaused;
        foreach (var layer in layers)
        {
            if (isPaused)
                layer.Source.Pause();
            else
                layer.Source.Resume();
        }
    }

    private sealed class Layer(AmbientLayer plan, SoundSource source)
    {
        public AmbientLayer Plan { get; } = plan;

        public SoundSource Source { get; } = source;

        public AmbientClip? Clip { get; set; }

        public Routine? Fading { get; set; }

        public bool IsFading => Fading is { IsDone: false };

        public double PlayTime { get; set; }

        public double NextStart { get; set; }

        public float Length { get; set; }

        public float Interval { get; set; }
    }
}

using System.Collections;

namespace MorvaneWorld.Audio;

/// <summary>
/// Plays intro, loop and outro. Each transition starts within one frame, while the previous section fades along its curve.
/// </summary>
public sealed class LoopPlayback : Playback
{
    private enum Section
    {
        None,
        Intro,
        Loop,
        Outro,
    }

    private LoopLayer layer = null!;
    private SoundSource intro = null!;
    private SoundSource loop = null!;
    private SoundSource outro = null!;
    private Section section;
    private double entered;
    private double stopAt = double.PositiveInfinity;
    private bool paused;

    public override void Initialize(Track track)
    {
        layer = PreInit<LoopTrack>(track).Layer;
        intro = AddSource(layer.AudioMixerGroup, layer.Intro.ClipToPlay);
        loop = AddSource(layer.AudioMixerGroup, layer.Loop.ClipToPlay, loops: true);
        outro = AddSource(layer.AudioMixerGroup, layer.Outro);
    }

    public override void Play() => Enter(Section.Intro, intro);

    /// <summary>Switches to the outro at the track's next exit position. Has no effect during the outro.</summary>
    public override void Stop()
    {
        if (!double.IsPositiveInfinity(stopAt))
            return;
        stopAt = section switch
        {
            Section.Intro => Now + UntilNext([.. layer.Intro.OutroExitTimes, layer.Intro.ExitTime], intro),
            Section.Loop => Now + UntilNext(layer.Loop.ExitTimes, loop),
            _ => stopAt,
        };
    }

    public override void Pause()
    {
        paused = true;
        foreach (var source in Sources)
            source.Pause();
    }

    public override void Resume()
    {
        paused = false;
        foreach (var source in Sources)
            source.Resume();
    }

    protected override void OnUpdate()
    {
        if (paused)
            return;
        var isStopping = !double.IsPositiveInfinity(stopAt);
        switch (section)
        {
            case Section.Intro when isStopping ? Now > stopAt : Now - entered > layer.Intro.ExitTime:
                StartRoutine(Leave(intro, layer.Intro.ExitVolume));
                if (isStopping)
                    Enter(Section.Outro, outro);
                else
                    Enter(Section.Loop, loop);
                break;
            case Section.Loop when Now > stopAt:
                StartRoutine(Leave(loop, layer.Loop.ExitVolume));
                Enter(Section.Outro, outro);
                break;
            case Section.Outro when Now - entered > layer.Outro.Length:
                section = Section.None;
                Object.Destroy();
                break;
        }
    }

    private SoundSource[] Sources => [intro, loop, outro];

    /// <summary>Returns the seconds until the next of these positions, or 0 if all have passed.</summary>
    private static float UntilNext(float[] places, SoundSource source)
    {
        var position = source.Position;
        var next = Array.FindIndex(places, place => place > position);
        return next < 0 ? 0f : places[next] - position;
    }

    private void Enter(Section next, SoundSource source)
    {
        section = next;
        entered = Now;
        source.Play();
    }

    private IEnumerator Leave(SoundSource source, Curve volume)
    {
        var start = Now;
        while (Now - start <= volume.Length)
        {
            source.Volume = volume.Evaluate((float)(Now - start));
            yield return null;
        }

        source.Stop();
    }
}

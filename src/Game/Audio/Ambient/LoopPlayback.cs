/*
 * Plays a looping piece of music on four sound sources: intro, loop, climax and outro. Initialize
 * must come first, as it selects the layer and creates the sources; Play then starts the intro and
 * queues the loop behind it. The mixer carries out the queued starts, while OnUpdate notices them
 * afterwards, moves the section on and fades the source left behind. EndAfter queues the outro,
 * either for Stop or when CountRounds has seen enough rounds. After the outro, EndOrPause destroys
 * the object or selects the next variation, which follows after a pause.
 */
using System.Collections;

namespace MorvaneWorld.Audio;

/// <summary>
/// Plays intro, loop and outro. The mixer starts each section exactly at an exit position of the last one, however slow the frames are,
/// while that one fades along its curve.
/// </summary>
public sealed class LoopPlayback : Playback
{
    private const float ClimaxFadeTime = 1.5f;

    /// <summary>The last seconds of an outro, which are nearly silent.</summary>
    private const float Reverberation = 2.5f;

    private static readonly RangedFloat RoundsBeforePause = new(2f, 4f);
    private static readonly RangedFloat PauseLength = new(40f, 90f);

    /// <summary>
    /// The part that OnUpdate believes to be playing. It can lag a frame behind the mixer.
    /// </summary>
    private enum Section
    {
        Intro,
        Loop,
        Outro,
        Pause,
        Ended,
    }

    private LoopTrack track = null!;
    private LoopLayer layer = null!;
    private SoundSource intro = null!;
    private SoundSource loop = null!;
    private SoundSource climax = null!;
    private SoundSource outro = null!;
    private Section section;
    /// <summary>
    /// Includes the round that is playing, so the outro is due at 1, not at 0.
    /// </summary>
    private int roundsLeft;
    private float lastPosition;
    private double pauseEnd;
    /// <summary>
    /// Set once the outro is queued, which may be just for a pause. With isStopped, the object ends
    /// after the outro instead.
    /// </summary>
    private bool isEnding;
    private bool isStopped;
    private bool hasClimax;
    private Tween? climaxFade;
    private bool paused;

    /// <summary>The name of its mixer group.</summary>
    public string Group => track.Layer.AudioMixerGroup;

    /// <summary>Whether there may be pauses between the variations of the track.</summary>
    public bool CanPause { get; set; } = true;

    /// <summary>The piece's variation that plays. Numbers above the last one begin again with the first.</summary>
    public int Variation { get; set; }

    private SoundSource[] Sources => [intro, loop, climax, outro];

    public override void Initialize(Track track)
    {
        this.track = PreInit<LoopTrack>(track);
        intro = AddSource(Group);
        loop = AddSource(Group, loops: true);
        climax = AddSource(Group, loops: true);
        outro = AddSource(Group);
        UseVariation();
    }

    public override void Play()
    {
        Begin(Section.Intro);
        if (track.LeadIn is { } lead)
            intro.PlayAfter(lead.Clip, lead.End, lead.Beat);
        else
            intro.Play();
        loop.PlayAfter(intro, layer.Intro.ExitTime);
    }

    /// <summary>Switches to the outro at the track's next exit position. Has no effect during the outro.</summary>
    public override void Stop()
    {
        if (isStopped)
            return;
        isStopped = true;
        // The start of the loop serves as the last possible exit of the intro.
        if (section == Section.Intro)
            EndAfter(intro, [.. layer.Intro.OutroExitTimes, layer.Intro.ExitTime]);
        else if (section == Section.Loop)
            EndAfter(loop, layer.Loop.ExitTimes);
        else if (section == Section.Pause)
            Object.Destroy();
    }

    public override void FadeOut(float seconds)
    {
        isStopped = true;
        StartRoutine(Steps());

        IEnumerator Steps()
        {
            // Screen time would prolong the fade while frames are slow.
            var clock = Host.Current.Clock;
            for (var start = clock.RealTime; clock.RealTime - start < seconds;)
            {
                // Uses Fade, because Leave may be writing Volume at the same time.
                foreach (var source in Sources)
                    source.Fade = 1f - (float)(clock.RealTime - start) / seconds;
                yield return null;
            }

            Object.Destroy();
        }
    }

    public override void Pause() => SetPaused(true);

    public override void Resume() => SetPaused(false);

    /// <summary>Fades the climax in or out. It keeps the rhythm of the loop.</summary>
    public void SetClimax(bool isOn)
    {
        if (isOn == hasClimax || climax.Clip is null || isEnding || section is not (Section.Intro or Section.Loop))
            return;
        hasClimax = isOn;
        // Switching off merely fades to silence, so a climax that has started keeps running and
        // can return in step with the loop.
        if (!climax.IsPlaying && !climax.IsWaiting)
        {
            climax.Fade = 0f;
            climax.PlayAfter(loop, 0f);
        }

        // Otherwise two tweens would write to the same Fade.
        climaxFade?.Kill();
        climaxFade = Tween.To(() => climax.Fade, value => climax.Fade = value, isOn ? 1f : 0f, ClimaxFadeTime).Unscaled().Of(this);
    }

    protected override void OnUpdate()
    {
        if (paused)
            return;
        switch (section)
        {
            // Checking isEnding matters: EndAfter stops the queued loop, which is then not waiting
            // either and would be taken for one that has started.
            case Section.Intro when isEnding && !outro.IsWaiting:
                Enter(Section.Outro, outro, intro, layer.Intro.ExitVolume);
                break;
            case Section.Intro when !isEnding && !loop.IsWaiting:
                Enter(Section.Loop, loop, intro, layer.Intro.ExitVolume);
                break;
            case Section.Loop when isEnding && !outro.IsWaiting:
                Enter(Section.Outro, outro, loop, layer.Loop.ExitVolume);
                break;
            case Section.Loop when !isEnding && track.Variations.Length > 0:
                CountRounds();
                break;
            // If pauses are forbidden, the quiet tail is skipped: an outro of 20 seconds is left
            // after 17.5. After Stop it plays to its end.
            case Section.Outro when !outro.IsPlaying || (!CanPause && !isStopped && outro.Position > layer.Outro.Length - Reverberation):
                EndOrPause();
                break;
            case Section.Pause when !CanPause:
                // The intro begins softly, which would prolong the silence.
                Begin(Section.Loop);
                loop.Play();
                break;
            case Section.Pause when Now > pauseEnd:
                Play();
                break;
        }
    }

    private void Begin(Section first)
    {
        section = first;
        isEnding = false;
        lastPosition = 0f;
        // The cast drops the fraction: 3.7 gives three rounds, so the outro is queued after the
        // loop has started over twice.
        roundsLeft = (int)RoundsBeforePause.Get();
        // Leave has turned down the sources of the previous pass.
        foreach (var source in Sources)
            source.Volume = 1f;
    }

    private void UseVariation()
    {
        // 0 is the main layer. With two variations, 2 selects Variations[1] and 3 wraps to 0. The
        // number must not be negative, since % keeps the sign and the index would be invalid.
        Variation %= track.Variations.Length + 1;
        layer = Variation == 0 ? track.Layer : track.Variations[Variation - 1];
        intro.Clip = layer.Intro.ClipToPlay;
        loop.Clip = layer.Loop.ClipToPlay;
        climax.Clip = layer.Climax;
        outro.Clip = layer.Outro;
        foreach (var source in Sources)
            source.Clip?.Prepare();
    }

    /// <summary>Plays the outro from the next of these positions, or now if all have passed.</summary>
    private void EndAfter(SoundSource current, float[] exits)
    {
        isEnding = true;
        // The loop is already queued behind the intro and would start along with the outro.
        if (current == intro)
            loop.Stop();
        var position = current.Position;
        // Takes the first match, so exits must ascend. With 4, 8 and 12, position 5 gives 8, while
        // position 13 finds none and is used itself.
        var next = Array.FindIndex(exits, exit => exit > position);
        outro.PlayAfter(current, next < 0 ? position : exits[next]);
    }

    private void Enter(Section next, SoundSource source, SoundSource last, Curve fade)
    {
        section = next;
        StartRoutine(Leave(last, source, fade));
        if (next == Section.Outro)
            StartRoutine(Leave(climax, source, fade));
    }

    /// <summary>
    /// Reads the curve at the position of the next section instead of measuring time, so the fade
    /// stays in step with what is heard. The old source stops when the curve is over or the next
    /// source no longer plays.
    /// </summary>
    private static IEnumerator Leave(SoundSource source, SoundSource next, Curve fade)
    {
        while (next.IsPlaying && next.Position <= fade.Length)
        {
            source.Volume = fade.Evaluate(next.Position);
            yield return null;
        }

        source.Stop();
    }

    private void CountRounds()
    {
        // A lower position than in the last frame means that the loop has started over. The count
        // goes on while pauses are forbidden, so the outro may be queued as soon as CanPause is
        // set.
        if (loop.Position < lastPosition)
            roundsLeft--;
        lastPosition = loop.Position;
        if (roundsLeft <= 1 && CanPause)
            EndAfter(loop, [loop.Clip!.Length]);
    }

    private void EndOrPause()
    {
        if (isStopped || track.Variations.Length == 0)
        {
            section = Section.Ended;
            Object.Destroy();
            return;
        }

        section = Section.Pause;
        pauseEnd = Now + PauseLength.Get();
        // Chosen at the start of the pause, so that the next clips are prepared during the
        // silence.
        Variation++;
        UseVariation();
    }

    private void SetPaused(bool isPaused)
    {
        paused = isPaused;
        foreach (var source in Sources)
        {
            if (isPaused)
                source.Pause();
            else
                source.Resume();
        }
    }
}

/*
 * Drives the volume of each locked source with a routine. Start launches Fade, which moves the
 * volume up from its quiet end and, for a sound that ends by itself, waits and then goes on to
 * FadeOut. A stop enters through TryFadeOut, which replaces the running routine with FadeOut and
 * registers a handler for its end. They share the locks dictionary: Cancel removes an entry and
 * stops its routine, and a finished fade-out removes its own.
 */
using System.Collections;

namespace MorvaneWorld.Audio;

/// <summary>Fades sounds in and out. A source is locked while a fade controls its volume.</summary>
internal sealed class AudioSourceFades
{
    private readonly Dictionary<SoundSource, AudioSourceLockState> locks = [];

    public bool IsLocked(SoundSource source) => locks.ContainsKey(source);

    /// <summary>Must be called after the sound has started.</summary>
    public void Start(IPlayableAudio audio, SoundSource source)
    {
        var state = new AudioSourceLockState(audio, source);
        state.EffectCoroutine = RoutineRunner.PlayRoutine(Fade(state));
        locks[source] = state;
    }

    /// <summary>Unlocks a source without completing its fade.</summary>
    public void Cancel(SoundSource source)
    {
        if (locks.Remove(source, out var state))
            state.EffectCoroutine?.Stop();
    }

    /// <summary>Fades a source out before it is stopped. Returns false if it has no fade and must be stopped immediately.</summary>
    public bool TryFadeOut(SoundSource source, Action<SoundSource> onFinished)
    {
        if (!locks.TryGetValue(source, out var state))
            return false;
        // A second stop joins the fade-out under way instead of starting another from the lowered
        // volume.
        if (state.IsFadingOut)
        {
            state.OnFadingOutFinished += onFinished;
            return true;
        }

        if (state.Audio.FadeOutData is not { Enabled: true } fade || source.Clip is null)
            return false;
        // Two routines must not write the same volume. FadeOut starts from the current one, so a
        // sound stopped halfway through its fade-in does not jump.
        state.EffectCoroutine?.Stop();
        state.OnFadingOutFinished += onFinished;
        state.EffectCoroutine = RoutineRunner.PlayRoutine(FadeOut(state, fade, Now(fade)));
        return true;
    }

    /// <summary>Fades a sound in, and out before its clip ends.</summary>
    private IEnumerator Fade(AudioSourceLockState state)
    {
        var source = state.AudioSource;
        // Gives Start time to store the lock that the next check reads, even if the routine begins
        // at once.
        yield return null;
        if (source.IsDestroyed || locks.GetValueOrDefault(source) != state)
            yield break;
        var fadeIn = state.Audio.FadeInData;
        var fadeOut = state.Audio.FadeOutData;
        var endsQuietly = !state.Audio.Loop && fadeOut is { Enabled: true } && source.Clip is not null;
        // For a 10-second clip and a 2-second fade-out, with the clock at 100, this is 108.
        var fadeOutStart = endsQuietly ? Now(fadeOut!) + source.Clip!.Length - fadeOut!.Duration : 0.0;
        if (fadeIn is { Enabled: true })
        {
            var target = source.Volume;
            var low = target * fadeIn.VolumePercent;
            var start = Now(fadeIn);
            source.Volume = low;
            while (Now(fadeIn) < start + fadeIn.Duration)
            {
                yield return null;
                source.Volume = float.Lerp(low, target, Part(start, fadeIn));
            }

            source.Volume = target;
            if (!endsQuietly)
                locks.Remove(source);
        }

        if (!endsQuietly)
            yield break;
        while (Now(fadeOut!) < fadeOutStart && !state.IsFadingOut)
            yield return null;
        // Passes the planned start, not the current time: begun at 108.5 instead of 108, a
        // 2-second fade is already a quarter done and still ends at 110.
        if (!state.IsFadingOut)
            yield return FadeOut(state, fadeOut!, fadeOutStart);
    }

    private IEnumerator FadeOut(AudioSourceLockState state, FadeData fade, double start)
    {
        var source = state.AudioSource;
        if (source.IsDestroyed)
            yield break;
        state.IsFadingOut = true;
        var from = source.Volume;
        var target = from * fade.VolumePercent;
        while (Now(fade) < start + fade.Duration)
        {
            yield return null;
            source.Volume = float.Lerp(from, target, Part(start, fade));
        }

        // Needed if the fade's time was over before the loop began, so that its body never ran.
        source.Volume = target;
        // Removed first, because the handler may request a source.
        locks.Remove(source);
        state.FadingOutFinished();
    }

    private static double Now(FadeData fade)
    {
        var clock = Host.Current.Clock;
        return fade.UseUnscaledTime ? clock.RealTime : clock.GameTime;
    }

    /// <summary>
    /// Duration is above zero here, because only enabled fades get this far.
    /// </summary>
    private static float Part(double start, FadeData fade) =>
        (float)Math.Clamp((Now(fade) - start) / fade.Duration, 0.0, 1.0);
}

using System.Collections;
using MorvaneWorld.Core;

namespace MorvaneWorld.Audio;

internal readonly record struct PlayAudioRequest(PlayAudioSignal Signal, MixerGroup? Group);

/// <summary>
/// Assigns sources to sounds and tracks them by id. A source is idle in the pool, in use under an id, or in use and locked by a fade.
/// </summary>
public sealed class AudioSourceDistributor : ITickable
{
    private const int CleanupFrameInterval = 18_000;
    private const int CleanupBatchSize = 5;
    private const int EmergencyCleanupThreshold = 50;
    private const int MaxPoolSize = 30;
    private const int ResolvePerTick = 30;

    private readonly Queue<PlayAudioRequest> playRequests = new();
    private readonly Dictionary<string, LinkedList<SoundSource>> activeAudioSources = [];
    private readonly Dictionary<SoundSource, AudioSourceLockState> locks = [];
    private readonly List<SoundSource> freeAudioSources = [];
    private readonly AudioEaser audioEaser = new();
    private SceneObject container = null!;
    private bool cleaningUp;
    private int cleanupFrame;

    /// <summary>The number of sources, including idle ones.</summary>
    public int SourceCount => freeAudioSources.Count + activeAudioSources.Values.Sum(sources => sources.Count);

    public void SetAudioSourceContainer(SceneObject audioSourceContainer) => container = audioSourceContainer;

    internal void OnPlayAudioSignal(PlayAudioRequest request) => playRequests.Enqueue(request);

    public void OnStopAudioSignal(StopAudioSignal signal)
    {
        if (signal.Behaviour == StopAudioSignal.SBehaviour.Default)
        {
            Stop(signal.Id!, signal.EaseData);
            return;
        }

        foreach (var id in activeAudioSources.Keys.Where(id => AudioEventUtilities.OfTheSameRoot(id, signal.Id!)).ToArray())
            Stop(id, signal.EaseData);
    }

    public void OnSkipAudioTimeSignal(SkipAudioTimeSignal signal)
    {
        if (!activeAudioSources.TryGetValue(signal.Id!, out var sources))
            return;
        foreach (var source in sources)
        {
            if (source.IsPlaying)
                source.Position += signal.TimeSkipped;
        }
    }

    public void Tick()
    {
        if (!cleaningUp && playRequests.Count > 0)
            ResolveRequests();
        if (++cleanupFrame >= CleanupFrameInterval && !cleaningUp)
            RoutineRunner.PlayRoutine(CleanUp());
    }

    private void ResolveRequests()
    {
        for (var left = Math.Min(ResolvePerTick, playRequests.Count); left > 0; left--)
        {
            var request = playRequests.Dequeue();
            Guard.Run(() => Serve(request), $"playing {request.Signal.PlayableAudio}");
        }

        if (SourceCount > EmergencyCleanupThreshold && !cleaningUp)
            RoutineRunner.PlayRoutine(CleanUp());
    }

    private void Serve(PlayAudioRequest request)
    {
        var (signal, group) = request;
        var audio = signal.PlayableAudio;
        if (!activeAudioSources.TryGetValue(signal.Id!, out var sources))
            activeAudioSources[signal.Id!] = sources = new LinkedList<SoundSource>();
        if (audio.FadeInData is { Enabled: true } || audio.FadeOutData is { Enabled: true })
        {
            var fading = TakeFreeSource();
            sources.AddLast(fading);
            audio.Play(fading, group);
            var state = new AudioSourceLockState(audio, fading);
            state.EffectCoroutine = RoutineRunner.PlayRoutine(Fade(state));
            locks[fading] = state;
            return;
        }

        var (idle, isSounding) = FindIdle(sources);
        if (isSounding)
        {
            if (signal.PlayInParallel)
                audio.PlayParallel(sources.First!.Value, group);
            return;
        }

        if (idle is null)
            sources.AddLast(idle = TakeFreeSource());
        if (signal.PlayInParallel)
            audio.PlayParallel(idle, group);
        else
            audio.Play(idle, group);
    }

    /// <summary>Returns the first silent source, or whether a source without a fade is already playing.</summary>
    private (SoundSource? Idle, bool IsSounding) FindIdle(LinkedList<SoundSource> sources)
    {
        foreach (var source in sources)
        {
            if (source.IsDestroyed)
                continue;
            if (!source.IsPlaying)
                return (source, false);
            if (!locks.ContainsKey(source))
                return (null, true);
        }

        return (null, false);
    }

    private SoundSource TakeFreeSource()
    {
        while (freeAudioSources.Count > 0)
        {
            var source = freeAudioSources[^1];
            freeAudioSources.RemoveAt(freeAudioSources.Count - 1);
            if (source.IsDestroyed)
                continue;
            source.Enabled = true;
            return source;
        }

        return container.Add<SoundSource>();
    }

    private void Release(SoundSource source)
    {
        audioEaser.Forget(source);
        if (locks.Remove(source, out var state))
            state.EffectCoroutine?.Stop();
        if (source.IsDestroyed)
            return;
        source.Clip = null;
        source.Group = null;
        source.Loop = false;
        (source.Volume, source.Pitch, source.Pan) = (1f, 1f, 0f);
        source.Enabled = false;
        freeAudioSources.Add(source);
    }

    private void Stop(string id, EaseData? easeData)
    {
        if (!activeAudioSources.TryGetValue(id, out var sources))
            return;
        if (easeData is null)
            StopNow(id);
        else
            audioEaser.EaseAudio(id, easeData, sources, StopNow);
    }

    private void StopNow(string id)
    {
        audioEaser.Cancel(id);
        if (!activeAudioSources.Remove(id, out var sources))
            return;
        foreach (var source in sources)
        {
            if (source.IsDestroyed)
                continue;
            if (!locks.TryGetValue(source, out var state))
            {
                StopAndRelease(source);
            }
            else if (state.IsFadingOut)
            {
                state.OnFadingOutFinished += StopAndRelease;
            }
            else if (state.Audio.FadeOutData is { Enabled: true } fade && source.Clip is not null)
            {
                state.EffectCoroutine?.Stop();
                state.OnFadingOutFinished += StopAndRelease;
                state.EffectCoroutine = RoutineRunner.PlayRoutine(FadeOut(state, fade, Now(fade)));
            }
            else
            {
                StopAndRelease(source);
            }
        }

        sources.Clear();
    }

    private void StopAndRelease(SoundSource source)
    {
        source.Stop();
        Release(source);
    }

    /// <summary>Fades a sound in, and out before its clip ends.</summary>
    private IEnumerator Fade(AudioSourceLockState state)
    {
        var source = state.AudioSource;
        yield return null;
        if (source.IsDestroyed || locks.GetValueOrDefault(source) != state)
            yield break;
        var (fadeIn, fadeOut) = (state.Audio.FadeInData, state.Audio.FadeOutData);
        var endsQuietly = !state.Audio.Loop && fadeOut is { Enabled: true } && source.Clip is not null;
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

    private static float Part(double start, FadeData fade) =>
        (float)Math.Clamp((Now(fade) - start) / fade.Duration, 0.0, 1.0);

    /// <summary>Returns silent sources to the pool, a few per frame.</summary>
    private IEnumerator CleanUp()
    {
        cleanupFrame = 0;
        cleaningUp = true;
        var processed = 0;
        foreach (var sources in activeAudioSources.Values.ToArray())
        {
            if (++processed % CleanupBatchSize == 0)
                yield return null;
            for (var node = sources.First; node is not null;)
            {
                // If the id was stopped between two frames, its sources are already in the pool.
                var (source, next) = (node.Value, node.Next);
                if (node.List is null)
                    break;
                if (source.IsDestroyed || !source.IsPlaying)
                {
                    sources.Remove(node);
                    Release(source);
                }

                node = next;
                if (++processed % CleanupBatchSize == 0)
                    yield return null;
            }
        }

        yield return null;
        for (var surplus = freeAudioSources.Count - MaxPoolSize; surplus > 0; surplus--)
        {
            freeAudioSources[0].Destroy();
            freeAudioSources.RemoveAt(0);
        }

        cleaningUp = false;
    }
}

/*
 * Plays sounds on pooled sources and takes the sources back once they are stopped or silent. Play
 * requests only enter a queue; Tick passes up to 30 of them to Serve, which reuses an idle source
 * of the id or takes one from the pool. Stop signals act without the queue, directly or through an
 * easer, and StopNow lets a fade-out finish before Release resets the source. CleanUp spreads over
 * several frames, and requests wait in the queue until it is done. SetAudioSourceContainer must be
 * called before a request needs a new source.
 */
using System.Collections;

namespace MorvaneWorld.Audio;

internal readonly record struct PlayAudioRequest(PlayAudioSignal Signal, MixerGroup? Group);

/// <summary>
/// Assigns sources to sounds and tracks them by id. A source is idle in the pool, in use under an id, or in use and locked by a fade.
/// </summary>
public sealed class AudioSourceDistributor : ITickable
{
    /// <summary>
    /// Counted in ticks: 18,000 is five minutes at 60 ticks per second.
    /// </summary>
    private const int CleanupFrameInterval = 18_000;
    private const int CleanupBatchSize = 5;
    private const int EmergencyCleanupThreshold = 50;
    private const int MaxPoolSize = 30;
    private const int ResolvePerTick = 30;

    private readonly Queue<PlayAudioRequest> playRequests = new();
    private readonly Dictionary<string, LinkedList<SoundSource>> activeAudioSources = [];
    private readonly List<SoundSource> freeAudioSourcesPool = [];
    private readonly AudioSourceFades fades = new();
    private readonly AudioEaser audioEaser = new();
    private SceneObject container = null!;
    private bool cleaningUp;
    private int cleanupFrame;

    /// <summary>The number of sources, including idle ones.</summary>
    public int SourceCount => freeAudioSourcesPool.Count + activeAudioSources.Values.Sum(sources => sources.Count);

    public void SetAudioSourceContainer(SceneObject audioSourceContainer) => container = audioSourceContainer;

    internal void OnPlayAudioSignal(PlayAudioRequest request) => playRequests.Enqueue(request);

    public void OnStopAudioSignal(StopAudioSignal signal)
    {
        if (signal.Behaviour == StopAudioSignal.SBehaviour.Default)
        {
            Stop(signal.Id!, signal.EaseData);
            return;
        }

        // The id "hit" stops "hit" and "hit*42" but not "hitter*42". The ids are copied first
        // because Stop can remove entries from the dictionary.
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
        // The count is fixed before the loop: of 45 waiting requests, 30 are served now and 15
        // stay for the next tick.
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
        // A fading sound gets a source of its own, because the fade takes over that source's
        // volume. Play comes before Start, since the fade reads the clip and volume that Play
        // sets.
        if (audio.FadeInData is { Enabled: true } || audio.FadeOutData is { Enabled: true })
        {
            var fading = TakeFreeSource();
            sources.AddLast(fading);
            audio.Play(fading, group);
            fades.Start(audio, fading);
            return;
        }

        var (idle, isSounding) = FindIdle(sources);
        if (isSounding)
        {
            // The id is already sounding, so a parallel request is laid over it as a one-shot, and
            // any other is dropped.
            if (signal.PlayInParallel)
                audio.PlayParallel(sources.First!.Value, group);
            return;
        }

        // No source of the id is idle: the list is empty, or holds only destroyed sources and
        // playing ones under a fade.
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
            if (!fades.IsLocked(source))
                return (null, true);
        }

        return (null, false);
    }

    private SoundSource TakeFreeSource()
    {
        while (freeAudioSourcesPool.Count > 0)
        {
            var source = freeAudioSourcesPool[^1];
            freeAudioSourcesPool.RemoveAt(freeAudioSourcesPool.Count - 1);
            if (source.IsDestroyed)
                continue;
            source.Enabled = true;
            return source;
        }

        return container.Add<SoundSource>();
    }

    private void Release(SoundSource source)
    {
        // Done before the check below, so that destroyed sources are forgotten too.
        audioEaser.Forget(source);
        fades.Cancel(source);
        if (source.IsDestroyed)
            return;
        // The next sound may not set everything: SimplifiedAudioEvent leaves pitch and pan alone
        // and would inherit them.
        source.Clip = null;
        source.Group = null;
        source.Loop = false;
        source.Volume = 1f;
        source.Fade = 1f;
        source.Pitch = 1f;
        source.Pan = 0f;
        source.Enabled = false;
        freeAudioSourcesPool.Add(source);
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
        // Removed before the sources fade out, so a new request for this id starts a fresh list
        // while the old sound dies away.
        if (!activeAudioSources.Remove(id, out var sources))
            return;
        foreach (var source in sources)
        {
            if (!source.IsDestroyed && !fades.TryFadeOut(source, StopAndRelease))
                StopAndRelease(source);
        }

        // Detaches the nodes, which tells a CleanUp paused in this list to leave it.
        sources.Clear();
    }

    /// <summary>
    /// Also the handler at the end of a fade-out. The lock is gone by then, so Release does not
    /// cancel the routine that is calling it.
    /// </summary>
    private void StopAndRelease(SoundSource source)
    {
        source.Stop();
        Release(source);
    }

    /// <summary>Returns silent sources to the pool, a few per frame.</summary>
    private IEnumerator CleanUp()
    {
        cleanupFrame = 0;
        cleaningUp = true;
        var processed = 0;
        foreach (var sources in activeAudioSources.Values.ToArray())
        {
            // Ids and sources share the counter: with three sources per id, the first id and its
            // sources make 4, and the second id brings the pause.
            if (++processed % CleanupBatchSize == 0)
                yield return null;
            for (var node = sources.First; node is not null;)
            {
                // If the id was stopped between two frames, its sources are already in the pool.
                var source = node.Value;
                // Read before the removal, because Remove clears the links of the node.
                var next = node.Next;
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

        // Most ids belong to an owner and are never used again.
        foreach (var (id, sources) in activeAudioSources)
        {
            // Dictionary permits Remove during enumeration, and no ids are added because requests
            // are held back.
            if (sources.Count == 0)
                activeAudioSources.Remove(id);
        }

        yield return null;
        // With 34 idle sources, the first four are destroyed. TakeFreeSource works from the other
        // end, so these have been idle longest.
        for (var surplus = freeAudioSourcesPool.Count - MaxPoolSize; surplus > 0; surplus--)
        {
            freeAudioSourcesPool[0].Destroy();
            freeAudioSourcesPool.RemoveAt(0);
        }

        cleaningUp = false;
    }
}

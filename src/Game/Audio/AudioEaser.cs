namespace MorvaneWorld.Audio;

/// <summary>Fades out all sources of an id before stopping them.</summary>
internal sealed class AudioEaser
{
    private readonly Dictionary<string, Tween> stoppingIds = [];
    private readonly HashSet<SoundSource> fadingSources = [];

    public bool CanBeEasedOut(string id) => !stoppingIds.ContainsKey(id);

    public void EaseAudio(string id, EaseData easeData, IReadOnlyCollection<SoundSource> sources, Action<string> onFinished)
    {
        if (!CanBeEasedOut(id))
            return;
        var easing = sources.ToArray();
        fadingSources.UnionWith(easing);
        stoppingIds[id] = Tween.To(() => 1f, SetVolume, 0f, easeData.Duration)
            .Ease(easeData.Ease)
            .OnEnd(() =>
            {
                stoppingIds.Remove(id);
                foreach (var source in easing)
                    Forget(source);
            })
            .OnComplete(() => onFinished(id));

        void SetVolume(float part)
        {
            foreach (var source in easing)
            {
                // A source that was released in the meantime may be playing another sound.
                if (fadingSources.Contains(source))
                    source.Fade = part;
            }
        }
    }

    /// <summary>Must be called when the id is stopped without a fade, or the fade would affect its next sound.</summary>
    public void Cancel(string id)
    {
        if (stoppingIds.TryGetValue(id, out var tween))
            tween.Kill();
    }

    public void Forget(SoundSource source) => fadingSources.Remove(source);
}

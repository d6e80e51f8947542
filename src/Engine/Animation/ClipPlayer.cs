namespace MorvaneWorld.Engine.Animation;

/// <summary>Plays named clips on its object one at a time, without states or parameters.</summary>
public sealed class ClipPlayer : Component
{
    private const string Nothing = "";

    private readonly LayerPlan clips;
    private readonly AnimatorPlan plan = new();
    private readonly Queue<(string Name, float Fade)> queue = new();
    private Animator? animator;

    public ClipPlayer()
    {
        clips = plan.Layer("clips");
        clips.State(Nothing);
    }

    /// <summary>Name of the clip that plays when the object is switched on, and when none is named.</summary>
    public string? Default { get; set; }

    public bool IsUnscaled { get; set; }

    public bool IsPlaying => Current is { } state && (state.Loops || state.NormalizedTime < 1f);

    private AnimatorStateInfo? Current => animator?.GetState() is { Name: not Nothing } state ? state : null;

    /// <summary>A clip under its own name or another. The first one of a name stays.</summary>
    public void Add(Clip clip, string? name = null)
    {
        if (!Has(name ?? clip.Name))
            clips.State(name ?? clip.Name, clip);
    }

    public bool Has(string name) => clips.Find(Animator.Hash(name)) is not null;

    public bool IsPlayingClip(string name) => IsPlaying && Current?.Name == name;

    /// <summary>From its start. One that is not there is ignored.</summary>
    public void Play(string? name = null) => CrossFade(name, 0f);

    public void CrossFade(string? name = null, float seconds = 0.3f)
    {
        queue.Clear();
        Begin(name ?? Default, seconds);
    }

    /// <summary>After what plays now and what was queued before. A looping clip has no end to wait for.</summary>
    public void CrossFadeQueued(string name, float seconds = 0.3f)
    {
        if (IsPlaying)
            queue.Enqueue((name, seconds));
        else
            Begin(name, seconds);
    }

    public void Stop()
    {
        queue.Clear();
        animator?.Play(Nothing);
    }

    public void Stop(string name)
    {
        if (Current?.Name == name)
            Stop();
    }

    protected internal override void OnEnabled()
    {
        animator ??= Object.Add(new Animator(plan));
        animator.IsUnscaled = IsUnscaled;
        if (Default is not null)
            Play();
    }

    protected internal override void OnUpdate()
    {
        if (queue.Count == 0 || IsPlaying)
            return;
        var (name, fade) = queue.Dequeue();
        Begin(name, fade);
    }

    private void Begin(string? name, float fade)
    {
        if (name is not null && Has(name))
            animator?.CrossFade(name, fade, layer: 0);
    }
}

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

    /// <summary>Name of the default clip, which plays when the object is activated.</summary>
    public string? Default { get; set; }

    public bool IsUnscaled { get; set; }

    public bool IsPlaying => Current is { } state && (state.Loops || state.NormalizedTime < 1f);

    private AnimatorStateInfo? Current => animator?.GetState() is { Name: not Nothing } state ? state : null;

    /// <summary>Adds a clip under its own name or another. If the name is taken, the first clip stays.</summary>
    public void Add(Clip clip, string? name = null)
    {
        if (!Has(name ?? clip.Name))
            clips.State(name ?? clip.Name, clip);
    }

    public bool Has(string name) => clips.Find(Animator.Hash(name)) is not null;

    /// <summary>Plays a clip from its start. Unknown names are ignored.</summary>
    public void Play(string? name = null) => CrossFade(name, 0f);

    public void CrossFade(string? name = null, float seconds = 0.3f)
    {
        queue.Clear();
        Begin(name ?? Default, seconds);
    }

    /// <summary>Queues a clip after the current and earlier queued ones. A looping clip never ends, so it blocks the queue.</summary>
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

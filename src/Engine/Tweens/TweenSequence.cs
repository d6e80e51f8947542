namespace MorvaneWorld.Engine;

/// <summary>
/// Runs steps of one or more parallel tweens one after the other. The tweens of a step are created when it begins, and so start from the
/// values of that moment.
/// <code>
/// new TweenSequence()
///     .Then(() => group.FadeTo(1f, 0.2f), () => panel.ScaleTo(1f, 0.3f))
///     .Wait(1f)
///     .Then(() => group.FadeTo(0f, 0.2f))
///     .OnComplete(…)
/// </code>
/// </summary>
public sealed class TweenSequence : IAwaitable, IDisposable
{
    private readonly Queue<Func<Tween>[]> steps = new();
    private readonly List<Tween> running = [];
    private readonly bool isUnscaled;
    private bool isFinishing;
    private Action? completed;
    private Action? ended;

    /// <param name="isUnscaled">Ignores the time scale, also for all tweens of the sequence.</param>
    public TweenSequence(bool isUnscaled = false)
    {
        this.isUnscaled = isUnscaled;
        // Starts with an empty step, so that steps can be added before the next frame.
        Run([() => Tween.Call(0f, () => { })]);
    }

    public bool IsDone { get; private set; }

    /// <summary>Adds a step. Several tweens of one step run in parallel.</summary>
    public TweenSequence Then(params Func<Tween>[] together)
    {
        steps.Enqueue(together);
        return this;
    }

    public TweenSequence Wait(float seconds) => Then(() => Tween.Call(seconds, () => { }));

    /// <summary>Called when the last tween has finished, but not if one of them was killed.</summary>
    public TweenSequence OnComplete(Action action)
    {
        completed += action;
        return this;
    }

    /// <summary>Called when the sequence ends, whether finished or killed.</summary>
    public TweenSequence OnEnd(Action action)
    {
        ended += action;
        return this;
    }

    public void Kill()
    {
        if (IsDone)
            return;
        IsDone = true;
        steps.Clear();
        foreach (var tween in running.ToArray())
            tween.Kill();
        ended?.Invoke();
    }

    /// <summary>Jumps to the end of all remaining steps.</summary>
    public void Finish()
    {
        isFinishing = true;
        foreach (var tween in running.ToArray())
            tween.Finish();
    }

    void IDisposable.Dispose() => Kill();

    private void Run(Func<Tween>[] together)
    {
        var made = Array.ConvertAll(together, make => make());
        running.AddRange(made);
        foreach (var tween in made)
        {
            if (isUnscaled)
                tween.Unscaled();
            var hasArrived = false;
            tween.OnComplete(() => hasArrived = true).OnEnd(() => End(tween, hasArrived));
        }

        if (isFinishing)
        {
            foreach (var tween in made)
                tween.Finish();
        }
    }

    private void End(Tween tween, bool hasArrived)
    {
        running.Remove(tween);
        if (!hasArrived)
            Kill();
        if (IsDone || running.Count > 0)
            return;
        if (steps.TryDequeue(out var next))
        {
            Run(next);
            return;
        }

        IsDone = true;
        completed?.Invoke();
        ended?.Invoke();
    }
}

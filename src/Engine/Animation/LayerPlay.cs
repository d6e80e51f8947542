namespace MorvaneWorld.Engine.Animation;

/// <summary>Playback of one layer by one animator: the current state and the one it is fading to.</summary>
internal sealed class LayerPlay
{
    /// <summary>Limits the transitions per frame, since states without length may form a cycle.</summary>
    private const int MaxChanges = 32;

    private readonly Animator animator;
    private float fadeLength;
    private float fadeTime;

    public LayerPlay(Animator animator, LayerPlan plan)
    {
        this.animator = animator;
        Plan = plan;
        Weight = plan.Weight;
        Current = Enter(plan.States[0], 0.0);
    }

    public LayerPlan Plan { get; }

    public float Weight { get; set; }

    public StatePlay Current { get; private set; }

    public StatePlay? Next { get; private set; }

    public void Play(AnimatorState state, float fade, float from)
    {
        animator.DiscardEvents(this);
        Current.IsSilent = true;
        if (Next is { } halfWay)
        {
            halfWay.IsSilent = true;
            // Continue from the state that has the greater weight.
            if (fadeTime > fadeLength / 2f)
                Current = halfWay;
        }

        Begin(Enter(state, from), fade);
    }

    public void Advance(float seconds)
    {
        for (var changes = 0; changes < MaxChanges; changes++)
        {
            if (Next is null && FindChange() is { } change)
                StartTransition(change);
            if (seconds <= 0f)
                return;
            if (Next is { } next)
            {
                var step = MathF.Min(seconds, fadeLength - fadeTime);
                Move(Current, step);
                Move(next, step);
                fadeTime += step;
                seconds -= step;
                if (fadeTime < fadeLength)
                    return;
                Current = next;
                Next = null;
            }
            else
            {
                seconds -= MoveToNextTransition(seconds);
            }
        }
    }

    /// <summary>Applies the current states to the object, later ones over earlier ones.</summary>
    public void Apply()
    {
        if (Weight <= 0f)
            return;
        var fadedIn = Next is null ? 0f : fadeTime / fadeLength;
        // A partial clip fades out to the pose below it, because the next clip may not animate the same parts.
        Apply(Current, Weight * (1f - fadedIn), DominantClip(Current.State) is { IsPartial: true } ? 0f : Weight * fadedIn);
        if (Next is { } next)
            Apply(next, Weight * fadedIn, 0f);
    }

    public AnimatorStateInfo Describe(StatePlay play)
    {
        var clip = DominantClip(play.State);
        return new AnimatorStateInfo(play.State.Name, (float)play.Phase, Length(play.State), clip is { Loops: true });
    }

    private StatePlay Enter(AnimatorState state, double phase)
    {
        foreach (var (_, clip) in state.Clips)
            animator.Actual(clip).Begin(animator);
        return new StatePlay(state, phase);
    }

    private void Begin(StatePlay play, float fade)
    {
        if (fade > 0f)
        {
            fadeTime = 0f;
            fadeLength = fade;
            Next = play;
        }
        else
        {
            Current = play;
            Next = null;
        }
    }

    private void StartTransition(StateTransition change)
    {
        foreach (var condition in change.Conditions)
            animator.UseTrigger(condition.Parameter);
        // A state that is left before its first frame still raises the events at its start.
        if (Current.IsFresh)
            MoveTo(Current, Current.Phase);
        // A state that is interrupted raises no more events. One that has played to its end may still raise its last events during the
        // fade.
        Current.IsSilent = change.After is null;
        Begin(Enter(Plan.Find(Animator.Hash(change.Target))!, 0.0), change.Fade);
    }

    private StateTransition? FindChange()
    {
        // Loops by index here and below: enumerating through the interface would allocate in each frame.
        for (var i = 0; i < Plan.FromAnywhere.Count; i++)
        {
            var change = Plan.FromAnywhere[i];
            if (animator.AreMet(change.Conditions)
                && (change.Target != Current.State.Name || animator.HasTrigger(change.Conditions)))
                return change;
        }

        var changes = Current.State.Changes;
        for (var i = 0; i < changes.Count; i++)
        {
            var change = changes[i];
            if (Current.Phase >= (change.After ?? 0f) && animator.AreMet(change.Conditions))
                return change;
        }

        return null;
    }

    /// <summary>Stops exactly at a due transition, so that the next state gets the rest of a long frame.</summary>
    private float MoveToNextTransition(float seconds)
    {
        var rate = Rate(Current.State);
        var end = double.PositiveInfinity;
        var changes = Current.State.Changes;
        for (var i = 0; i < changes.Count; i++)
        {
            var change = changes[i];
            if (change.After is { } after && after > Current.Phase && after < end && animator.AreMet(change.Conditions))
                end = after;
        }

        if (Current.Phase + seconds * rate < end)
        {
            Move(Current, seconds);
            return seconds;
        }

        var step = (float)((end - Current.Phase) / rate);
        MoveTo(Current, end);
        return step;
    }

    private void Move(StatePlay play, float seconds)
    {
        var rate = Rate(play.State);
        if (seconds > 0f && rate > 0.0)
            MoveTo(play, double.IsPositiveInfinity(rate) ? Math.Max(1.0, play.Phase) : play.Phase + seconds * rate);
    }

    private void MoveTo(StatePlay play, double phase)
    {
        var from = play.Phase;
        play.Phase = phase;
        if (!play.IsSilent && DominantClip(play.State) is { Events.Count: > 0 } clip)
            Collect(play, clip, from, phase);
        play.IsFresh = false;
    }

    private void Collect(StatePlay play, Clip clip, double from, double to)
    {
        var lastRound = clip.Loops ? Math.Floor(to) : 0.0;
        for (var round = clip.Loops ? Math.Floor(from) - 1.0 : 0.0; round <= lastRound; round++)
        {
            for (var i = 0; i < clip.Events.Count; i++)
            {
                var clipEvent = clip.Events[i];
                var at = round + (clip.Length > 0f ? (double)clipEvent.Time / clip.Length : 0.0);
                if (at <= to && (at > from || (play.IsFresh && at == from)))
                    animator.QueueEvent(this, clipEvent);
            }
        }
    }

    /// <summary>Rounds per second; infinite for a state without length.</summary>
    private double Rate(AnimatorState state)
    {
        var length = Length(state);
        return length > 0f ? Math.Max(0f, state.Speed) / length : double.PositiveInfinity;
    }

    private float Length(AnimatorState state)
    {
        var (first, second, share) = Mix(state);
        return second is null ? first?.Length ?? 0f : float.Lerp(first!.Length, second.Length, share);
    }

    private Clip? DominantClip(AnimatorState state)
    {
        var (first, second, share) = Mix(state);
        return second is not null && share > 0.5f ? second : first;
    }

    /// <summary>The one or two clips selected by the blend parameter, and the weight of the second.</summary>
    private (Clip? First, Clip? Second, float Share) Mix(AnimatorState state)
    {
        var clips = state.Clips;
        if (clips.Count == 0)
            return default;
        if (state.BlendParameter is not { } parameter || clips.Count == 1)
            return (animator.Actual(clips[0].Clip), null, 0f);
        var value = animator.GetFloat(parameter);
        var next = 0;
        while (next < clips.Count && clips[next].At <= value)
            next++;
        if (next == 0 || next == clips.Count)
            return (animator.Actual(clips[Math.Max(0, next - 1)].Clip), null, 0f);
        var before = clips[next - 1];
        var after = clips[next];
        return (animator.Actual(before.Clip), animator.Actual(after.Clip), (value - before.At) / (after.At - before.At));
    }

    /// <param name="share">Its weight in the final pose.</param>
    /// <param name="later">The total weight of the clips applied after it. They reduce its influence, which is compensated here.</param>
    private void Apply(StatePlay play, float share, float later)
    {
        var (first, second, mix) = Mix(play.State);
        if (first is null)
            return;
        ApplyClip(first, play.Phase, share * (1f - mix), later + share * mix);
        if (second is not null)
            ApplyClip(second, play.Phase, share * mix, later);
    }

    private void ApplyClip(Clip clip, double phase, float share, float later)
    {
        var weight = later >= 1f ? 0f : share / (1f - later);
        if (weight <= 0f)
            return;
        var place = clip.Loops ? phase - Math.Floor(phase) : Math.Min(phase, 1.0);
        clip.Apply(animator, (float)(place * clip.Length), weight);
    }
}

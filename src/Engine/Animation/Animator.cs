namespace MorvaneWorld.Engine.Animation;

/// <summary>
/// Runs the state machine of an <see cref="AnimatorPlan"/> on its object: evaluates transitions, applies the clips and raises their
/// events. On a destroyed or inactive object every call is ignored; reactivating the object restarts the state machine.
/// </summary>
public sealed class Animator : Component
{
    private readonly Dictionary<int, float> values = [];
    private readonly Dictionary<Clip, Clip> overrides = [];
    private readonly Dictionary<string, Transform?> parts = [];
    private readonly List<(LayerPlay Layer, ClipEvent? Event)> queuedEvents = [];
    private LayerPlay[] layers = [];
    private bool needsRebind = true;
    private bool hasReceiver;

    public Animator()
    {
    }

    public Animator(AnimatorPlan plan) => Plan = plan;

    public AnimatorPlan? Plan
    {
        get;
        set
        {
            if (value is not null)
                Check(value);
            field = value;
            if (IsActiveAndEnabled)
                Rebind();
            else
                needsRebind = true;
        }
    }

    /// <summary>0 pauses it.</summary>
    public float Speed { get; set; } = 1f;

    /// <summary>Ignores the time scale, for windows and other UI.</summary>
    public bool IsUnscaled { get; set; }

    /// <summary>Incremented by <see cref="Rebind"/>, so that motions know when to look up their targets again.</summary>
    public int Binding { get; private set; }

    /// <summary>All clips of the plan, with replacements applied.</summary>
    public IEnumerable<Clip> Clips => Plan?.Clips.Select(Actual) ?? [];

    public IEnumerable<AnimatorParameter> Parameters => Plan?.Parameters ?? [];

    /// <summary>Every clip of the plan with its replacement, or itself.</summary>
    public IEnumerable<(Clip Base, Clip Replacement)> Overrides =>
        Plan?.Clips.Select(clip => (clip, Actual(clip))) ?? [];

    private bool IsInPlay => !IsDestroyed && Object is { ActiveInHierarchy: true };

    /// <summary>The hash by which parameters and states can be addressed instead of their name.</summary>
    public static int Hash(string name)
    {
        var hash = 2166136261u;
        foreach (var letter in name)
            hash = (hash ^ letter) * 16777619u;
        return (int)hash;
    }

    public void SetTrigger(string name) => Set(Hash(name), 1f);

    public void SetTrigger(int hash) => Set(hash, 1f);

    public void ResetTrigger(string name) => Set(Hash(name), 0f);

    public void ResetTrigger(int hash) => Set(hash, 0f);

    public void SetBool(string name, bool value) => Set(Hash(name), value ? 1f : 0f);

    public void SetBool(int hash, bool value) => Set(hash, value ? 1f : 0f);

    public bool GetBool(string name) => GetFloat(name) != 0f;

    public bool GetBool(int hash) => GetFloat(hash) != 0f;

    public void SetFloat(string name, float value) => Set(Hash(name), value);

    public void SetFloat(int hash, float value) => Set(hash, value);

    public float GetFloat(string name) => GetFloat(Hash(name));

    public float GetFloat(int hash) => values.GetValueOrDefault(hash);

    /// <summary>The index of a layer, or −1.</summary>
    public int GetLayerIndex(string name)
    {
        for (var i = 0; i < layers.Length; i++)
        {
            if (layers[i].Plan.Name == name)
                return i;
        }

        return -1;
    }

    public float GetLayerWeight(int layer) => layer >= 0 && layer < layers.Length ? layers[layer].Weight : 0f;

    public void SetLayerWeight(int layer, float weight)
    {
        if (IsInPlay && layer >= 0 && layer < layers.Length)
            layers[layer].Weight = Math.Clamp(weight, 0f, 1f);
    }

    /// <summary>During a fade this is still the previous state.</summary>
    public AnimatorStateInfo GetState(int layer = 0) =>
        layer >= 0 && layer < layers.Length ? layers[layer].Describe(layers[layer].Current) : new("", 0f, 0f, false);

    public AnimatorStateInfo? GetNextState(int layer = 0) =>
        layer >= 0 && layer < layers.Length && layers[layer].Next is { } next ? layers[layer].Describe(next) : null;

    public bool IsInTransition(int layer = 0) => layer >= 0 && layer < layers.Length && layers[layer].Next is not null;

    public bool HasState(string name, int layer = 0) =>
        layer >= 0 && layer < layers.Length && layers[layer].Plan.Find(Hash(name)) is not null;

    /// <summary>Switches to a state without a fade, in the given layer or the first one that has it.</summary>
    /// <param name="from">Start position from 0 to 1. Events before it are not raised.</param>
    public void Play(string state, int? layer = null, float from = 0f) => CrossFade(Hash(state), 0f, layer, from);

    public void Play(int hash, int? layer = null, float from = 0f) => CrossFade(hash, 0f, layer, from);

    public void CrossFade(string state, float seconds, int? layer = null, float from = 0f) =>
        CrossFade(Hash(state), seconds, layer, from);

    public void CrossFade(int hash, float seconds, int? layer = null, float from = 0f)
    {
        if (!IsInPlay)
            return;
        for (var i = layer ?? 0; i < (layer + 1 ?? layers.Length) && i < layers.Length; i++)
        {
            if (i < 0 || layers[i].Plan.Find(hash) is not { } state)
                continue;
            layers[i].Play(state, seconds, from);
            return;
        }
    }

    /// <summary>Restarts the current state.</summary>
    public void Rewind(int layer = 0)
    {
        if (IsInPlay && layer >= 0 && layer < layers.Length)
            layers[layer].Play(layers[layer].Current.State, 0f, 0f);
    }

    /// <summary>Resets states and parameters, and looks up the animated objects again.</summary>
    public void Rebind()
    {
        if (!IsInPlay)
            return;
        needsRebind = false;
        Binding++;
        parts.Clear();
        queuedEvents.Clear();
        values.Clear();
        if (Plan is null)
        {
            layers = [];
            return;
        }

        foreach (var parameter in Plan.Parameters)
            values[Hash(parameter.Name)] = parameter.Default;
        layers = [.. Plan.Layers.Select(layer => new LayerPlay(this, layer))];
        Apply();
    }

    /// <summary>Replaces a clip of the plan, permanently.</summary>
    public void Override(Clip baseClip, Clip? replacement)
    {
        if (replacement is null || replacement == baseClip)
            overrides.Remove(baseClip);
        else
            overrides[baseClip] = replacement;
    }

    /// <summary>Finds an object by name at or below the animator. Cached until the next <see cref="Rebind"/>.</summary>
    public Transform? Part(string name)
    {
        if (!parts.TryGetValue(name, out var part) || part is { Object.IsDestroyed: true })
            parts[name] = part = Object.Find(name)?.Transform;
        return part;
    }

    /// <summary>Call after adding objects: retries lookups that failed before.</summary>
    public void FindNewParts() => parts.Clear();

    /// <summary>Advances by some seconds at once, besides the update of each frame.</summary>
    public void Advance(float seconds)
    {
        foreach (var layer in layers)
            layer.Advance(seconds * MathF.Max(0f, Speed));
        Apply();
        RaiseEvents();
    }

    internal Clip Actual(Clip clip) => overrides.GetValueOrDefault(clip, clip);

    internal bool AreMet(When[] conditions)
    {
        foreach (var condition in conditions)
        {
            if (!condition.Holds(GetFloat(condition.Hash)))
                return false;
        }

        return true;
    }

    internal bool HasTrigger(When[] conditions) =>
        Array.Exists(conditions, condition => IsTrigger(condition.Parameter));

    internal void UseTrigger(string parameter)
    {
        if (IsTrigger(parameter))
            values[Hash(parameter)] = 0f;
    }

    internal void QueueEvent(LayerPlay layer, ClipEvent clipEvent) => queuedEvents.Add((layer, clipEvent));

    /// <summary>Discards the events that a layer has passed in this frame but that were not raised yet.</summary>
    internal void DiscardEvents(LayerPlay layer)
    {
        for (var i = 0; i < queuedEvents.Count; i++)
        {
            if (queuedEvents[i].Layer == layer)
                queuedEvents[i] = (layer, null);
        }
    }

    protected internal override void OnEnabled()
    {
        // Restart only if the object was inactive. A component that was merely disabled resumes where it stopped.
        if (needsRebind)
            Rebind();
    }

    protected internal override void OnDisabled() => needsRebind |= !Object.ActiveInHierarchy;

    protected internal override void OnAnimate()
    {
        var clock = Host.Current.Clock;
        Advance(IsUnscaled ? clock.UnscaledFrameTime : clock.FrameTime);
    }

    private static void Check(AnimatorPlan plan)
    {
        foreach (var layer in plan.Layers)
        {
            var changes = layer.FromAnywhere.Concat(layer.States.SelectMany(state => state.Changes)).ToArray();
            if (layer.States.Count == 0)
                throw new ArgumentException($"Layer \"{layer.Name}\" has no state.");
            if (Array.Find(changes, change => layer.Find(Hash(change.Target)) is null) is { } lost)
                throw new ArgumentException($"Layer \"{layer.Name}\" has no state \"{lost.Target}\" for its transition.");
            foreach (var condition in changes.SelectMany(change => change.Conditions))
            {
                if (!plan.Parameters.Any(parameter => parameter.Name == condition.Parameter))
                    throw new ArgumentException($"The animator plan has no parameter \"{condition.Parameter}\".");
            }
        }
    }

    private bool IsTrigger(string name)
    {
        foreach (var parameter in Plan!.Parameters)
        {
            if (parameter.Name == name)
                return parameter.Kind == ParameterKind.Trigger;
        }

        return false;
    }

    private void Set(int hash, float value)
    {
        if (IsInPlay && values.ContainsKey(hash))
            values[hash] = value;
    }

    private void Apply()
    {
        foreach (var layer in layers)
            layer.Apply();
    }

    private void RaiseEvents()
    {
        // An event handler may play, rebind or destroy this animator.
        for (var i = 0; i < queuedEvents.Count; i++)
        {
            if (!IsInPlay)
                break;
            if (queuedEvents[i].Event is not { } clipEvent)
                continue;
            // A model that is only shown has no receiver at all, which is no mistake.
            if (EventCalls.Raise(Object, clipEvent))
                hasReceiver = true;
            else if (hasReceiver)
                EventCalls.ReportMissing(Object, clipEvent);
        }

        queuedEvents.Clear();
    }
}

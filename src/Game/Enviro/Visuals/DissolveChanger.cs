namespace MorvaneWorld.Enviro;

public sealed record DissolveSettings
{
    /// <summary>Amount of dissolving by seconds: the model is complete up to 0, and invisible at 1.</summary>
    public Curve AnimationCurve { get; init; } = Curve.Linear((0, -0.5f), (3, -0.5f), (6, 1));

    public IPlayableAudio? AudioEvent { get; init; }

    /// <summary>Seconds after the start at which the sound is played.</summary>
    public float AudioTriggerThreshold { get; init; }
}

/// <summary>Dissolves the model below it, in unscaled time. Creature shaders support this directly, so shaders are not replaced.</summary>
public sealed class DissolveChanger(DissolveSettings settings) : Component
{
    private readonly List<Material> materials = [];
    private SignalBus? signalBus;
    private float? elapsed;
    private bool hasPlayedSound;

    public DissolveSettings Settings => settings;

    /// <summary>Gives each mesh its own material, so that other copies of the model are not affected.</summary>
    public void Init()
    {
        materials.Clear();
        materials.AddRange(Object.GetComponentsInChildren<Renderer>(includeInactive: true)
            .Where(renderer => renderer is SkinnedMeshRenderer or MeshRenderer)
            .Select(renderer => renderer.Material));
    }

    public void Enable(SignalBus? signalBus)
    {
        this.signalBus = signalBus;
        hasPlayedSound = false;
        Show(0);
    }

    protected override void OnUpdate()
    {
        if (elapsed is { } seconds)
            Show(seconds + Host.Current.Clock.UnscaledFrameTime);
    }

    private void Show(float seconds)
    {
        elapsed = seconds;
        var amount = settings.AnimationCurve.Evaluate(seconds);
        foreach (var material in materials)
            material.SetFloat(ShaderHashes.Amount, amount);

        if (hasPlayedSound || seconds < settings.AudioTriggerThreshold || settings.AudioEvent is not { } sound)
            return;
        hasPlayedSound = true;
        signalBus?.SafeFire(new PlayAudioSignal(sound));
    }
}

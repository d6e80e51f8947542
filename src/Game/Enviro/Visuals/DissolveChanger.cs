using MorvaneWorld.Audio;

namespace MorvaneWorld.Enviro;

public sealed record DissolveSettings
{
    /// <summary>Seconds to amount: up to 0 the model is whole, at 1 it is gone.</summary>
    public Curve AnimationCurve { get; init; } = Curve.Linear((0, -0.5f), (3, -0.5f), (6, 1));

    public IPlayableAudio? AudioEvent { get; init; }

    /// <summary>Seconds after the start at which the sound plays.</summary>
    public float AudioTriggerThreshold { get; init; }
}

/// <summary>Dissolves the model below it, in unscaled time. Creature shaders dissolve by themselves, so none is swapped.</summary>
public sealed class DissolveChanger(DissolveSettings settings) : Component
{
    private readonly List<Material> materials = [];
    private SignalBus? signalBus;
    private float? elapsed;
    private bool hasPlayedSound;

    public DissolveSettings Settings => settings;

    /// <summary>Gives each mesh a material of its own, so that other copies of the model stay whole.</summary>
    public void Init()
    {
        materials.Clear();
        materials.AddRange(Object.GetComponentsInChildren<Renderer>(includeInactive: true)
            .Where(renderer => renderer is SkinnedMeshRenderer or MeshRenderer)
            .Select(renderer => renderer.Material));
    }

    public void Enable(SignalBus? bus)
    {
        (signalBus, hasPlayedSound) = (bus, false);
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

namespace MorvaneWorld.Combat;

/// <summary>
/// Shows on the blade when to strike. After a hit a faint light runs along the edges, and reaches the tip when the window for a strong attack
/// opens. The edges glow until it closes.
/// </summary>
public sealed class BladeLight : Component
{
    /// <summary>Time from a hit to the window in the swing clips, in seconds of the clip.</summary>
    private const float RunSeconds = 0.18f;
    private const float RunStrength = 0.45f;
    private const float KindleSeconds = 0.07f;
    private const float CoolSeconds = 0.14f;

    private static readonly int EdgeLight = ShaderProperty.Id("_EdgeLight");

    private SignalBus signalBus = null!;
    private IReadOnlyList<Renderer> blade = [];
    private float reach;
    private float strength;
    private float target;

    /// <summary>Played when the window opens.</summary>
    public required IPlayableAudio Sound { get; init; }

    /// <summary>Playback speed. The light pauses with the rig during a hit-stop, so that it still arrives in time.</summary>
    public float Speed { get; set; } = 1;

    /// <summary>From 0 to 1.</summary>
    public float Strength => strength;

    public void Init(IReadOnlyList<Renderer> renderers, SignalBus signalBus)
    {
        blade = renderers;
        this.signalBus = signalBus;
    }

    public void Run()
    {
        reach = 0;
        target = RunStrength;
    }

    public void Glow()
    {
        reach = 1;
        target = 1;
        signalBus.SafeFire(new PlayAudioSignal(this, Sound));
    }

    public void Cool() => target = 0;

    protected override void OnLateUpdate()
    {
        if (strength == target && (target == 0 || reach >= 1))
            return;
        var step = Host.Current.Clock.FrameTime * Speed;
        if (target > 0)
            reach = MathF.Min(1, reach + step / RunSeconds);
        strength = target > strength
            ? MathF.Min(target, strength + step / KindleSeconds)
            : MathF.Max(target, strength - Host.Current.Clock.FrameTime / CoolSeconds);
        foreach (var renderer in blade)
            renderer.Material.Set(EdgeLight, new(reach, strength, 0, 0));
    }
}

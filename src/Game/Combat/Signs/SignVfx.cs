namespace MorvaneWorld.Combat;

/// <summary>The visual effect and sound of a sign. Attached below the fight's camera.</summary>
public sealed class SignVfx : Component
{
    private SignalBus signalBus = null!;

    /// <summary>Needs the triggers "Play" and "Stop".</summary>
    public Animator? Vfx { get; init; }

    public IReadOnlyList<IPlayableAudio> AudioEvents { get; init; } = [];

    /// <summary>Delay between <see cref="Play"/> and the effect, in scaled seconds.</summary>
    public float PlayDelay { get; init; }

    /// <summary>Position relative to the camera.</summary>
    public Vector3 Position { get; init; }

    public static SignVfx? Spawn(Template? template, Transform camera, SignalBus signalBus)
    {
        if (template?.Copy(camera).Require<SignVfx>() is not { } vfx)
            return null;
        vfx.Transform.LocalPosition = vfx.Position;
        vfx.signalBus = signalBus;
        return vfx;
    }

    public void Play()
    {
        if (PlayDelay > 0)
            Tween.Call(PlayDelay, PlayNow).Of(this);
        else
            PlayNow();
    }

    public void Stop() => Vfx?.SetTrigger("Stop");

    private void PlayNow()
    {
        Vfx?.SetTrigger("Play");
        Host.Current.Flashes.Count();
        foreach (var audio in AudioEvents)
            signalBus.SafeFire(new PlayAudioSignal(audio, playInParallel: false));
    }
}

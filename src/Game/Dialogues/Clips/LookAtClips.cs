using MorvaneWorld.Engine.Timelines;

namespace MorvaneWorld.Dialogues;

/// <summary>Looks in a direction relative to the look-at root. Returns to the main target during the blend-out.</summary>
/// <param name="horizontalAngle">In degrees to the character's right.</param>
/// <param name="verticalAngle">In degrees upwards.</param>
public sealed class LookAtPosition(float horizontalAngle, float verticalAngle) : ActorClip<LookAtHub>
{
    private float cachedResponsiveness;

    public override float Length { get; set; } = 5;

    public float InResponsiveness { get; init; } = 1;

    public float OutResponsiveness { get; init; } = 1;

    protected override void OnEnter()
    {
        cachedResponsiveness = Actor.System.Responsiveness;
        Actor.System.UpdateMode = UpdateMode.Manual;
        Actor.LookAtPosition(Position());
    }

    protected override void OnUpdate(float time, float previousTime)
    {
        var isReturning = time >= Length - BlendOut;
        Actor.LookAtPosition(Position());
        if (isReturning)
            Actor.FocusOnTheTarget(Actor.MainTarget);
        Actor.System.Responsiveness = isReturning ? OutResponsiveness : InResponsiveness;
        Actor.UpdateLookAtSystem();
    }

    protected override void OnExit()
    {
        Actor.System.Responsiveness = cachedResponsiveness;
        Actor.System.UpdateMode = UpdateMode.Automatic;
        Actor.FocusOnTheTarget(Actor.MainTarget);
    }

    protected override void OnReverseEnter() => OnEnter();

    protected override void OnReverse() => OnExit();

    private Vector3 Position()
    {
        var h = horizontalAngle * Rotation.Radians;
        var v = verticalAngle * Rotation.Radians;
        var direction = new Vector3(MathF.Sin(h), MathF.Cos(h) * MathF.Sin(v), MathF.Cos(h) * MathF.Cos(v));
        return Actor.LookAtRoot.Position + Vector3.Transform(direction, Rotation.Euler(0, Angles.Yaw(Actor.Transform.Rotation), 0));
    }
}

/// <summary>Moves the gaze slowly to its default direction.</summary>
public sealed class DisableLookAt : ActorClip<LookAtHub>
{
    public override float Length { get; set; } = 5;

    protected override void OnEnter() => Actor.DisableLookAt();

    protected override void OnExit() => Actor.FocusOnTheTarget(Actor.MainTarget);
}

/// <summary>Looks at another target.</summary>
/// <param name="findTarget">Called when the clip starts, because the target may not exist when the sequence is created.</param>
public sealed class FocusTargetClip(Func<Transform?> findTarget) : ActorClip<LookAtHub>
{
    public override float Length { get; set; } = 5;

    protected override void OnEnter() => Actor.FocusOnTheTarget(findTarget());

    protected override void OnExit() => Actor.FocusOnTheTarget(Actor.MainTarget);
}

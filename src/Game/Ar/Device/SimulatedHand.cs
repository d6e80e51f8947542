namespace MorvaneWorld.Ar;

/// <summary>Simulates the hand that holds the phone: A and D turn it, W and S tilt it, and it always moves slightly.</summary>
internal sealed class SimulatedHand
{
    private const float SearchPitch = 27;
    private const float SlowTurn = 38;
    private const float FastTurn = 140;
    private const float TiltSpeed = 42;
    private const float SweepSpeed = 17;
    private const float SweepPeriod = 5;

    private float pitch = SearchPitch;
    private float turnHeldFor;
    private float time;
    private float sweepTime;
    private bool hasTiltedSinceSearch;

    public static Vector3 Eye => new(0, 1.5f, 0);

    public float Yaw { get; private set; }

    /// <summary>Degrees per second.</summary>
    public float TurnSpeed { get; private set; }

    public Quaternion Orientation => Rotation.Euler(
        pitch + MathF.Sin(time * 1.3f) * 0.45f + MathF.Sin(time * 3.1f) * 0.12f,
        Yaw + MathF.Sin(time * 0.9f + 1) * 0.55f + MathF.Sin(time * 2.3f) * 0.15f,
        MathF.Sin(time * 0.7f + 2) * 0.6f);

    public void PointAtFloor() => pitch = SearchPitch;

    /// <param name="isSearching">Whether the phone slowly scans the floor while no key is pressed.</param>
    /// <param name="actorPitch">
    /// The pitch that frames the expected actor, or null until a floor was found. The phone tilts there until the player tilts it.
    /// </param>
    public void Move(Input input, float seconds, bool isSearching, float? actorPitch)
    {
        var turn = Axis(input, Key.A, Key.D);
        var tilt = Axis(input, Key.W, Key.S);
        time += seconds;

        // While a key is held the phone turns faster and faster, until tracking is lost.
        turnHeldFor = turn == 0 ? 0 : turnHeldFor + seconds;
        var wanted = turn * float.Lerp(SlowTurn, FastTurn, Smooth.Part(1.2f, 2.6f, turnHeldFor));
        if (isSearching && turn == 0)
            wanted = SweepSpeed * MathF.Cos((sweepTime += seconds) * MathF.Tau / SweepPeriod);
        TurnSpeed = float.Lerp(TurnSpeed, wanted, 1 - MathF.Exp(-10 * seconds));
        Yaw += TurnSpeed * seconds;

        hasTiltedSinceSearch = actorPitch is not null && (hasTiltedSinceSearch || tilt != 0);
        pitch = actorPitch is { } framing && !hasTiltedSinceSearch
            ? float.Lerp(pitch, framing, 1 - MathF.Exp(-1.6f * seconds))
            : Math.Clamp(pitch + tilt * TiltSpeed * seconds, -70, 75);
    }

    private static float Axis(Input input, Key negative, Key positive) =>
        input.TextHasFocus ? 0 : (input.IsHeldAt(positive) ? 1 : 0) - (input.IsHeldAt(negative) ? 1 : 0);
}

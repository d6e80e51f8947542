namespace MorvaneWorld.Content.Combat;

/// <summary>Lifts the monster out of the ground at the start of its entrance. Until then it is buried.</summary>
/// <param name="body">Contains the model, at its normal height.</param>
/// <param name="height">Of the monster, in metres.</param>
public sealed class RisingBody(Animator animator, Transform body, float height, float seconds) : Component
{
    private const string Entrance = "engage";

    /// <summary>
    /// Seconds that the first frame of a fight may need until the entrance begins. A monster that is shown without one appears then.
    /// </summary>
    private const float MaxWait = 0.15f;

    /// <summary>Height of the ground above its head.</summary>
    private const float Cover = 0.15f;

    private static readonly Curve Rise = Curve.Smooth((0, -1), (0.3f, -0.74f), (0.88f, 0.03f), (1, 0));

    private readonly Vector3 place = body.LocalPosition;
    private bool isRising;
    private bool hasAppeared;

    public Action? Started { get; init; }

    protected override void OnLateUpdate()
    {
        var state = animator.GetState();
        var elapsed = state.NormalizedTime * state.Length;
        var share = state.Name == Entrance ? Math.Min(elapsed / seconds, 1) : hasAppeared || elapsed > MaxWait ? 1 : 0;
        if (share < 1 && state.Name == Entrance && !isRising)
            Started?.Invoke();
        isRising = share < 1 && state.Name == Entrance;
        hasAppeared |= share > 0;
        body.LocalPosition = place + Vector3.UnitY * (height + Cover) * Rise.Evaluate(share);
    }
}

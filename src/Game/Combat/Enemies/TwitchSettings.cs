namespace MorvaneWorld.Combat;

/// <summary>The strength of the twitch for hits from one direction: a random weight of that direction's pose, between two limits.</summary>
public sealed record AnimationWeight(SwipeDirection Direction, float Min, float Max);

/// <summary>Settings of the twitch, the short hit reaction of a monster that has no time for a full wounded animation.</summary>
public sealed record TwitchSettings
{
    /// <summary>Directions without an entry show no twitch.</summary>
    public IReadOnlyList<AnimationWeight> OneFrameAnimationWeight { get; init; } =
    [
        new(SwipeDirection.Up, 0.7f, 0.95f),
        new(SwipeDirection.Down, 0.7f, 0.95f),
        new(SwipeDirection.Left, 0.75f, 1),
        new(SwipeDirection.Right, 0.75f, 1),
    ];

    /// <summary>Pose weight while blending in, from 0 to 1. The last key's time is the duration.</summary>
    public Curve WeightJumpFirstStep { get; init; } = Curve.Linear((0, 0), (0.02f, 0.7f), (0.05f, 1));

    /// <summary>Pose weight while blending out. It is constant during the hit-stop.</summary>
    public Curve WeightJumpSecondStep { get; init; } = Curve.Smooth((0, 0), (0.08f, 0.1f), (0.22f, 0.8f), (0.36f, 1));
}

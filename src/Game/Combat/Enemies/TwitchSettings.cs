namespace MorvaneWorld.Combat;

/// <summary>How far a blow from one direction bends the monster: a weight of that direction's pose, drawn between two bounds.</summary>
public sealed record AnimationWeight(SwipeDirection Direction, float Min, float Max);

/// <summary>The short flinch of a monster that has no time for a whole wounded animation.</summary>
public sealed record TwitchSettings
{
    /// <summary>A direction that is missing shows no twitch.</summary>
    public IReadOnlyList<AnimationWeight> OneFrameAnimationWeight { get; init; } =
    [
        new(SwipeDirection.Up, 0.7f, 0.95f),
        new(SwipeDirection.Down, 0.7f, 0.95f),
        new(SwipeDirection.Left, 0.75f, 1),
        new(SwipeDirection.Right, 0.75f, 1),
    ];

    /// <summary>Into the pose, from 0 to 1; the last key's time is the duration.</summary>
    public Curve WeightJumpFirstStep { get; init; } = Curve.Linear((0, 0), (0.02f, 0.7f), (0.05f, 1));

    /// <summary>And out of it: it holds through the hit-stop, then lets go.</summary>
    public Curve WeightJumpSecondStep { get; init; } = Curve.Smooth((0, 0), (0.08f, 0.1f), (0.22f, 0.8f), (0.36f, 1));
}

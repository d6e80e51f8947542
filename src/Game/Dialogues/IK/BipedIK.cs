namespace MorvaneWorld.Dialogues;

public enum Limb { LeftHand, RightHand, LeftFoot, RightFoot }

/// <summary>The influence of the target's position and rotation and of the bend goal on a limb, from 0 to 1.</summary>
public readonly record struct LimbWeights(float Position = 0, float Rotation = 0, float Goal = 0)
{
    public static LimbWeights operator +(LimbWeights a, LimbWeights b) => new(a.Position + b.Position, a.Rotation + b.Rotation, a.Goal + b.Goal);

    public static LimbWeights Lerp(LimbWeights a, LimbWeights b, float share) =>
        new(float.Lerp(a.Position, b.Position, share), float.Lerp(a.Rotation, b.Rotation, share), float.Lerp(a.Goal, b.Goal, share));
}

public sealed record IKChain(Transform Upper, Transform Lower, Transform End, Transform Target, Transform BendGoal);

/// <summary>Moves hands and feet to their targets by inverse kinematics, in addition to the animation.</summary>
/// <param name="chains">In the order of <see cref="Limb"/>.</param>
public sealed class BipedIK(params IKChain[] chains) : Component
{
    /// <summary>Changes of the weights are applied gradually, so that limbs do not jump when a clip is skipped.</summary>
    private const float EaseSeconds = 0.4f;

    private readonly LimbWeights[] applied = new LimbWeights[chains.Length];

    /// <summary>Indexed by <see cref="Limb"/>.</summary>
    public LimbWeights[] Weights { get; } = new LimbWeights[chains.Length];

    /// <summary>Runs after the late update, in which the look-at system rotates the shoulders.</summary>
    protected override void OnFollowPicture()
    {
        for (var i = 0; i < chains.Length; i++)
        {
            applied[i] = LimbWeights.Lerp(applied[i], Weights[i], Smooth.Share(EaseSeconds, Host.Current.Clock.FrameTime));
            if (applied[i].Position + applied[i].Rotation + applied[i].Goal > 0.001f)
                Solve(chains[i], applied[i]);
        }
    }

    private static void Solve(IKChain chain, LimbWeights weights)
    {
        var target = Vector3.Lerp(chain.End.Position, chain.Target.Position, MathF.Min(1, weights.Position));
        var goal = Vector3.Lerp(chain.Lower.Position, chain.BendGoal.Position, MathF.Min(1, weights.Goal));
        TwoBoneIK.Solve(chain.Upper, chain.Lower, chain.End, target, goal);
        chain.End.Rotation = Quaternion.Slerp(chain.End.Rotation, chain.Target.Rotation, MathF.Min(1, weights.Rotation));
    }
}

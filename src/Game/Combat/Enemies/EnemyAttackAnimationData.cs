namespace MorvaneWorld.Combat;

/// <summary>The hits of an attack, read from the events of its clip.</summary>
/// <param name="FirstEventTime">Seconds from the start of the attack to its first hit.</param>
/// <param name="Count">Number of hits. The damage is divided among them.</param>
public sealed record EnemyAttackAnimationData(float FirstEventTime, int Count)
{
    /// <summary>The common name of the attack's trigger, state and clip.</summary>
    public static string NameOf(AttackType type) => type == AttackType.Heavy ? "heavy_attack" : "attack";

    /// <summary>Returns null when the clip is missing or contains no hit.</summary>
    public static EnemyAttackAnimationData? Read(Animator animator, AttackType type)
    {
        var clip = animator.Clips.FirstOrDefault(known => known.Name == NameOf(type));
        var hits = clip?.Events.Where(happening => happening.Method == nameof(EnemyAnimationEvents.OnAttack)).ToList();
        return hits is [var first, ..] ? new(first.Time, hits.Count) : null;
    }
}

namespace MorvaneWorld.Combat;

/// <summary>When an attack hits, read from the events of its clip.</summary>
/// <param name="FirstEventTime">Seconds from the start of the attack to its first hit.</param>
/// <param name="Count">Its hits; they share the damage.</param>
public sealed record EnemyAttackAnimationData(float FirstEventTime, int Count)
{
    /// <summary>The name of the attack's trigger, state and clip.</summary>
    public static string NameOf(AttackType type) => type == AttackType.Heavy ? "heavy_attack" : "attack";

    /// <summary>Null when there is no such clip, or when it has no hit.</summary>
    public static EnemyAttackAnimationData? Read(Animator animator, AttackType type)
    {
        var clip = animator.Clips.FirstOrDefault(known => known.Name == NameOf(type));
        var hits = clip?.Events.Where(happening => happening.Method == nameof(EnemyAnimationEvents.OnAttack)).ToList();
        return hits is [var first, ..] ? new(first.Time, hits.Count) : null;
    }
}

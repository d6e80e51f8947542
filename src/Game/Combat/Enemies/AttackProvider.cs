namespace MorvaneWorld.Combat;

public enum AttackType
{
    None = 0,
    Fast = 1,
    Heavy = 2,
}

/// <summary>Chooses the monster's attacks at random, with at most three of the same type in a row.</summary>
public sealed class AttackProvider(Chance chance)
{
    public const int SAME_FLOW_TASK_MAX_COUNT = 3;

    private AttackType lastAttackType;
    private int sameAttackCount;

    public AttackType GetNextAttack()
    {
        var isHeavy = sameAttackCount >= SAME_FLOW_TASK_MAX_COUNT ? lastAttackType == AttackType.Fast : chance.Next() <= 0.5f;
        var next = isHeavy ? AttackType.Heavy : AttackType.Fast;
        sameAttackCount = next == lastAttackType ? sameAttackCount + 1 : 1;
        return lastAttackType = next;
    }
}

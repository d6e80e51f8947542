namespace MorvaneWorld.Combat;

/// <summary>Adds the lookups by attack and swipe to <see cref="AnimatorHashes"/>.</summary>
public static class CombatAnimatorHashes
{
    private static readonly Dictionary<AttackType, int> ByEnemyAttackType = new()
    {
        [AttackType.Fast] = AnimatorHashes.Attack,
        [AttackType.Heavy] = AnimatorHashes.HeavyAttack,
    };

    private static readonly Dictionary<SwipeDirection, int> ByWoundedDirection =
        BySwipe("wounded_up", "wounded_down", "wounded_left", "wounded_right");

    private static readonly Dictionary<SwipeDirection, int> ByDirection = BySwipe("Up", "Down", "Left", "Right");

    extension(AnimatorHashes)
    {
        /// <summary>Triggers of the monster's attacks.</summary>
        public static IReadOnlyDictionary<AttackType, int> HashByEnemyAttackType => ByEnemyAttackType;

        /// <summary>Triggers of the monster's hit reactions, by swipe direction.</summary>
        public static IReadOnlyDictionary<SwipeDirection, int> HashByWoundedDirection => ByWoundedDirection;

        /// <summary>Triggers of the sword's swings, by swipe direction.</summary>
        public static IReadOnlyDictionary<SwipeDirection, int> HashByDirection => ByDirection;
    }

    private static Dictionary<SwipeDirection, int> BySwipe(string up, string down, string left, string right) => new()
    {
        [SwipeDirection.Up] = Animator.Hash(up),
        [SwipeDirection.Down] = Animator.Hash(down),
        [SwipeDirection.Left] = Animator.Hash(left),
        [SwipeDirection.Right] = Animator.Hash(right),
    };
}

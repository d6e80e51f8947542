namespace MorvaneWorld.Protocol.StaticData;

// Monsters: who they are, what hurts them and how strong they are.
public sealed partial class Container
{
    /// <summary>A monster. Its name is the key of a text.</summary>
    public sealed class Monster
    {
        public int Id;
        public int FamilyId;
        public int EncounterDistance;
        public int AttackAnimationTime;
        public int Rarity;
        public int Difficulty;
        public string Name = "";
        public string Model = "";
        public string Image = "";
        public string Trophy = "";
        public string Slug = "";
    }

    /// <summary>A step of what the player learns about a monster, and the reward for it.</summary>
    public sealed class MonsterDescription
    {
        public int Id;
        public int MonsterId;
        public int Level;
        public int Threshold;
        public string Content = "";
        public int Reward;
        public int RewardCurrencyTypeId;
    }

    /// <summary>A family of monsters. Its name is the key of a text.</summary>
    public sealed class MonsterFamily
    {
        public int Id;
        public string Name = "";
        public string BigImage = "";
        public string SmallImage = "";
        public string SmallLightImage = "";
    }

    /// <summary>A damage type that hurts a monster more.</summary>
    public sealed class MonsterVulnerability
    {
        public int MonsterId;
        public int DamageTypeId;
    }

    /// <summary>A monster's strength against players of one rank. Speeds are the ends of its pause between attacks, in milliseconds.</summary>
    public sealed class MonsterDifficulty : StandardItem
    {
        public int Health;
        public int Defense;
        public int Attack;
        public int MinSpeed;
        public int MaxSpeed;
        public int RequiredMorvaneRankId;
        public int RecommendedPotions;
        public int RecommendedOils;
        public int MonsterLevel;
    }

    /// <summary>Which strength a monster has against players of which rank.</summary>
    public sealed class MonsterDifficultyConfiguration
    {
        public int MonsterId;
        public int DifficultyId;
        public int MorvaneRankId;
    }

    /// <summary>How long a fight is meant to last, in attacks of either side.</summary>
    public sealed class Difficulty : StandardItem
    {
        public int PlayerAttackCount;
        public int EnemyAttackCount;
    }
}

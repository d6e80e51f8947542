namespace MorvaneWorld.Protocol.StaticData;

// Monsters, their weaknesses and strength.
public sealed partial class Container
{
    /// <summary>A monster. Its name is a localization key.</summary>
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

    /// <summary>A tier of knowledge about a monster, and its reward.</summary>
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

    /// <summary>A monster family. Its name is a localization key.</summary>
    public sealed class MonsterFamily
    {
        public int Id;
        public string Name = "";
        public string BigImage = "";
        public string SmallImage = "";
        public string SmallLightImage = "";
    }

    /// <summary>A damage type that a monster is vulnerable to.</summary>
    public sealed class MonsterVulnerability
    {
        public int MonsterId;
        public int DamageTypeId;
    }

    /// <summary>
    /// A monster's strength against players of one rank. Speeds are the limits of its pause between attacks, in milliseconds.
    /// </summary>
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

    /// <summary>The difficulty of a monster for each player rank.</summary>
    public sealed class MonsterDifficultyConfiguration
    {
        public int MonsterId;
        public int DifficultyId;
        public int MorvaneRankId;
    }

    /// <summary>The intended length of a fight, in attacks of each side.</summary>
    public sealed class Difficulty : StandardItem
    {
        public int PlayerAttackCount;
        public int EnemyAttackCount;
    }
}

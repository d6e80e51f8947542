namespace MorvaneWorld.Protocol.StaticData;

public sealed partial class Container
{
    /// <summary>Weights of an item for automatic equipment, by situation.</summary>
    public sealed class AutoEquip
    {
        /// <summary>The situations. Fight difficulties 1 to 45 are consecutive, starting with <see cref="Difficulty1"/>.</summary>
        public enum Type
        {
            AttackFast = 1, AttackStrong = 2, AttackSteel = 3, AttackSilver = 4, AttackFire = 5, AttackKinetic = 6,
            AttackNullsteel = 7, Day = 8, Night = 9, WeatherNormal = 10, WeatherRain = 11, WeatherFog = 12,
            FamilyScalekine = 13, FamilyBrutekin = 14, FamilyHybrid = 15, FamilyElemental = 16, FamilyAnciel = 17,
            FamilySpecter = 18, FamilyInsectoid = 19, FamilyVampire = 20, FamilyCursed = 21, FamilyGhastril = 22,
            Difficulty1 = 23, Difficulty45 = 67,
        }

        public int ItemId;
        public int ItemTypeId;
        private readonly int[] weights = new int[(int)Type.Difficulty45 + 1];

        /// <summary>The item's weight for a situation.</summary>
        public ref int this[Type situation] => ref weights[(int)situation];

        internal static readonly Shape<AutoEquip> Keys = MakeKeys();

        private static Shape<AutoEquip> MakeKeys()
        {
            (string Key, Type Situation)[] named =
            [
                ("attack_strong", Type.AttackStrong), ("attack_steel", Type.AttackSteel),
                ("attack_silver", Type.AttackSilver), ("attack_fire", Type.AttackFire),
                ("attack_kinetic", Type.AttackKinetic), ("attack_fast", Type.AttackFast),
                ("attack_nullsteel", Type.AttackNullsteel), ("day", Type.Day), ("night", Type.Night),
                ("weather_normal", Type.WeatherNormal), ("weather_rain", Type.WeatherRain),
                ("weather_fog", Type.WeatherFog), ("family_scalekine", Type.FamilyScalekine),
                ("family_brutekin", Type.FamilyBrutekin), ("family_hybrid", Type.FamilyHybrid),
                ("family_elemental", Type.FamilyElemental), ("family_anciel", Type.FamilyAnciel),
                ("family_specter", Type.FamilySpecter), ("family_insectoid", Type.FamilyInsectoid),
                ("family_vampire", Type.FamilyVampire), ("family_cursed", Type.FamilyCursed),
                ("family_ghastril", Type.FamilyGhastril),
            ];
            var keys = new Shape<AutoEquip>().Int("item_id", r => ref r.ItemId).Int("item_type_id", r => ref r.ItemTypeId);
            foreach (var (key, situation) in named)
                keys.Int(key, r => ref r[situation]);
            for (var number = 1; number <= 45; number++)
            {
                var situation = Type.Difficulty1 + number - 1;
                keys.Int($"difficulty_{number}_id", r => ref r[situation]);
            }

            return keys;
        }
    }
}

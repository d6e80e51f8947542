/*
 * Holds an item's weights in one array indexed by situation, instead of one field per key. Weights
 * supplies a Column for each situation, which reaches the array through the indexer of the row it
 * is given, so the columns hold no row themselves.
 */
using System.Text.Json;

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
        /// <summary>
        /// 68 slots, 0 to 67, so a situation's number is its index; no situation uses slot 0.
        /// </summary>
        private readonly int[] weights = new int[(int)Type.Difficulty45 + 1];

        /// <summary>The item's weight for a situation.</summary>
        public ref int this[Type situation] => ref weights[(int)situation];

        /// <summary>A key for each weight.</summary>
        internal static IEnumerable<Column> Weights { get; } = Enumerable.Range(1, (int)Type.Difficulty45).Select(number =>
        {
            // Numbers 24 to 66 have no enum name, so difficulty keys are calculated: 23 gives
            // difficulty_1_id and 67 gives difficulty_45_id. Below 23 the name is converted, as
            // AttackFast to attack_fast, so renaming a member changes its key.
            var situation = (Type)number;
            var key = situation < Type.Difficulty1
                ? JsonNamingPolicy.SnakeCaseLower.ConvertName(situation.ToString())
                : $"difficulty_{situation - Type.Difficulty1 + 1}_id";
            return new Column(
                key, typeof(int), row => ((AutoEquip)row)[situation], (row, value) => ((AutoEquip)row)[situation] = (int)value);
        });
    }
}

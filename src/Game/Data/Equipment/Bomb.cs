/*
 * Defines bombs and ranks them against a monster. The comparer adds up a bomb's damage over its
 * damage types, raises each part by the matching vulnerability, and orders bombs by the totals.
 */
namespace MorvaneWorld.Data;

public sealed class Bomb(ItemIcons? icons = null) : Appearance(icons)
{
    public enum ExplodeStyle
    {
        OnImpact = 0,
        Delay = 1,
    }

    public required Data BombData { get; init; }

    /// <summary>Effects of the explosion in addition to its damage.</summary>
    public IReadOnlyList<CombatEffect> Effects { get; init; } = [];

    public override ItemTypeIds GetItemType() => ItemTypeIds.Bombs;

    /// <summary>
    /// Gives one line per damage type, and an empty string for a bomb without any.
    /// </summary>
    public override string ToString() => string.Join('\n', BombData.DmgByType.Select(damage =>
        $"Name: {Name} Damage type: {(Vulnerability.Type)damage.Type} Damage: {damage.Amount}"));

    /// <param name="DmgByType">Damage by damage type.</param>
    public sealed record Data(
        int Duration, List<(int Type, int Amount)> DmgByType, int Value, int Radius, ExplodeStyle ExplodeStyle, int Delay);
}

/// <summary>Sorts bombs by their damage to a monster with these vulnerabilities, highest first.</summary>
public sealed class BombByPowerComparer(IReadOnlyList<Vulnerability> targetVulnerabilities) : IComparer<Bomb>
{
    /// <summary>
    /// Nulls sort last. The operands are swapped in the final case to get descending order: with
    /// damages 90 for x and 60 for y, 60 is compared to 90, which is negative and puts x first.
    /// </summary>
    public int Compare(Bomb? x, Bomb? y) => (x, y) switch
    {
        (null, null) => 0,
        (null, _) => 1,
        (_, null) => -1,
        _ => CalculateBombDamage(y, targetVulnerabilities).CompareTo(CalculateBombDamage(x, targetVulnerabilities)),
    };

    /// <summary>
    /// Power is a percentage, and a type without a matching vulnerability counts as 0. For example,
    /// 50 damage with power 20 plus 30 damage without a match gives 50 × 1.2 + 30 = 90.
    /// </summary>
    public static float CalculateBombDamage(Bomb bomb, IReadOnlyList<Vulnerability> vulnerabilities) =>
        bomb.BombData.DmgByType.Sum(damage =>
            damage.Amount * (1 + (vulnerabilities.FirstOrDefault(weakness => weakness.Id == damage.Type)?.Power ?? 0) / 100f));
}

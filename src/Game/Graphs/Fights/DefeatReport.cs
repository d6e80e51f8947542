using MorvaneWorld.Combat;
using MorvaneWorld.Encounter;
using static MorvaneWorld.Graphs.CombatDetails.Index;

namespace MorvaneWorld.Graphs;

/// <summary>Explains a defeat: which attacks beat the player, and one thing that they own and did not use.</summary>
public sealed class DefeatReport(PreparationServices preparation)
{
    /// <param name="fights">The lost fight, after those from which the player's health carried over.</param>
    /// <param name="opponents">Ids of the monsters that the player meets at the next attempt.</param>
    public string Explain(AttackTally attacks, PlayerCharacter player, IReadOnlyList<CombatDetails> fights, IEnumerable<int> opponents)
    {
        var cause = attacks.Heavy + attacks.Fast < 0.5f ? Texts.Translate("DEFEAT/WORN_OUT")
            : attacks.Heavy >= attacks.Fast ? Counted("DEFEAT/HEAVY", attacks.Heavy) : Counted("DEFEAT/FAST", attacks.Fast);
        var monsters = preparation.Catalogues.Monsters;
        var known = monsters.GetRange(opponents.Where(monsters.ContainsKey));
        return known.Count > 0 ? $"{cause} {Advise(known, player, attacks, fights)}" : cause;
    }

    private static string Counted(string term, float attacks) => LocalizationHelper.TranslateNestedTerms(
        LocalizationHelper.ReplaceTag(Texts.Translate(term), 0, MathF.Max(1, MathF.Round(attacks))), resolvePlurals: true);

    /// <summary>
    /// The most useful of the things that were not used. Swords, potions and oils are named only if the next preparation offers them, which
    /// is for the last opponent.
    /// </summary>
    private string Advise(IReadOnlyList<Monster> opponents, PlayerCharacter player, AttackTally attacks, IReadOnlyList<CombatDetails> fights)
    {
        var equipment = player.FightEquipment;
        var monster = opponents[^1];
        if (monster.HitBy(equipment.Sword) is null && preparation.FindSword(monster) is { } sword && monster.HitBy(sword) is not null)
            return Name("DEFEAT/UNUSED_SWORD", sword);
        var parries = Count(Parries, PerfectParries, Deflects);
        if (parries == 0)
            return Texts.Translate("DEFEAT/NO_PARRY");
        // A potion can expire during the fights of a nest. Then it was used.
        var unused = preparation.FindUnused(opponents)
            .Where(item => !item.PlayerModifier.Effects.Any(equipment.CombatEffects.Contains)).ToList();
        if (unused.OfType<Oil>().FirstOrDefault() is { } oil)
            return Name("DEFEAT/UNUSED_OIL", oil);
        if (equipment.Bomb is { } bomb && Count(BombsUsed) == 0)
            return Name("DEFEAT/UNUSED_BOMB", bomb);
        if (equipment.Signs.Count > 0 && Count(VorthCasts, PyrraCasts, TesselCasts) == 0)
            return Texts.Translate("DEFEAT/NO_SIGN");
        if (unused.FirstOrDefault() is { } potion)
            return Name("DEFEAT/UNUSED_POTION", potion);
        return Texts.Translate(
            attacks.Heavy + attacks.Fast > parries ? "DEFEAT/FEW_PARRIES"
            : equipment.CombatEffects.Count > 0 ? "DEFEAT/OUTDONE"
            : "DEFEAT/NOTHING_LEFT");

        int Count(params IReadOnlyList<CombatDetails.Index> counters) => fights.Sum(fight => counters.Sum(counter => fight[counter]));
    }

    private static string Name(string term, Item item) => LocalizationHelper.ReplaceTag(Texts.Translate(term), 0, item.Name);
}

using MorvaneWorld.Combat;
using MorvaneWorld.Data;
using MorvaneWorld.Encounter;
using MorvaneWorld.Ui;
using static MorvaneWorld.Graphs.CombatDetails.Index;

namespace MorvaneWorld.Graphs;

/// <summary>Explains a defeat: which attacks beat the player, and one thing that they own and did not use.</summary>
public sealed class DefeatReport(PreparationServices preparation)
{
    /// <param name="fights">The lost fight, after those from which the player's health carried over.</param>
    public string Explain(AttackTally attacks, PlayerCharacter player, IReadOnlyList<CombatDetails> fights)
    {
        var cause = attacks.Heavy + attacks.Fast < 0.5f ? Texts.Translate("DEFEAT/WORN_OUT")
            : attacks.Heavy >= attacks.Fast ? Counted("DEFEAT/HEAVY", attacks.Heavy) : Counted("DEFEAT/FAST", attacks.Fast);
        return preparation.Catalogues.Monsters.TryGetValue(fights[^1].EnemyId, out var monster)
            ? $"{cause} {Advise(monster, player, attacks, fights)}"
            : cause;
    }

    private static string Counted(string term, float attacks) => LocalizationHelper.TranslateNestedTerms(
        LocalizationHelper.ReplaceTag(Texts.Translate(term), 0, MathF.Max(1, MathF.Round(attacks))), resolvePlurals: true);

    /// <summary>The most useful of the things that were not used. Potions and oils are named only if the next preparation offers them.</summary>
    private string Advise(Monster monster, PlayerCharacter player, AttackTally attacks, IReadOnlyList<CombatDetails> fights)
    {
        var equipment = player.FightEquipment;
        if (monster.HitBy(equipment.Sword) is null
            && preparation.Inventory.OwnedSwords.GetAllItems().FirstOrDefault(sword => monster.HitBy(sword) is not null) is { } sword)
            return Name("DEFEAT/UNUSED_SWORD", sword);
        var parries = Count(Parries, PerfectParries, Deflects);
        if (parries == 0)
            return Texts.Translate("DEFEAT/NO_PARRY");
        var unused = preparation.FindUnused(monster).ToList();
        if (unused.OfType<Oil>().FirstOrDefault() is { } oil)
            return Name("DEFEAT/UNUSED_ITEM", oil);
        if (equipment.Bomb is { } bomb && Count(BombsUsed) == 0)
            return Name("DEFEAT/UNUSED_ITEM", bomb);
        if (equipment.Signs.Count > 0 && Count(VorthCasts, PyrraCasts, TesselCasts) == 0)
            return Texts.Translate("DEFEAT/NO_SIGN");
        if (unused.FirstOrDefault() is { } potion)
            return Name("DEFEAT/UNUSED_ITEM", potion);
        return Texts.Translate(attacks.Heavy + attacks.Fast > parries ? "DEFEAT/FEW_PARRIES" : "DEFEAT/NOTHING_LEFT");

        int Count(params IReadOnlyList<CombatDetails.Index> counters) => fights.Sum(fight => counters.Sum(counter => fight[counter]));
    }

    private static string Name(string term, Item item) => LocalizationHelper.ReplaceTag(Texts.Translate(term), 0, item.Name);
}

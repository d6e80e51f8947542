using MorvaneWorld.Combat;
using MorvaneWorld.Data;
using MorvaneWorld.Encounter;
using MorvaneWorld.Player;
using MorvaneWorld.Ui;
using static MorvaneWorld.Graphs.CombatDetails.Index;

namespace MorvaneWorld.Graphs;

/// <summary>Explains a defeat: which attacks beat the player, and one thing that they own and did not use.</summary>
public sealed class DefeatReport(IIntStorage<Monster> monsters, IPlayerInventory inventory, AutoEquipController autoEquip)
{
    /// <param name="fights">The lost fight, after those from which the player's health carried over.</param>
    public string Explain(AttackTally attacks, PlayerCharacter player, IReadOnlyList<CombatDetails> fights)
    {
        var cause = attacks.Heavy + attacks.Fast < 0.5f ? Texts.Translate("DEFEAT/WORN_OUT")
            : attacks.Heavy >= attacks.Fast ? Counted("DEFEAT/HEAVY", attacks.Heavy) : Counted("DEFEAT/FAST", attacks.Fast);
        return monsters.TryGetValue(fights[^1].EnemyId, out var monster) ? $"{cause} {Advise(monster, player, fights)}" : cause;
    }

    private static string Counted(string term, float attacks) => LocalizationHelper.TranslateNestedTerms(
        LocalizationHelper.ReplaceTag(Texts.Translate(term), 0, MathF.Max(1, MathF.Round(attacks))), resolvePlurals: true);

    /// <summary>The most useful of the things that were not used.</summary>
    private string Advise(Monster monster, PlayerCharacter player, IReadOnlyList<CombatDetails> fights)
    {
        var equipment = player.FightEquipment;
        if (monster.HitBy(equipment.Sword) is null
            && inventory.OwnedSwords.GetAllItems().FirstOrDefault(sword => monster.HitBy(sword) is not null) is { } sword)
            return Name("DEFEAT/UNUSED_SWORD", sword);
        if (Count(Parries, PerfectParries, Deflects) == 0)
            return Texts.Translate("DEFEAT/NO_PARRY");
        if (!player.GrantOilXP() && autoEquip.CalculatePriority(inventory.OwnedOils.GetAllItems(), monster).FirstOrDefault() is { } oil)
            return Name("DEFEAT/UNUSED_ITEM", oil);
        if (equipment.Bomb is { } bomb && Count(BombsUsed) == 0)
            return Name("DEFEAT/UNUSED_ITEM", bomb);
        if (equipment.Signs.Count > 0 && Count(VorthCasts, PyrraCasts, TesselCasts) == 0)
            return Texts.Translate("DEFEAT/NO_SIGN");
        return autoEquip.CalculatePriority(inventory.OwnedPotions.GetAllItems(), monster).FirstOrDefault() is { } potion
            ? Name("DEFEAT/UNUSED_ITEM", potion)
            : Texts.Translate("DEFEAT/NOTHING_LEFT");

        int Count(params IReadOnlyList<CombatDetails.Index> counters) => fights.Sum(fight => counters.Sum(counter => fight[counter]));
    }

    private static string Name(string term, Item item) => LocalizationHelper.ReplaceTag(Texts.Translate(term), 0, item.Name);
}

using MorvaneWorld.Combat;
using MorvaneWorld.Data;
using MorvaneWorld.Encounter;
using MorvaneWorld.Player;
using MorvaneWorld.Ui;

namespace MorvaneWorld.Graphs;

/// <summary>Explains a defeat: which attacks beat the player, and one thing that they own and did not use.</summary>
public sealed class DefeatReport(IIntStorage<Monster> monsters, IPlayerInventory inventory, AutoEquipController autoEquip)
{
    public string Explain(AttackTally attacks, PlayerCharacter player, CombatDetails details)
    {
        var cause = attacks.Heavy + attacks.Fast < 0.5f ? Texts.Translate("DEFEAT/WORN_OUT")
            : attacks.Heavy >= attacks.Fast ? Counted("DEFEAT/HEAVY", attacks.Heavy) : Counted("DEFEAT/FAST", attacks.Fast);
        return monsters.TryGetValue(details.EnemyId, out var monster) ? $"{cause} {Advise(monster, player, details)}" : cause;
    }

    private static string Counted(string term, float attacks) => LocalizationHelper.TranslateNestedTerms(
        LocalizationHelper.ReplaceTag(Texts.Translate(term), 0, MathF.Max(1, MathF.Round(attacks))), resolvePlurals: true);

    /// <summary>The most useful of the things that were not used.</summary>
    private string Advise(Monster monster, PlayerCharacter player, CombatDetails details)
    {
        var equipment = player.FightEquipment;
        if (monster.HitBy(equipment.Sword) is null
            && inventory.OwnedSwords.GetAllItems().FirstOrDefault(sword => monster.HitBy(sword) is not null) is { } sword)
            return Name("DEFEAT/UNUSED_SWORD", sword);
        if (details[CombatDetails.Index.Parries] + details[CombatDetails.Index.PerfectParries] + details[CombatDetails.Index.Deflects] == 0)
            return Texts.Translate("DEFEAT/NO_PARRY");
        if (!player.GrantOilXP() && autoEquip.CalculatePriority(inventory.OwnedOils.GetAllItems(), monster).FirstOrDefault() is { } oil)
            return Name("DEFEAT/UNUSED_ITEM", oil);
        if (equipment.Bomb is { } bomb && details[CombatDetails.Index.BombsUsed] == 0)
            return Name("DEFEAT/UNUSED_ITEM", bomb);
        var casts = details[CombatDetails.Index.VorthCasts] + details[CombatDetails.Index.PyrraCasts] + details[CombatDetails.Index.TesselCasts];
        if (equipment.Signs.Count > 0 && casts == 0)
            return Texts.Translate("DEFEAT/NO_SIGN");
        return autoEquip.CalculatePriority(inventory.OwnedPotions.GetAllItems(), monster).FirstOrDefault() is { } potion
            ? Name("DEFEAT/UNUSED_ITEM", potion)
            : Texts.Translate("DEFEAT/NOTHING_LEFT");
    }

    private static string Name(string term, Item item) => LocalizationHelper.ReplaceTag(Texts.Translate(term), 0, item.Name);
}

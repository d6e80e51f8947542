/*
 * Gallery pages for the preparation before a fight and for its drawers. Content makes the signal
 * that opens the window, with a monster chosen by Slug and the swords on offer. Operate then acts
 * on the open window: it assigns items, uses consumables or presses a slot to open its drawer.
 * Derived pages replace one or both of these steps, and an override of Operate does not run the
 * one in PreparationPage.
 */
using MorvaneWorld.Encounter;
using MorvaneWorld.Player;
using MorvaneWorld.Poi;

namespace MorvaneWorld.Content.Encounter;

public class PreparationPage : EncounterPage
{
    public override string Name => "preparation";

    public override string About => "Before a fight: weaknesses, equipment with two kinds of bombs, a potion at work and an oil to buy";

    protected virtual string Slug => "bellwretch";

    /// <summary>
    /// False sorts before true, so descending order puts the silver swords first. The sort is
    /// stable, and the others keep the order of the catalogue.
    /// </summary>
    protected override IWindowContent Content(Catalogues all) => new CombatPreparationStartedSignal(
        [new MonsterInstance { Type = Monster(all, Slug).Id }], null, ApplyCombatPrepEffects: true,
        AvailableSwords: [.. all.Swords.Records.OrderByDescending(sword => sword.SwordType == SwordType.Silver)]);

    protected override void Operate(SceneObject windows)
    {
        ChooseAnotherBomb(windows);
        // Using the recommended item puts it to work, as if the player had taken it. Without a
        // slot or an item in it, nothing is used.
        if (windows.GetComponentInChildren<RecommendedConsumableSlot>()?.Item is { } item)
            Services.Resolve<IPlayerModifiers>().UseConsumable(item, localItemEffect: true);
    }

    /// <summary>
    /// Replaces the bomb in the first slot and leaves the other slots alone, which is how two kinds
    /// can appear together.
    /// </summary>
    protected void ChooseAnotherBomb(SceneObject windows) => windows.GetComponentInChildren<CombatPreparationController>()!.BombSlots[0]
        .AssignItem(Services.Resolve<Catalogues>().Bombs.Records.First());
}

public sealed class PreparationOilPage : PreparationPage
{
    public override string Name => "preparation-oil";

    public override string About => "The recommended oil would replace the active one, and the sword has the longest word as its name";

    /// <summary>
    /// Compares the longest single word of each name, not the whole name, because a word cannot be
    /// wrapped at a space. "Old Moonlight Blade" would count as 9. On a tie the first sword wins.
    /// </summary>
    protected override IWindowContent Content(Catalogues all) => new CombatPreparationStartedSignal(
        [new MonsterInstance { Type = Monster(all, Slug).Id }], null, ApplyCombatPrepEffects: true,
        AvailableSwords: [all.Swords.Records.MaxBy(sword => sword.Name.Split(' ').Max(word => word.Length))!]);

    /// <summary>
    /// The last oil becomes the active one, while the first is merely put in stock, so the two
    /// differ as long as the catalogue has more than one.
    /// </summary>
    protected override void Operate(SceneObject windows)
    {
        var oils = Services.Resolve<Catalogues>().Oils.Records;
        Inventory.AddItem(oils.First(), 2);
        Services.Resolve<IPlayerModifiers>().UseConsumable(oils.Last(), localItemEffect: true);
    }
}

public sealed class PreparationTutorialPage : PreparationPage
{
    public override string Name => "preparation-tutorial";

    public override string About => "The tutorial insists on what is recommended";
    /// <summary>
    /// The base class binds the page as ITutorialState, so this value reaches the window.
    /// </summary>
    public override bool IsTutorialFinished => false;

    protected override string Slug => "grandfather_hill";

    protected override void Operate(SceneObject windows)
    {
        foreach (var potion in Services.Resolve<Catalogues>().Potions.Records)
            Inventory.AddItem(potion, 2);
        // Sent after the potions are added, so that listeners who react to it find them in the
        // inventory.
        Services.Signals.Fire(new PlayerModifiersUpdated([]));
        windows.GetComponentInChildren<CombatPreparationView>()!.ShowMissingItemsTooltip();
    }
}

public sealed class PreparationDrawerPage : PreparationPage
{
    public override string Name => "preparation-bombs";

    public override string About => "The drawer from which bombs are chosen, with two different ones";

    protected override string Slug => "gravegnaw";

    protected override void Operate(SceneObject windows)
    {
        // The bomb is changed before the drawer opens, so that it opens with two different bombs.
        ChooseAnotherBomb(windows);
        windows.GetComponentInChildren<CombatPreparationController>()!.BombSlots[0].OnPressedAction!();
    }
}

public sealed class PreparationSwordsPage : PreparationPage
{
    public override string Name => "preparation-swords";

    public override string About => "The drawer from which a sword is chosen, with all swords";

    protected override void Operate(SceneObject windows)
    {
        // Fills the inventory before the slot is pressed, so that the drawer opens with the full
        // list.
        foreach (var sword in Services.Resolve<Catalogues>().Swords.Records)
            Inventory.AddItem(sword, 1);
        windows.GetComponentInChildren<CombatPreparationController>()!.SwordSlot.OnPressedAction!();
    }
}

public sealed class PreparationOneSwordPage : PreparationPage
{
    public override string Name => "preparation-sword";

    public override string About => "The drawer of a player with a single sword";

    protected override IWindowContent Content(Catalogues all) => new CombatPreparationStartedSignal(
        [new MonsterInstance { Type = Monster(all, Slug).Id }], null, ApplyCombatPrepEffects: true, AvailableSwords: [all.Swords.Records.First()]);

    protected override void Operate(SceneObject windows) =>
        windows.GetComponentInChildren<CombatPreparationController>()!.SwordSlot.OnPressedAction!();
}

public sealed class PreparationNoBombsPage : PreparationPage
{
    public override string Name => "preparation-no-bombs";

    public override string About => "The empty drawer of a player without bombs";

    protected override void Operate(SceneObject windows)
    {
        // ToList takes a copy, since removing items while enumerating the live collection could
        // fail. The full quantity is removed, so no stack remains.
        foreach (var stack in Inventory.OwnedBombs.GetAll().ToList())
            Inventory.RemoveItem(ItemTypeIds.Bombs, stack.Item.Id, stack.Countable.Quantity);
        var slots = windows.GetComponentInChildren<CombatPreparationController>()!.BombSlots;
        // The slots hold their own assignment, so they are cleared in addition to the inventory
        // before the drawer opens.
        foreach (var slot in slots)
            slot.ClearItem();
        slots[0].OnPressedAction!();
    }
}

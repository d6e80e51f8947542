using MorvaneWorld.Data;
using MorvaneWorld.Items;
using MorvaneWorld.Player;
using MorvaneWorld.Ui;

namespace MorvaneWorld.Encounter;

/// <summary>The list from which the player selects a sword or bombs. Its own row of slots mirrors the slots of the screen.</summary>
public sealed class CombatPrepItemsList : BottomList
{
    [Inject] private AutoEquipController autoEquip = null!;
    private IReadOnlyList<CombatSlot> editedSlots = [];
    private IReadOnlyList<CombatSlot> mirrors = [];
    private Monster? monster;
    private Item? swordAtOpening;
    private int replacementIndex;

    /// <summary>Raised when the content of the screen's slots has changed.</summary>
    public event Action? Changed;

    public required PreparationEntries Entries { get; init; }
    public required CombatSlot SwordSlot { get; init; }
    public required IReadOnlyList<CombatSlot> BombSlots { get; init; }
    public required Label Title { get; init; }
    public required IReadOnlyList<Button> CloseButtons { get; init; }

    /// <summary>Also true during the opening and closing animation.</summary>
    public bool IsOpen => monster is not null;

    public void OpenCombatPrepSwordList(CombatSlot slot, PlayerStorage<Sword> swords, Monster enemy)
    {
        if (!Begin([slot], [SwordSlot], enemy, "UI/PANELS/COMBAT_PREPARATION/SWORD"))
            return;
        swordAtOpening = slot.HeldItem;
        Entries.Show(swords, stacks => stacks.OrderBy(stack => stack.Item.Priority).ThenBy(stack => stack.Item.Name, StringComparer.Ordinal));
        Toggle(true);
    }

    public void OpenCombatPrepItemList(IReadOnlyList<CombatSlot> slots, PlayerStorage<Bomb> bombs, Monster enemy)
    {
        if (!Begin(slots, BombSlots, enemy, "UI/PANELS/COMBAT_PREPARATION/BOMBS"))
            return;
        var ranking = autoEquip.CalculatePriority(bombs.GetAllItems(), enemy);
        Entries.Show(bombs, stacks => stacks.OrderBy(stack => ranking.IndexOf(stack.Item) is >= 0 and var place ? place : int.MaxValue));
        Toggle(true);
    }

    /// <summary>Closes the list without an animation.</summary>
    public void CleanUp()
    {
        CloseAtOnce();
        Clear();
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        OnToggleHide = Clear;
        Entries.Added += OnAdded;
        Entries.Selected += OnSelected;
        Entries.RanOut += OnItemRemoved;
        foreach (var button in CloseButtons)
            button.OnClick(() => Toggle(false));
    }

    protected override void OnStartToggle(bool isVisible)
    {
        if (SwordSlot.HeldItem is { } sword && !ReferenceEquals(sword, swordAtOpening))
            PlaySFX([AudioEventTag.SelectSword]);
    }

    private bool Begin(IReadOnlyList<CombatSlot> slots, IReadOnlyList<CombatSlot> row, Monster enemy, string titleTerm)
    {
        if (IsOpen)
            return false;
        editedSlots = slots;
        mirrors = row;
        monster = enemy;
        replacementIndex = 0;
        Title.Text = Texts.Translate(titleTerm);
        foreach (var (slot, mirror) in slots.Zip(row))
        {
            mirror.Object.ActiveSelf = true;
            mirror.AssignType(slot.TypeImage, slot.LockedImage, slot.IsLocked);
            mirror.AssignItem(slot.HeldItem, force: !slot.CanBeAssigned);
        }

        CombatSlot.MarkThrown(row);
        return true;
    }

    private void Clear()
    {
        monster = null;
        Entries.Clear();
        foreach (var mirror in BombSlots.Append(SwordSlot))
        {
            mirror.ClearItem();
            mirror.Object.ActiveSelf = false;
        }
    }

    private void OnAdded(PreparationSlot entry)
    {
        entry.AssociateSlot(editedSlots.LastOrDefault(slot => ReferenceEquals(slot.HeldItem, entry.HeldItem)));
        entry.ToggleTip(monster?.HitBy(entry.HeldItem) is not null);
    }

    private void OnSelected(PreparationSlot entry)
    {
        if (entry.AssociatedSlot is not { } placed)
        {
            Place(entry);
        }
        else if (entry.HeldItem is not Sword && placed.CanBeAssigned)
        {
            Set(placed, null);
            entry.ClearSlot();
        }

        Changed?.Invoke();
    }

    /// <summary>Uses the first empty slot. When all are full, they are replaced in turn.</summary>
    private void Place(PreparationSlot entry)
    {
        var free = editedSlots.Where(slot => slot is { IsLocked: false, CanBeAssigned: true }).ToList();
        if (free.Count == 0)
            return;
        var target = free.Find(slot => slot.HeldItem is null) ?? free[replacementIndex++ % free.Count];
        Entries.Find(target.HeldItem)?.ClearSlot();
        Set(target, entry.HeldItem);
        entry.AssociateSlot(target);
    }

    private void OnItemRemoved(PreparationSlot entry)
    {
        foreach (var slot in editedSlots.Where(slot => slot.CanBeAssigned && ReferenceEquals(slot.HeldItem, entry.HeldItem)))
            Set(slot, null);
        Changed?.Invoke();
    }

    private void Set(CombatSlot edited, Item? item)
    {
        foreach (var slot in (CombatSlot[])[edited, editedSlots.Zip(mirrors).First(pair => pair.First == edited).Second])
        {
            slot.ClearItem();
            slot.AssignItem(item);
        }

        CombatSlot.MarkThrown(mirrors);
    }
}

/*
 * Lets the player pick a lure for a cleared nest and shows the time left until the next day.
 * OnShow starts a visit and CleanUp ends it; between them, OnUpdate keeps the countdown current.
 * Choosing an entry only marks it: the lure is applied in OnListHidden, when the list has closed
 * with a selection. The buttons then stay disabled until OnRefused or another OnShow enables them.
 */
using MorvaneWorld.Items;
using MorvaneWorld.Player;

namespace MorvaneWorld.Encounter;

/// <summary>The view of a cleared nest: a countdown to the next day and a list of lures to select from.</summary>
public sealed class NestLureController : Component
{
    private const int SELECT_SFX_ID = 0;
    private const int DESELECT_SFX_ID = 2;

    [Inject] private ISyncedTimeSource time = null!;
    [Inject] private SignalBus signalBus = null!;
    private PlayerStorage<Lure> ownedLures = null!;
    private PreparationSlot? selectedPrepSlot;
    /// <summary>
    /// Null while no nest is shown, which stops the countdown and keeps a closing list from
    /// applying a lure.
    /// </summary>
    private long? nestId;
    private bool interactable;
    /// <summary>
    /// The whole minutes left when the text was last built, so that it is not translated and put
    /// together again in each frame.
    /// </summary>
    private int shownMinute;

    public required Button CloseButton { get; init; }
    public required Button LureButton { get; init; }

    /// <summary>Displays the selected lure in the view.</summary>
    public required CombatSlot LureButtonSlot { get; init; }
    public required Label NextLureText { get; init; }
    public required Label TimerText { get; init; }
    public required SceneObject RefusedText { get; init; }
    public required BottomList LuresList { get; init; }
    public required PreparationEntries Entries { get; init; }

    /// <summary>Displays the selected lure in the list.</summary>
    public required CombatSlot LureSlot { get; init; }

    /// <summary>Closes the list and applies the selected lure. The other button is shown while none is selected.</summary>
    public required Button ConfirmButton { get; init; }
    public required Button CancelButton { get; init; }
    public bool IsListOpen { get; private set; }

    /// <param name="interactable">Whether a lure can still be applied to the nest today.</param>
    public void OnShow(long nestId, bool interactable)
    {
        this.nestId = nestId;
        this.interactable = interactable;
        // No remaining time of zero or more matches -1, so the RefreshTimer call below writes the
        // text even if the minute is the same as on the last visit.
        shownMinute = -1;
        Entries.Show(ownedLures, stacks => stacks.OrderByDescending(stack => stack.Item.Name, StringComparer.Ordinal));
        LureButtonSlot.ToggleLock(!interactable);
        NextLureText.Text = Texts.Translate(interactable ? "UI/PANELS/NEST/NEXT_BAIT" : "UI/PANELS/NEST/NEXT_BAIT_LOCKED");
        LureButton.Object.Require<GuiSfxButtonListener>().GroupId = interactable ? SELECT_SFX_ID : DESELECT_SFX_ID;
        RefusedText.ActiveSelf = false;
        Choose(null);
        EnableButtons(true);
        RefreshTimer();
    }

    /// <summary>Closing with the back key does not apply a lure.</summary>
    public void CloseLureList()
    {
        // The selection has to go before the list closes, because OnListHidden applies whatever is
        // still selected.
        Choose(null);
        LuresList.Toggle(false);
    }

    public void OnRefused()
    {
        Choose(null);
        EnableButtons(true);
        RefusedText.ActiveSelf = true;
    }

    public void CleanUp()
    {
        // With the id and the selection gone before the list is closed, OnListHidden could not
        // send a lure from here.
        nestId = null;
        IsListOpen = false;
        Choose(null);
        LuresList.CloseAtOnce();
        Entries.Clear();
    }

    protected override void OnCreated()
    {
        LureButton.OnClick(OpenList);
        LureButtonSlot.OnPressedAction = OpenList;
        // Confirming only closes the list; the selection is kept, and OnListHidden sends it.
        ConfirmButton.OnClick(() => LuresList.Toggle(false));
        CancelButton.OnClick(CloseLureList);
        LuresList.OnToggleHide = OnListHidden;
        // Selecting the chosen entry a second time clears the choice.
        Entries.Selected += entry => Choose(entry == selectedPrepSlot ? null : entry);
        // If the chosen entry runs out, the choice is cleared. If another does, the current one is
        // chosen again, which only refreshes the slots.
        Entries.RanOut += entry => Choose(entry == selectedPrepSlot ? null : selectedPrepSlot);
    }

    protected override void OnUpdate()
    {
        if (nestId is not null)
            RefreshTimer();
    }

    private void Construct(IPlayerInventory inventory) => ownedLures = inventory.OwnedLures;

    private void EnableButtons(bool areEnabled)
    {
        CloseButton.Interactable = areEnabled;
        // A nest that takes no more lures today keeps this button disabled even when the rest is
        // enabled.
        LureButton.Interactable = areEnabled && interactable;
    }

    private void OpenList()
    {
        // The slot calls this method directly as well, so the button's state is checked here for
        // both ways in.
        if (!LureButton.Interactable)
            return;
        IsListOpen = true;
        RefusedText.ActiveSelf = false;
        EnableButtons(false);
        LuresList.Toggle(true);
    }

    private void Choose(PreparationSlot? entry)
    {
        // The old entry is released before the field changes. This also makes it possible to pass
        // the same entry again, or null to empty both slots.
        selectedPrepSlot?.ClearSlot();
        selectedPrepSlot = entry;
        entry?.AssociateSlot(LureSlot);
        foreach (var slot in (CombatSlot[])[LureSlot, LureButtonSlot])
        {
            slot.ClearItem();
            slot.AssignItem(entry?.HeldItem);
        }

        ConfirmButton.Object.ActiveSelf = entry is not null;
        CancelButton.Object.ActiveSelf = entry is null;
    }

    private void OnListHidden()
    {
        IsListOpen = false;
        // Without a lure or a nest nothing is applied, and the view becomes usable again.
        if (selectedPrepSlot?.HeldItem is not Lure lure || nestId is not { } id)
        {
            EnableButtons(true);
            return;
        }

        signalBus.SafeFire(new AppliedLureToNestSignal(id, lure));
        signalBus.SafeFire(new PlayAudioFromTagSignal(this, AudioEventTag.NestLure));
    }

    private void RefreshTimer()
    {
        var left = time.TimeToNewDay;
        // With 5 h 7 min 30 s left, TotalMinutes is cut to 307, and the text stays until 306 is
        // reached.
        if (shownMinute == (int)left.TotalMinutes)
            return;
        shownMinute = (int)left.TotalMinutes;
        string[] values =
            [$"\n{left.Hours}", Texts.Translate("COMMON/HOURS_ABBREVATION"), $"{left.Minutes}", Texts.Translate("COMMON/MINUTES_ABBREVATION")];
        var hint = LocalizationHelper.ReplaceBrackets(Texts.Translate("UI/PANELS/NEST/EMPTY_HINT"), 0, "<color=white>", "</color>");
        // Each value replaces the tag with its own index: at 5 h 7 min, tag 0 becomes a line break
        // and "5", tag 2 becomes "7", and tags 1 and 3 the units.
        TimerText.Text = values.Index().Aggregate(hint, (text, value) => LocalizationHelper.ReplaceTag(text, value.Index, value.Item));
    }
}

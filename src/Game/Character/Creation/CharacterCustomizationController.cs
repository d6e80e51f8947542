/*
 * Fills two rows with the owned heads, male first, and turns a toggled face into the player's
 * choice. OnShow rebuilds the rows from the inventory. Switching a toggle on, whether by pointer,
 * arrow key or OnShow itself, runs Select, which announces the head locally and sends head and
 * gender to the server. OnUpdate derives row and column from the order in the list of faces, so
 * slots must be added row by row.
 */
using MorvaneWorld.Items;
using MorvaneWorld.Player;

namespace MorvaneWorld.Character;

/// <summary>The head step of character creation: a row of faces for each gender. Every choice is sent to the server immediately.</summary>
public sealed class CharacterCustomizationController : Component
{
    /// <summary>The rows of faces, one after the other. All are equally long.</summary>
    private readonly List<CustomizationHeadSlot> faces = [];
    [Inject] private PlayerData playerData = null!;
    [Inject] private IPlayerInventory inventory = null!;
    [Inject] private IClientWorker client = null!;
    [Inject] private SignalBus signalBus = null!;
    /// <summary>
    /// Null until Construct has run, so neither OnShow nor CleanUp may be called earlier.
    /// </summary>
    private ObjectPool<CustomizationHeadSlot, (Head, Gender)> slots = null!;

    public required Button ContinueButton { get; init; }

    /// <summary>Shown while the avatar loads parts.</summary>
    public required SceneObject Loader { get; init; }

    public required Template SlotTemplate { get; init; }

    /// <summary>The frame around the selected face.</summary>
    public required BaseSelector Selector { get; init; }

    public required Transform MaleSlotsRoot { get; init; }

    public required Transform FemaleSlotsRoot { get; init; }

    public void OnShow()
    {
        CleanUp();
        var group = new ToggleGroup { AllowsNoSelection = true };
        CustomizationHeadSlot? current = null;
        foreach (var (gender, row) in (ReadOnlySpan<(Gender, Transform)>)[(Gender.Male, MaleSlotsRoot), (Gender.Female, FemaleSlotsRoot)])
        {
            foreach (var head in inventory.OwnedHeads.GetAllItems().OrderBy(head => head.Id))
            {
                var slot = slots.Spawn((head, gender), row);
                faces.Add(slot);
                slot.Toggle.Group = group;
                slot.Toggle.OnChange(isOn =>
                {
                    if (!isOn)
                        return;
                    Select(head, gender);
                    // The first face is selected before the rows are arranged.
                    Host.Current.Ui.AfterLayout(() => Selector.SetToObject(slot.Object));
                });
                if (head.Equals(inventory.SelectedHead) && gender == playerData.Gender)
                    current = slot;
            }
        }

        // Switching the toggle on runs the listener above, so merely opening this step sends the
        // current head and gender again. If no owned head matches, no face is selected.
        current?.Toggle.IsOn = true;
        // Set only after the preselection, because the group has no selected face while it is
        // being filled.
        group.AllowsNoSelection = false;
    }

    public void CleanUp()
    {
        faces.Clear();
        Selector.Clear();
        slots.DespawnAll();
    }

    protected override void OnUpdate()
    {
        var (right, down) = (Way(Key.Left, Key.Right), Way(Key.Up, Key.Down));
        if ((right, down) == (0, 0) || !Shortcut.IsInFront(ContinueButton))
            return;
        // With 12 faces there are 6 columns, and index 8 is row 1, column 2. Right leads to index
        // 9, Up to index 2. At an edge the clamp stays on the current face instead of wrapping.
        var columns = faces.Count / 2;
        var current = faces.FindIndex(face => face.Toggle.IsOn);
        // Also covers an empty list, where the division by zero columns below would throw.
        if (current < 0)
            return;
        var column = Math.Clamp(current % columns + right, 0, columns - 1);
        var row = Math.Clamp(current / columns + down, 0, 1);
        faces[row * columns + column].Toggle.IsOn = true;

        static int Way(Key back, Key forward) => (Shortcut.IsPressed(forward) ? 1 : 0) - (Shortcut.IsPressed(back) ? 1 : 0);
    }

    private void Construct(Container container)
    {
        slots = new(container, new PoolPlan(SlotTemplate, Root: Transform));
        signalBus.Subscribe<PlayerUpdatingAppearanceSignal>(update => Loader.ActiveSelf = update.Status);
    }

    /// <summary>
    /// Both requests go out for each choice, even if only the gender has changed, and no reply is
    /// awaited here.
    /// </summary>
    private void Select(Head head, Gender gender)
    {
        signalBus.SafeFire(new ChangeHeadSignal(head));
        // Set before the response, because the name step needs the gender.
        playerData.SetGender(gender);
        client.Send(new SetCustomizationHeadRequest(head.Id));
        client.Send(new SetGenderRequest((byte)gender));
    }
}

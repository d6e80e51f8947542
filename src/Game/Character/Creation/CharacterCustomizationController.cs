using MorvaneWorld.Backend;
using MorvaneWorld.Data;
using MorvaneWorld.Items;
using MorvaneWorld.Player;
using MorvaneWorld.Protocol;
using MorvaneWorld.Ui;

namespace MorvaneWorld.Character;

/// <summary>The head step of character creation: a row of faces for each gender. Every choice is sent to the server immediately.</summary>
public sealed class CharacterCustomizationController : Component
{
    [Inject] private PlayerData playerData = null!;
    [Inject] private IPlayerInventory inventory = null!;
    [Inject] private IClientWorker client = null!;
    [Inject] private SignalBus signalBus = null!;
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
        var continueKey = ContinueButton.Object.Require<PressedByMainKey>();
        var group = new ToggleGroup { AllowsNoSelection = true };
        CustomizationHeadSlot? current = null;
        foreach (var (gender, row) in (ReadOnlySpan<(Gender, Transform)>)[(Gender.Male, MaleSlotsRoot), (Gender.Female, FemaleSlotsRoot)])
        {
            foreach (var head in inventory.OwnedHeads.GetAllItems().OrderBy(head => head.Id))
            {
                var slot = slots.Spawn((head, gender), row);
                slot.Toggle.Group = group;
                slot.Toggle.OnChange(isOn =>
                {
                    if (!isOn)
                        return;
                    Select(head, gender);
                    continueKey.Enabled = true;
                    // The first face is selected before the rows are arranged.
                    Host.Current.Ui.AfterLayout(() => Selector.SetToObject(slot.Object));
                });
                if (head.Equals(inventory.SelectedHead) && gender == playerData.Gender)
                    current = slot;
            }
        }

        current?.Toggle.IsOn = true;
        group.AllowsNoSelection = false;
        // The page follows a talk, whose lines the same key skips. It must not confirm a face that the player has not chosen.
        continueKey.Enabled = false;
    }

    public void CleanUp()
    {
        Selector.Clear();
        slots.DespawnAll();
    }

    private void Construct(Container container)
    {
        slots = new(container, new PoolPlan(SlotTemplate, Root: Transform));
        signalBus.Subscribe<PlayerUpdatingAppearanceSignal>(update => Loader.ActiveSelf = update.Status);
    }

    private void Select(Head head, Gender gender)
    {
        signalBus.SafeFire(new ChangeHeadSignal(head));
        // Set before the response, because the name step needs the gender.
        playerData.SetGender(gender);
        client.Send(new SetCustomizationHeadRequest(head.Id));
        client.Send(new SetGenderRequest((byte)gender));
    }
}

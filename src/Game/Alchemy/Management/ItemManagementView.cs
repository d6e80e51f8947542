/*
 * Lets the player choose how many items of a stack to act on, and throws that amount away on
 * request. Load binds a stack; from then on the hold buttons, the wheel and the arrow keys go
 * through SetCounter, which clamps the amount and has UpdateCounter refresh buttons and text.
 * Pressing remove hands the amount to ItemDisposal and blocks the group's input until an
 * ItemDisposedSignal for the same item type unblocks it and, on success, invokes OnClose.
 * Subclasses adapt the limit, title and display through MaxAmount, GetTitle and UpdateCounter.
 */
using MorvaneWorld.Items;

namespace MorvaneWorld.Alchemy;

/// <summary>Selects an amount of a stack: by its buttons or, in a wide window, also by the mouse wheel and the arrow keys.</summary>
public class ItemManagementView : Component, IWheel
{
    [Inject] private ItemDisposal disposal = null!;

    /// <summary>Part of a notch that has not changed the amount yet.</summary>
    private float turned;

    public required HoldButton MinusButton { get; init; }

    public required HoldButton PlusButton { get; init; }

    public required Button RemoveButton { get; init; }

    /// <summary>Ignores input while a request is pending.</summary>
    public required CanvasGroup Group { get; init; }

    public required Image Icon { get; init; }

    public required CountBadge Quantity { get; init; }

    public required Label TitleText { get; init; }

    public required Label CounterText { get; init; }

    public Action? OnClose { get; set; }

    public int Counter { get; private set; }

    protected ItemManagementData? Data { get; private set; }

    protected virtual int MaxAmount => Data?.Quantity ?? 0;

    private void Construct(SignalBus signalBus) => Own(signalBus.Subscribe<ItemDisposedSignal>(OnDisposed));

    public virtual void Load(ItemManagementData data)
    {
        // Must run before Data is replaced, because it unloads the sprite of the item that Data
        // still holds.
        Clear();
        Data = data;
        data.Item.LoadSprite(this, () =>
        {
            // The sprite may arrive after another stack was loaded or the view was cleared.
            // Records compare by value, so reloading an equal stack still passes.
            if (data == Data)
                Icon.Sprite = data.Item.Image;
        });
        Group.TakesInput = true;
        Quantity.Set(data.Quantity, showQuantityOne: true);
        TitleText.Text = GetTitle();
        SetCounter(1);
    }

    public void Clear()
    {
        Data?.Item.UnloadSprite(this);
        Icon.Sprite = null;
        Data = null;
    }

    public void OnWheel(PointerEvent pointer)
    {
        // Fractions add up across events, and rounding can leave a negative rest: a Wheel of 0.06
        // makes 0.6, which steps by 1 and leaves -0.4, so the next 0.06 makes 0.2 and no step.
        turned += pointer.Wheel * 10;
        var notches = (int)MathF.Round(turned);
        turned -= notches;
        StepByInput(notches);
    }

    protected virtual string GetTitle() => LocalizationHelper.ReplaceTag(
        Texts.Translate("UI/PANELS/ALCHEMY/MANAGEMENT_REMOVE_HEADER"), 0,
        $"<b><font=\"{FontAssetsMasterSettings.TitleFont}\">{Data!.Item.Name}</font></b>");

    protected virtual void UpdateCounter()
    {
        MinusButton.Interactable = Counter > 1;
        PlusButton.Interactable = Counter < MaxAmount;
        CounterText.Text = Texts.Number(Counter);
    }

    protected void WaitForAnswer() => Group.TakesInput = false;

    protected override void OnCreated()
    {
        MinusButton.OnHold += () => SetCounter(Counter - 1);
        PlusButton.OnHold += () => SetCounter(Counter + 1);
        RemoveButton.OnClick(OnRemovePressed);
    }

    protected override void OnUpdate()
    {
        var input = Host.Current.Input;
        if (input.TextHasFocus)
            return;
        var typed = input.TypedKeys;
        for (var i = 0; i < typed.Count; i++)
        {
            if (typed[i].Key is Key.Right or Key.Up)
                StepByInput(1);
            else if (typed[i].Key is Key.Left or Key.Down)
                StepByInput(-1);
        }
    }

    /// <summary>Like the buttons, this has no effect while something covers them or a request is pending.</summary>
    private void StepByInput(int by)
    {
        if (by != 0 && Group.TakesInput && ScreenMetrics.IsWide && Shortcut.IsInFront(PlusButton))
            SetCounter(Counter + by);
    }

    private void SetCounter(int value)
    {
        if (Data is null)
            return;
        // The inner Max keeps the upper bound from falling below 1, where Math.Clamp would throw.
        // With a MaxAmount of 0 the counter therefore stays at 1.
        Counter = Math.Clamp(value, 1, Math.Max(1, MaxAmount));
        UpdateCounter();
    }

    private void OnRemovePressed()
    {
        if (Data is { } data && disposal.TryDispose(data.Item, Counter))
            WaitForAnswer();
    }

    private void OnDisposed(ItemDisposedSignal answer)
    {
        // Input is blocked only while a request is pending, so an answer that comes while it is
        // allowed does not belong to this view.
        if (Data is not { } data || Group.TakesInput || answer.ItemType != data.Item.GetItemType())
            return;
        Group.TakesInput = true;
        if (answer.Success)
            OnClose?.Invoke();
    }
}

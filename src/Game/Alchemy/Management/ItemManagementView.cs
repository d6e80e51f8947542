using MorvaneWorld.Items;
using MorvaneWorld.Ui;

namespace MorvaneWorld.Alchemy;

/// <summary>Selects an amount of a stack.</summary>
public class ItemManagementView : Component
{
    [Inject] private ItemDisposal disposal = null!;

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

    private void Construct(SignalBus signalBus) => Own(signalBus.Subscribe<ItemDisposedSignal>(OnDisposed));

    public virtual void Load(ItemManagementData data)
    {
        Clear();
        Data = data;
        data.Item.LoadSprite(this, () =>
        {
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

    protected virtual string GetTitle() => LocalizationHelper.ReplaceTag(
        Texts.Translate("UI/PANELS/ALCHEMY/MANAGEMENT_REMOVE_HEADER"), 0,
        $"<b><font=\"{FontAssetsMasterSettings.TitleFont}\">{Data!.Item.Name}</font></b>");

    protected virtual void UpdateCounter()
    {
        MinusButton.Interactable = Counter > 1;
        PlusButton.Interactable = Counter < Data?.Quantity;
        CounterText.Text = Counter.ToString(Texts.Culture);
    }

    protected void WaitForAnswer() => Group.TakesInput = false;

    protected override void OnCreated()
    {
        MinusButton.OnHold += () => SetCounter(Counter - 1);
        PlusButton.OnHold += () => SetCounter(Counter + 1);
        RemoveButton.OnClick(OnRemovePressed);
    }

    private void SetCounter(int value)
    {
        if (Data is not { } data)
            return;
        Counter = Math.Clamp(value, 1, Math.Max(1, data.Quantity));
        UpdateCounter();
    }

    private void OnRemovePressed()
    {
        if (Data is { } data && disposal.TryDispose(data.Item, Counter))
            WaitForAnswer();
    }

    private void OnDisposed(ItemDisposedSignal answer)
    {
        if (Data is not { } data || Group.TakesInput || answer.ItemType != data.Item.GetItemType())
            return;
        Group.TakesInput = true;
        if (answer.Success)
            OnClose?.Invoke();
    }
}

/*
 * Previews an item from the wardrobe and sends the request to equip it. LoadData fills the window
 * and starts loading the model, with a routine that falls back to the flat icon. TryEquip sends
 * the request, and its response either starts the delayed closing or makes the button usable
 * again. The fields for the pending request and the equipped state drive RefreshButtons, which
 * must run after either changes. CleanUp ends whatever is still running.
 */
using System.Collections;
using MorvaneWorld.Preview;

namespace MorvaneWorld.Character;

public sealed record ItemPreviewWindowData(Item Item, bool IsEquipped) : IScrollableWindowContent
{
    public bool ShowWithoutDelay { get; set; }
}

/// <summary>
/// Shows a sword or armour in 3D, with a button to equip it, or a trophy with the date on which it was won. Closes once the item is equipped.
/// </summary>
public sealed class ItemPreviewWindow : ScrollableWindow<ItemPreviewWindowData>
{
    // Swords are shown diagonally, so that they fill more of the picture.
    private static readonly Vector3 SwordTilt = new(0, 0, 35);

    /// <summary>Seconds for which the window still says that the item is equipped now.</summary>
    private const float ConfirmationTime = 0.5f;

    [Inject] private IClientWorker client = null!;
    /// <summary>
    /// Not null exactly while an answer is awaited, which is also how the buttons and TryEquip know
    /// that the window is busy.
    /// </summary>
    private PendingRequest? equipRequest;
    private Routine? iconFallback;
    private Routine? closing;
    /// <summary>
    /// Starts from the window's data and then follows the server's answer, while the data keeps the
    /// state from when the window was opened.
    /// </summary>
    private bool isEquipped;

    public required RenderUi3d Preview { get; init; }

    public required Image IconImage { get; init; }

    public required Label NameText { get; init; }

    public required Label DescriptionText { get; init; }

    public required Label EarnedText { get; init; }

    public required Button EquipButton { get; init; }

    public required SceneObject EquippedText { get; init; }

    protected override void OnInitialized()
    {
        EquipButton.OnClick(TryEquip);
        // Spinning the model and scrolling the window use the same drag, so the first action turns
        // scrolling off and the second turns it on again.
        Preview.GetComponent<SpinnableArea>()?.SetActions(
            () => ScrollableWindowScaler.ScrollRect.Enabled = false, () => ScrollableWindowScaler.ScrollRect.Enabled = true);
        base.OnInitialized();
    }

    protected override void LoadData(ItemPreviewWindowData data)
    {
        var item = data.Item;
        SignalBus.SafeFire(new UnregisterUnreadNotificationEvent<string>(Keys.Preset.CharacterNotifiContainerIds, item.Slug));
        NameText.Text = item.Name;
        DescriptionText.Text = item.Description;
        isEquipped = data.IsEquipped;
        EarnedText.Object.ActiveSelf = item is TrophyObtained;
        if (item is TrophyObtained trophy)
            EarnedText.Text = $"{Texts.Translate("UI/PANELS/CHARACTER/EARNED")} {CharacterSlot.FormatDate(trophy)}\n{trophy.Reward}";
        if (item is Appearance appearance && appearance.GetPreviewPath() is { Length: > 0 } path)
            Preview.LoadModelForPreview(path, enableSounds: false, item is Sword ? SwordTilt : default);
        // Runs for every item, so one without a preview path also gets its icon.
        iconFallback = StartRoutine(ShowIconWithoutModel(item));
        RefreshButtons();
        base.LoadData(data);
    }

    protected override void CleanUp()
    {
        // The window may close before the answer arrives; the request must not outlive the item it
        // was sent for.
        equipRequest?.Dispose();
        equipRequest = null;
        iconFallback?.Stop();
        closing?.Stop();
        Preview.CleanUp();
        // The window can close in the middle of a spin, which would otherwise leave scrolling off
        // for the next item.
        ScrollableWindowScaler.ScrollRect.Enabled = true;
        IconImage.Sprite = null;
        Data?.Item.UnloadSprite(this);
    }

    private IEnumerator ShowIconWithoutModel(Item item)
    {
        // Whether there is a model is known only once loading has ended, so checking earlier could
        // show the icon behind a model that is about to appear.
        yield return Wait.Until(() => !Preview.IsLoading);
        if (!Preview.HasModel)
            item.LoadSprite(this, () => IconImage.Sprite = item.Image);
    }

    private void RefreshButtons()
    {
        var isWearable = Data?.Item is Appearance;
        var isIdle = equipRequest is null;
        // While a request is pending, the button is invisible but keeps its place, so that the layout does not change.
        EquipButton.Object.ActiveSelf = isWearable && !isEquipped;
        EquippedText.ActiveSelf = isWearable && isEquipped;
        EquipButton.Fade(isIdle ? 1 : 0);
        // The back button is locked along with the equip button until the answer arrives.
        EquipButton.Interactable = BackButton!.Interactable = isIdle;
    }

    private void TryEquip()
    {
        if (equipRequest is not null || isEquipped)
            return;
        // Other items, such as trophies, give null, so nothing is sent and the window stays idle.
        equipRequest = Data?.Item switch
        {
            Sword sword => Send<EquipSwordResponse>(new EquipSwordRequest(sword.Id), AudioEventTag.SelectSword),
            Armor armor => Send<EquipArmorResponse>(new EquipArmorRequest(armor.Id), AudioEventTag.SelectArmor),
            _ => null,
        };
        RefreshButtons();
    }

    private PendingRequest Send<T>(IMethodMessageRequest request, AudioEventTag sound)
        where T : IntResponse => client.Send<T>(request, SignalBus, response =>
    {
        // Cleared before RefreshButtons below, which would otherwise still treat the window as
        // busy. After a refusal the equip button thus returns for another try.
        equipRequest = null;
        isEquipped = response.Result;
        if (isEquipped)
        {
            PlaySFX([sound]);
            // Kept in a field so that CleanUp can stop it if the player leaves during the
            // confirmation; otherwise it could close the window after it had been opened again.
            closing = StartRoutine(CloseAfterConfirmation());
        }

        RefreshButtons();
    });

    private IEnumerator CloseAfterConfirmation()
    {
        yield return Wait.RealSeconds(ConfirmationTime);
        Close();
    }
}

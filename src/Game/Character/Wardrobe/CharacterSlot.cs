using System.Globalization;
using MorvaneWorld.Items;

namespace MorvaneWorld.Character;

/// <summary>A sword, armour or trophy in the drawer. A locked slot hides name and picture.</summary>
public sealed class CharacterSlot : ItemSlot
{
    /// <summary>Shown while the item is owned.</summary>
    public required SceneObject ItemParent { get; init; }

    public required SceneObject NoItem { get; init; }

    /// <summary>Shown on the equipped item.</summary>
    public required SceneObject Glow { get; init; }

    public required SceneObject UnreadIcon { get; init; }

    /// <summary>The date on which a trophy was won, and what it brought if there is room.</summary>
    public Label? Date { get; init; }

    /// <summary>Names what the item does, where the slot has room for it.</summary>
    public Label? Description { get; init; }

    public bool IsUnlocked { get; private set; }

    public bool IsSelected => Glow.ActiveSelf;

    public override bool IsToggled => IsUnlocked;

    public string ID => HeldItem?.Slug ?? "";

    public static string FormatDate(TrophyObtained trophy) => trophy.ObtainedDate.ToLocalTime()
        .ToString(LocalizationHelper.ConvertToDateTimeFormat(Texts.Translate("COMMON/DATE_TIME_FORMAT")), CultureInfo.InvariantCulture);

    public void SetUnlocked(bool isUnlocked)
    {
        IsUnlocked = isUnlocked;
        SlotButton!.Interactable = isUnlocked;
        ItemParent.ActiveSelf = isUnlocked;
        NoItem.ActiveSelf = !isUnlocked;
    }

    public void SetSelection(bool isSelected)
    {
        Glow.ActiveSelf = isSelected;
        if (isSelected)
            MarkRead();
    }

    public void MarkRead() => SignalBus.SafeFire(new UnregisterUnreadNotificationEvent<string>(Keys.Preset.CharacterNotifiContainerIds, ID));

    protected override void OnSpawnedInternal()
    {
        Glow.ActiveSelf = UnreadIcon.ActiveSelf = false;
        Description?.Text = HeldItem!.Description;
        if (HeldItem is TrophyObtained trophy)
            Date?.Text = Description is null || trophy.Reward == "" ? FormatDate(trophy) : $"{FormatDate(trophy)} · {trophy.Reward}";
    }

    private void Construct(SignalBus signalBus) => SlotButton!.OnClick(() =>
    {
        if (IsUnlocked && HeldItem is { } item)
            signalBus.SafeFire(new ShowWindow(new ItemPreviewWindowData(item, IsSelected), hideCurrentWindow: true));
    });
}

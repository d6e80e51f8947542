using MorvaneWorld.Onboarding;

namespace MorvaneWorld.Items;

/// <summary>The type of equipment in a slot.</summary>
public enum CombatSlotType
{
    Sword = 0,
    Potion = 1,
    Oil = 2,
    Bomb = 3,
}

/// <summary>An equipment slot for a fight. An empty one shows the kind of item that belongs there, or a lock.</summary>
public sealed class CombatSlot : BaseSlot, IPointerClick, ISubmit
{
    private const float UnusedAlpha = 0.4f;

    [Inject] private ITutorialState tutorial = null!;
    private Tween? outlineFade;

    public required CombatSlotType SlotType { get; init; }

    public required Image TypeIcon { get; init; }

    /// <summary>Highlighted depending on whether the item is effective against the enemy.</summary>
    public Graphic? Outline { get; init; }

    public Image? VulnerabilityIcon { get; init; }

    public Color VulnerableColor { get; init; } = Color.White;

    public Color NotVulnerableColor { get; init; } = Color.White;

    public float FadeTime { get; init; } = 0.2f;

    /// <summary>Marks the bomb that the fight will throw if different ones are chosen.</summary>
    public SceneObject? ThrownMark { get; init; }

    /// <summary>Points at the empty slot during the tutorial.</summary>
    public SceneObject? TutorialArrow { get; init; }

    public Sprite? TypeImage { get; private set; }

    public Sprite? LockedImage { get; private set; }

    /// <summary>False if the player may not replace the item.</summary>
    public bool CanBeAssigned { get; private set; }

    public bool IsLocked { get; private set; }

    public Item? HeldItem { get; private set; }

    public Action? OnPressedAction { get; set; }

    /// <summary>A fight throws only one kind of bomb: the last one.</summary>
    public static void MarkThrown(IReadOnlyList<CombatSlot> slots)
    {
        var thrown = slots.LastOrDefault(slot => slot.HeldItem is not null);
        var isMixed = slots.Any(slot => slot.HeldItem is { } item && !ReferenceEquals(item, thrown?.HeldItem));
        foreach (var slot in slots)
        {
            slot.ThrownMark?.ActiveSelf = isMixed && slot == thrown;
            slot.Icon.Alpha = isMixed && slot != thrown ? UnusedAlpha : 1f;
        }
    }

    public void OnPointerClick(PointerEvent pointer) => OnPressedAction?.Invoke();

    public void OnSubmit() => OnPressedAction?.Invoke();

    public override void AssignItem(Item? item) => AssignItem(item, force: false);

    /// <summary>Null keeps the current item.</summary>
    /// <param name="force">Whether the player may not replace the item.</param>
    public void AssignItem(Item? item, bool force)
    {
        CanBeAssigned = !force;
        if (TutorialArrow is { } arrow)
            arrow.ActiveSelf = !tutorial.IsTutorialFinished && item is null;
        if (item is null)
            return;
        if (!ReferenceEquals(HeldItem, item))
            HeldItem?.UnloadSprite(this);
        HeldItem = item;
        item.LoadSprite(this, OnSpritesLoaded);
    }

    public override void ClearItem()
    {
        base.ClearItem();
        CanBeAssigned = true;
        HeldItem?.UnloadSprite(this);
        TypeIcon.Enabled = true;
        HeldItem = null;
    }

    public void AssignType(Sprite? typeImage, Sprite? lockedImage, bool isLocked)
    {
        TypeImage = typeImage;
        LockedImage = lockedImage;
        ToggleLock(isLocked);
        if (HeldItem is null)
            TypeIcon.Enabled = true;
    }

    public void ToggleLock(bool isLocked)
    {
        TypeIcon.Sprite = isLocked ? LockedImage : TypeImage;
        IsLocked = isLocked;
    }

    public void ToggleOutline(bool isEnabled, bool vulnerable)
    {
        if (Outline is not { } outline)
            return;
        outline.Color = (vulnerable ? VulnerableColor : NotVulnerableColor).WithAlpha(outline.Alpha);
        outlineFade?.Kill();
        outlineFade = outline.FadeTo(isEnabled ? 1f : 0f, FadeTime);
    }

    public void ToggleOutline(bool isEnabled, bool vulnerable, Sprite? vulnerabilityIcon)
    {
        ToggleOutline(isEnabled, vulnerable);
        if (VulnerabilityIcon is not { } icon)
            return;
        icon.Enabled = vulnerabilityIcon is not null;
        if (vulnerabilityIcon is not null)
            icon.Sprite = vulnerabilityIcon;
    }

    protected override void OnSpritesLoaded()
    {
        Icon.Sprite = HeldItem?.Image;
        if (Icon.Sprite is not null)
        {
            Icon.Enabled = true;
            TypeIcon.Enabled = false;
        }
    }

    protected override void OnDestroyed() => HeldItem?.UnloadSprite(this);
}

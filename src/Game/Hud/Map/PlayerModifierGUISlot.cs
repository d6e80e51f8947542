using MorvaneWorld.Alchemy;
using MorvaneWorld.Player;

namespace MorvaneWorld.Hud;

/// <summary>An active modifier of the player, with its remaining time.</summary>
public sealed class PlayerModifierGUISlot : Component, IPointerClick
{
    private const float AppearTime = 0.35f;

    /// <summary>Smaller changes are not visible, and do not need a redraw.</summary>
    private const float MinStep = 1 / 180f;

    [Inject] private IPlayerInventory inventory = null!;
    [Inject] private ISyncedTimeSource time = null!;
    [Inject] private SignalBus signalBus = null!;
    private ExpiringPlayerModifier? modifier;
    private long shownSeconds = -1;
    private bool isNew = true;
    private bool showsSideText;

    public required Image IconImage { get; init; }

    /// <summary>A ring that shows <see cref="Remaining"/>.</summary>
    public required Sketch FrameImage { get; init; }

    public required Label TimerText { get; init; }

    public required Label EffectName { get; init; }

    public required CanvasGroup SideTextCanvasGroup { get; init; }

    /// <summary>Fraction of the remaining time, from 1 to 0.</summary>
    public float Remaining { get; private set; } = 1f;

    /// <summary>The name, unless it is visible beside the icon, and what the item that caused it says.</summary>
    public string Explanation => string.Join('\n', new[] { showsSideText ? "" : $"<b>{EffectName.Text}</b>", Cause?.Description ?? "" }
        .Where(line => line.Length > 0));

    private Item? Cause => modifier is { UsedItemTypeId: ItemTypeIds.Potions or ItemTypeIds.Oils or ItemTypeIds.Consumables }
        && inventory.TryGetItem(modifier.UsedItemTypeId, out var item, modifier.UsedItemId) ? item : null;

    private bool Ends => modifier is { ExpireTimestamp: > 0 };

    public void Initialize(ModifierGUIPreset preset, ExpiringPlayerModifier shown, string effectName)
    {
        IconImage.Sprite = preset.Icon;
        EffectName.Text = effectName;
        SideTextCanvasGroup.Alpha = 0f;
        UpdateModifier(shown);
    }

    public void UpdateModifier(ExpiringPlayerModifier shown)
    {
        modifier = shown;
        shownSeconds = -1;
        TimerText.Object.ActiveSelf = Ends;
        Refresh();
    }

    public void ToggleSideText(bool show)
    {
        showsSideText = show;
        Host.Current.Tweens.Kill(SideTextCanvasGroup);
        SideTextCanvasGroup.FadeTo(show ? 1f : 0f, GUIConstants.FADE_TIME);
    }

    /// <summary>Plays the animation if this is the first time that the icon is visible.</summary>
    public void PlayOnShowAnimation()
    {
        if (!isNew)
            return;
        isNew = false;
        Transform.LocalScale = Vector3.Zero;
        Tween.To(() => Transform.LocalScale.X, size => Transform.LocalScale = new Vector3(size, size, 1), 1f, AppearTime)
            .Ease(Ease.OutBack).Unscaled().Of(this);
    }

    public void OnRemove()
    {
        if (Ends)
            signalBus.SafeFire(new PlayAudioFromTagSignal(this, AudioEventTag.ScrollDebuff));
    }

    /// <summary>Opens the details of the item that caused the modifier.</summary>
    public void OnPointerClick(PointerEvent pointer)
    {
        if (Cause is { } item)
        {
            signalBus.SafeFire(new ShowWindow(
                new InventoryItemData(item, LocalItemEffect: false, ComesFromType.PlayerModifierGUISlot), ignoreShowDelay: false,
                hideCurrentWindow: true));
        }
    }

    protected override void OnUpdate() => Refresh();

    private void Refresh()
    {
        if (!Ends)
            return;
        var now = time.LinuxSeconds;
        var start = modifier!.StartTimestamp;
        var end = modifier.ExpireTimestamp;
        if (now == shownSeconds)
            return;
        shownSeconds = now;
        TimerText.Text = TimeUtilities.TimeSpanToTime2(TimeSpan.FromSeconds(Math.Max(end - now, 0)));
        var remaining = Math.Clamp(1 - (float)(now - start) / Math.Max(end - start, 1), 0f, 1f);
        if (MathF.Abs(remaining - Remaining) < MinStep)
            return;
        Remaining = remaining;
        FrameImage.Redraw();
    }
}

/*
 * Shows one reward of a level in a pooled slot. ToggleClaimed sets the grey or unlocked look, at
 * once or as an animation whose end calls onDone, which lets a caller chain several slots.
 */
using MorvaneWorld.Alchemy;
using MorvaneWorld.Items;

namespace MorvaneWorld.Character;

/// <summary>A reward granted automatically at a level. Grey until the level is reached.</summary>
public sealed class MorvanePathPassRewardSlot : ItemSlot
{
    private const float UnlockSeconds = 0.45f;

    /// <summary>Rim and tick of an unlocked reward.</summary>
    public required CanvasGroup Claimed { get; init; }

    /// <param name="onDone">Called when the animation ends, unless the slot is changed earlier.</param>
    public void ToggleClaimed(bool isEnabled, bool fastForward, Action? onDone = null)
    {
        Host.Current.Tweens.Kill(this);
        Icon.IsGrey = !isEnabled;
        var part = 0f;
        // The end state is drawn directly, and onDone is not called.
        if (fastForward)
            Draw(1);
        else
            Tween.To(() => part, t => Draw(part = t), 1f, UnlockSeconds).Unscaled().Of(this).OnComplete(() => onDone?.Invoke());

        void Draw(float progress)
        {
            Claimed.Alpha = isEnabled ? progress : 0;
            // The sine is 0 at both ends and 1 halfway, so the slot swells from 1 to 1.18 and
            // returns to 1.
            var size = 1 + 0.18f * MathF.Sin(progress * MathF.PI);
            Transform.LocalScale = new Vector3(size, size, 1);
        }
    }

    public override void OnDespawned()
    {
        // An animation left running would go on drawing on the slot after it has been reused for
        // another reward.
        Host.Current.Tweens.Kill(this);
        ClearItem();
        base.OnDespawned();
    }

    protected override void LoadSprites()
    {
        if (HeldItem is Skill skill)
            skill.LoadSkillSprite(this, Skill.SkillIconType.Maxed, () =>
            {
                Icon.Sprite = skill.MaxedImage;
                Icon.Enabled = true;
            });
        else
            base.LoadSprites();
    }

    /// <summary>
    /// The held item is read at the click, so one handler serves each reward that the slot shows in
    /// turn.
    /// </summary>
    private void Construct(SignalBus signalBus) => SlotButton!.OnClick(() => signalBus.SafeFire(new ShowWindow(
        HeldItem is Skill or BasicStat
            ? new SkillDetailsWindowData(HeldItem)
            : new InventoryItemData(HeldItem!, LocalItemEffect: false, ComesFromType.MorvanePathPassRewardSlot),
        hideCurrentWindow: true)));
}

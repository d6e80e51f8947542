/*
 * Shows the reward box of one level and lets the player claim or inspect it. Show binds the
 * component to a level and Release unbinds it, stopping the animation and unloading the sprites. A
 * click leads to Claim, which either sends a request or opens a window about the full inventory.
 * The result comes back as a signal to OnResponse, which redraws the box and plays the opening if
 * the response is for this level.
 */
using MorvaneWorld.Alchemy;
using MorvaneWorld.Friends;
using MorvaneWorld.Player;

namespace MorvaneWorld.Character;

/// <summary>The loot box of a level: closed, claimable or open.</summary>
public sealed class PathLootBox : Component
{
    private const float OpenSeconds = 0.5f;

    [Inject] private IPassesManager passes = null!;
    [Inject] private IPlayerInventory inventory = null!;
    [Inject] private SignalBus signalBus = null!;
    private MorvanePathPooledScrollElementData? level;
    /// <summary>
    /// Set while a claim is under way, so that further clicks send no second request. Release
    /// clears it too, because the component may show another level next.
    /// </summary>
    private bool isWaitingForResponse;

    public required Button BoxButton { get; init; }

    public required Button ClaimButton { get; init; }

    public required Image Icon { get; init; }

    public required Label NameText { get; init; }

    public required SceneObject Glow { get; init; }

    public required Image ClaimedIcon { get; init; }

    public void Show(MorvanePathPooledScrollElementData data)
    {
        Object.ActiveSelf = data.LootBoxItem is not null;
        if (data.LootBoxItem is not { } pack)
            return;
        level = data;
        NameText.Text = pack.Name;
        // Either sprite may arrive after this method has returned, so each callback redraws;
        // RefreshClaimArea then picks the picture that fits the level's state.
        pack.LoadSprite(this, RefreshClaimArea);
        pack.LoadOpenSprite(this, RefreshClaimArea);
        RefreshClaimArea();
        // Progress 1 is the resting state: both scales are 1 and the tick is opaque. This also
        // wipes what an interrupted opening left behind.
        DrawOpening(1);
    }

    public void Release()
    {
        // A running tween would go on scaling the icons after the level is gone.
        Host.Current.Tweens.Kill(this);
        level?.LootBoxItem?.UnloadSprite(this);
        level?.LootBoxItem?.UnloadOpenSprite(this);
        level = null;
        Icon.Sprite = null;
        isWaitingForResponse = false;
    }

    private void Construct()
    {
        ClaimButton.OnClick(Claim);
        BoxButton.OnClick(OnLootBoxClick);
        signalBus.Subscribe<MethodMessage<ClaimPassSlotRewardsResponse>>(OnResponse);
    }

    private void RefreshClaimArea()
    {
        if (level?.LootBoxItem is not { } pack)
            return;
        Icon.Sprite = level.Claimed ? pack.OpenImage : pack.ClosedImage;
        Icon.IsGrey = !level.IsReached;
        ClaimButton.Object.ActiveSelf = Glow.ActiveSelf = level.IsClaimable;
        ClaimedIcon.Object.ActiveSelf = level.Claimed;
    }

    private void PlayOpening()
    {
        var part = 0f;
        Host.Current.Tweens.Kill(this);
        DrawOpening(0);
        Tween.To(() => part, t => DrawOpening(part = t), 1f, OpenSeconds).Unscaled().Of(this);
    }

    // The box grows and shrinks back while its tick fades in.
    private void DrawOpening(float progress)
    {
        var box = 1 + 0.25f * MathF.Sin(progress * MathF.PI);
        // Halfway, at 0.5, the box has scale 1.25 and the tick scale 1.5 and alpha 0.5. At 1 both
        // scales are back to 1.
        var tick = 2 - progress;
        Icon.Transform.LocalScale = new Vector3(box, box, 1);
        ClaimedIcon.Transform.LocalScale = new Vector3(tick, tick, 1);
        ClaimedIcon.Alpha = progress;
    }

    private void OnLootBoxClick()
    {
        if (level is { IsClaimable: true })
            Claim();
        else if (level?.LootBoxItem is { } pack)
            Open(new InventoryItemData(pack, LocalItemEffect: false, ComesFromType.MorvanePathPooledScrollElementView_OnLootBoxClick));
    }

    private void Claim()
    {
        if (isWaitingForResponse || level is not { IsClaimable: true, LootBoxItem: { } pack })
            return;
        // The flag is set only if a request will follow. With a full inventory it stays false, so
        // the player can make room and try again.
        isWaitingForResponse = inventory.HasInventorySpace();
        if (isWaitingForResponse)
            passes.ClaimMorvanePathConditionRewards(level.Level);
        else
            Open(new OverloadedWindowData(pack));
    }

    // The passes manager subscribed earlier, so it has already applied the response.
    private void OnResponse(MethodMessage<ClaimPassSlotRewardsResponse> message)
    {
        isWaitingForResponse = false;
        RefreshClaimArea();
        if (message.Data.Result && message.Data.PassOrder == level?.Level)
            PlayOpening();
    }

    private void Open(IWindowContent content) => signalBus.SafeFire(new ShowWindow(content, hideCurrentWindow: true));
}

/*
 * Draws the module's stamp card and sends the player's claim. OnInitialize makes one stamp per
 * slot, so the module must know its cap by then. While the panel is shown, Refresh redraws
 * everything on each module update. The end of an animation raises no such update, so
 * OnStampAnimationEnded adjusts the glow and the claim button itself.
 */
using MorvaneWorld.Player;

namespace MorvaneWorld.Contracts;

/// <summary>The stamp card on the daily page. Shows a hint, a timer or the claim button below the stamps.</summary>
public sealed class WeeklyContractsPanel : SubPanel
{
    private readonly List<DailyStamp> stamps = [];
    [Inject] private WeeklyContractsModule module = null!;
    [Inject] private IPlayerInventory inventory = null!;
    [Inject] private ISyncedTimeSource time = null!;
    [Inject] private SignalBus signalBus = null!;
    [Inject] private Container container = null!;

    public required Template StampTemplate { get; init; }

    public required Transform StampsRoot { get; init; }

    public required ContractReward Reward { get; init; }

    public required Button ClaimButton { get; init; }

    /// <summary>Holds the claim button.</summary>
    public required AnimatedGuiDecor ClaimPart { get; init; }

    public required AnimatedGuiDecor BackgroundGlow { get; init; }

    public required AnimatedGuiDecor KillAMonsterLabel { get; init; }

    public required AnimatedGuiDecor TimerPart { get; init; }

    public required TimeLeftLabel Timer { get; init; }

    public IReadOnlyList<DailyStamp> Stamps => stamps;

    public override void OnInitialize()
    {
        for (var i = 0; i < module.StampsCap; i++)
        {
            stamps.Add(StampTemplate.Copy(StampsRoot, container).Require<DailyStamp>());
            stamps[i].Initialize(i);
        }

        ClaimButton.OnClick(OnClaimButton);
        signalBus.Subscribe<StampAnimationEndedSignal>(OnStampAnimationEnded);
    }

    public override void OnShow(object? data)
    {
        // Removed first, so that showing the panel twice in a row does not subscribe Refresh
        // twice.
        module.OnStampsStateUpdate -= Refresh;
        module.OnStampsStateUpdate += Refresh;
        Refresh();
    }

    public override void OnHide() => module.OnStampsStateUpdate -= Refresh;

    public override void OnClose() => OnHide();

    protected override void OnUpdate()
    {
        if (!module.NewStampUnlocked)
            Timer.Refresh(time.TimeToNewDay);
    }

    /// <summary>
    /// Picks one of four changes: show or hide, each with or without animation.
    /// </summary>
    private static void Toggle(AnimatedGuiDecor part, bool isVisible, bool isAnimated)
    {
        Action change = isVisible ? isAnimated ? part.Show : part.ShowImmediate : isAnimated ? part.Hide : part.HideImmediate;
        change();
    }

    private void Refresh()
    {
        var states = module.StampStates;
        // Also true when no parent is a sliding panel, because null does not match the pattern.
        var isShown = Object.GetComponentInParents<ISlidingPanel>() is not { IsInView: false };
        Reward.Show(module.RewardItem, module.WeeklyQuestReward?.Amount ?? 0);
        foreach (var (i, stamp) in stamps.Index())
            stamp.Refresh(states[i], i < module.StampsCollected ? module.StampsCollectionDates[i] : null, isShown);

        var isFull = module.StampsCollected >= module.StampsCap;
        var isAnimating = states.Any(state => state is StampState.ReadyToUnlock or StampState.ReadyToClaim);
        Toggle(BackgroundGlow, isAnimating, isAnimated: false);
        // On a full card the change is immediate: the button stays hidden while the last stamp
        // animates, and OnStampAnimationEnded then shows it with its animation. If the card is
        // already full and at rest, it appears at once.
        Toggle(ClaimPart, isFull && !isAnimating, isAnimated: !isFull);
        Toggle(KillAMonsterLabel, !isFull && module.NewStampUnlocked, isAnimating);
        Toggle(TimerPart, !isFull && !module.NewStampUnlocked, isAnimating);
    }

    private void OnStampAnimationEnded(StampAnimationEndedSignal ended)
    {
        BackgroundGlow.Hide();
        // Only the claim animation of the last slot completes the card; with 7 stamps that is
        // index 6.
        if (ended.StampIndex != stamps.Count - 1 || ended.StampStateBeforeAnimation != StampState.ReadyToClaim)
            return;
        ClaimPart.Show();
        signalBus.SafeFire(new PlayAudioFromTagSignal(this, AudioEventTag.DailyRewardWhoosh));
        signalBus.SafeFire(new PlayAudioFromTagSignal(this, AudioEventTag.ContractsChestMove));
    }

    private void OnClaimButton()
    {
        // The bag is checked before the request, so a full bag gives a warning and the card stays
        // unclaimed.
        if (module.WeeklyQuestReward is { } reward && !signalBus.WarnIfBagIsFull(inventory, reward.ItemTypeId, module.RewardItem))
        {
            signalBus.SafeFire(new PlayAudioFromTagSignal(this, AudioEventTag.ContractsDailyReward));
            module.SendWeeklyClaimRequest();
        }
    }
}

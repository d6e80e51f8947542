/*
 * Shows one daily contract on a pooled card and passes the player's claim, exchange or drop to
 * DailyContractsModule. OnSpawned subscribes to the module and assigns the contract, and
 * OnDespawned undoes both; AssignDailyQuest can also give a card in use another contract. A
 * successful claim comes back through OnClaimed, which starts the animation. ClaimFinished then
 * fires the signal on which the page removes the card.
 */
using MorvaneWorld.Player;

namespace MorvaneWorld.Contracts;

/// <summary>The claim animation of a daily card has ended.</summary>
public sealed record ClaimAnimationFinishedSignal(QuestProgress QuestProgress);

/// <summary>The card of a daily contract, with buttons to exchange or drop it.</summary>
public sealed class DailyContractsSlot : Component, IPooled<QuestProgress>
{
    [Inject] private DailyContractsModule module = null!;
    [Inject] private SignalBus signalBus = null!;
    /// <summary>
    /// True from a successful claim to the end of its animation. Meanwhile Refresh and Claim do
    /// nothing.
    /// </summary>
    private bool isClaiming;

    public required ContractCardView View { get; init; }

    public required ContractReward Reward { get; init; }

    public required IReadOnlyList<Component> Backgrounds { get; init; }

    public required Component Unread { get; init; }

    public required Button OptionsButton { get; init; }

    public required Image OptionsIcon { get; init; }

    public required Sprite RerollImage { get; init; }

    public required Sprite TrashImage { get; init; }

    public required Label QuestionText { get; init; }

    public required Button ConfirmButton { get; init; }

    public required Label ConfirmText { get; init; }

    public required Button CancelButton { get; init; }

    /// <summary>Null while the card is in its pool.</summary>
    public QuestProgress? HeldQuest { get; private set; }

    public void OnSpawned(QuestProgress values, IPool pool)
    {
        module.OnReshuffleStateChange += ShowReshuffleState;
        module.OnDailyContractClaim += OnClaimed;
        AssignDailyQuest(values);
    }

    public void OnDespawned()
    {
        module.OnReshuffleStateChange -= ShowReshuffleState;
        module.OnDailyContractClaim -= OnClaimed;
        HeldQuest?.Changed -= Refresh;
        HeldQuest = null;
        isClaiming = false;
        Reward.ClearItem();
    }

    public void AssignDailyQuest(QuestProgress quest)
    {
        // A card whose contract is exchanged still listens to the old one.
        HeldQuest?.Changed -= Refresh;
        HeldQuest = quest;
        quest.Changed += Refresh;
        Unread.Object.ActiveSelf = false;
        // A negative id means that no background has been chosen. The choice is stored in the
        // contract, so it looks the same on another card.
        if (quest.BackgroundId < 0)
            quest.BackgroundId = Host.Current.Chance.Range(0, Backgrounds.Count);
        foreach (var (index, background) in Backgrounds.Index())
            background.Object.ActiveSelf = index == quest.BackgroundId;
        Refresh();
    }

    public void Refresh()
    {
        // View.Show sets an idle trigger, which would disturb a running claim animation.
        if (HeldQuest is null || isClaiming)
            return;
        View.Show(HeldQuest);
        Reward.Show(HeldQuest.DailyQuestReward);
        // A finished contract can only be claimed, not exchanged or dropped.
        OptionsButton.Object.ActiveSelf = !HeldQuest.IsDone;
        ShowReshuffleState(module.CanReshuffleContract);
    }

    /// <summary>Called at the end of the claim animation, or earlier if the page is closed. Later calls have no effect.</summary>
    public void ClaimFinished()
    {
        if (!isClaiming)
            return;
        // Reset before the signal, because its handler may return this card to the pool, and a
        // second call must not fire again.
        isClaiming = false;
        signalBus.SafeFire(new ClaimAnimationFinishedSignal(HeldQuest!));
    }

    public void MarkSeen() =>
        signalBus.SafeFire(new UnregisterUnreadNotificationEvent<string>(Keys.Preset.ContractDailyNotifiContainerIds, HeldQuest!.ContractSlug));

    protected override void OnCreated()
    {
        View.Button.OnClick(MarkSeen);
        View.ClaimButton.OnClick(Claim);
        OptionsButton.OnClick(() => ToggleOptions(true));
        CancelButton.OnClick(() => ToggleOptions(false));
        ConfirmButton.OnClick(ExecuteOption);
    }

    private void Construct() => signalBus.Subscribe<MorvaneRankChangedSignal>(Refresh);

    private void Claim()
    {
        if (!isClaiming)
            module.ClaimContract(HeldQuest!);
    }

    /// <summary>
    /// The term selects both texts: REROLL and REROLL_CONFIRM if an exchange is available,
    /// otherwise TRASH and TRASH_CONFIRM.
    /// </summary>
    private void ShowReshuffleState(bool canReshuffle)
    {
        var term = canReshuffle ? "REROLL" : "TRASH";
        OptionsIcon.Sprite = canReshuffle ? RerollImage : TrashImage;
        QuestionText.Text = ContractTexts.Get(term);
        ConfirmText.Text = ContractTexts.Get(term + "_CONFIRM");
    }

    private void ToggleOptions(bool isVisible)
    {
        // A list from the server can change the state without raising OnReshuffleStateChange, so
        // the question is updated before it is shown.
        ShowReshuffleState(module.CanReshuffleContract);
        View.Animator.TryTrigger(isVisible ? AnimatorHashes.ShowOptions : AnimatorHashes.HideOptions);
    }

    private void ExecuteOption()
    {
        // Read once, so that the sound and the request belong to the same action.
        var exchanges = module.CanReshuffleContract;
        signalBus.SafeFire(new PlayAudioFromTagSignal(this, exchanges ? AudioEventTag.ContractChange : AudioEventTag.ContractRemove));
        View.Animator.TryTrigger(AnimatorHashes.HideOptions);
        if (exchanges)
            module.ReshuffleContract(HeldQuest!);
        else
            module.RemoveDailyContract(HeldQuest!);
    }

    private void OnClaimed(QuestProgress quest)
    {
        // Every spawned card receives the event, but only the one with this contract reacts.
        if (quest != HeldQuest)
            return;
        isClaiming = true;
        signalBus.SafeFire(new PlayAudioFromTagSignal(this, AudioEventTag.DailyRewardCollectAdd));
        // If the trigger cannot be set, no animation will end the claim, so it ends here.
        // Otherwise the card would stay on the page.
        if (!View.Animator.TryTrigger(AnimatorHashes.Claim))
            ClaimFinished();
    }
}

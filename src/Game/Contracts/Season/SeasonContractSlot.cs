/*
 * Shows one season task and claims its reward on a click. The pool binds the card to a tracker in
 * OnSpawned and releases it in OnDespawned; in between, the tracker's Changed event redraws it.
 * Claim works through the module, whose answer can arrive when the card already holds another
 * task, so the callbacks compare HeldQuest with the task that was claimed.
 */
using MorvaneWorld.Player;

namespace MorvaneWorld.Contracts;

/// <summary>The card of a season task. It remains on the page after the claim.</summary>
public sealed class SeasonContractSlot : Component, IPooled<QuestProgress>
{
    [Inject] private SeasonContractsModule module = null!;
    [Inject] private IPlayerInventory inventory = null!;
    [Inject] private Catalogues catalogues = null!;
    [Inject] private SignalBus signalBus = null!;

    public required ContractCardView View { get; init; }

    public required ContractReward Reward { get; init; }

    /// <summary>Null while the card is in its pool.</summary>
    public QuestProgress? HeldQuest { get; private set; }

    public void OnSpawned(QuestProgress values, IPool pool)
    {
        HeldQuest = values;
        values.Changed += Refresh;
        Refresh();
    }

    public void OnDespawned()
    {
        // Must come before HeldQuest is cleared, or the old tracker would go on refreshing a card
        // that now shows another task.
        HeldQuest?.Changed -= Refresh;
        HeldQuest = null;
        Reward.ClearItem();
    }

    public void Refresh()
    {
        if (HeldQuest is null)
            return;
        View.Show(HeldQuest);
        Reward.Show(HeldQuest.DailyQuestReward);
        Reward.Tick.Object.ActiveSelf = HeldQuest.IsDone;
    }

    protected override void OnCreated()
    {
        View.Button.OnClick(Claim);
        View.ClaimButton.OnClick(Claim);
    }

    private void Construct() => signalBus.Subscribe<MorvaneRankChangedSignal>(Refresh);

    private void Claim()
    {
        if (HeldQuest is not { IsDone: true, IsClaimed: false } task)
            return;
        // Read now, because despawning the card while the request is pending clears the item.
        var item = Reward.HeldItem;
        var reward = task.DailyQuestReward;
        if (signalBus.WarnIfBagIsFull(inventory, reward.ItemTypeId, item))
            return;
        module.ClaimSubContract(task, succeeded =>
        {
            if (succeeded && item is not null)
                signalBus.ShowClaimed(catalogues, [(item, reward.Amount)], bigOpenSfx: false);
            if (!succeeded || HeldQuest != task)
                return;
            // Claiming a tracker does not raise Changed, so the card has to be redrawn here.
            Refresh();
            WhenInSight.Play(this, () =>
            {
                // The panel may have been closed behind the window, and the card been used for another task.
                if (HeldQuest == task)
                    View.Animator.TryTrigger(AnimatorHashes.Claim);
            });
        });
    }
}

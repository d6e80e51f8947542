/*
 * Draws the header of the season page and lets the player claim the final reward. RefreshView
 * rebuilds it from the module's current state, and the page and a rank change both call it,
 * because the rewards depend on the module's RewardRank. Claim sends the request through the
 * module and redraws in the callback. Construct must have made the pool before the first refresh
 * during a season.
 */
using MorvaneWorld.Player;

namespace MorvaneWorld.Contracts;

/// <summary>The header of the season page: name, final reward and number of claimed tasks.</summary>
public sealed class SeasonCompletionSlot : Component
{
    private readonly List<(ContractReward Slot, int Amount)> rewards = [];
    [Inject] private SeasonContractsModule module = null!;
    [Inject] private Catalogues catalogues = null!;
    [Inject] private SignalBus signalBus = null!;
    private ObjectPool<ContractReward, DailyQuestReward> pool = null!;

    public required ContractCardView View { get; init; }

    public required Template RewardTemplate { get; init; }

    public required Transform RewardsRoot { get; init; }

    public void RefreshView()
    {
        rewards.ForEach(reward => reward.Slot.Despawn());
        rewards.Clear();
        if (module.ActiveEvent is not { } season)
            return;
        foreach (var reward in season.RewardMapByRank[(int)module.RewardRank])
        {
            var slot = pool.Spawn(reward, RewardsRoot);
            slot.Transform.SetAsLast();
            slot.Tick.Object.ActiveSelf = module.AreAllTasksClaimed;
            rewards.Add((slot, reward.Amount));
        }

        var claimed = module.ClaimedContracts;
        var all = module.SubContractProgresses.Count;
        View.Title.Text = ContractTexts.SeasonName(season.Name);
        View.Amount.Text = $"{claimed} / {all}";
        // The divisor is at least 1, so a season without tasks gives 0 instead of dividing by
        // zero; 3 claimed of 12 gives 0.25.
        View.Bar.Value = (float)claimed / Math.Max(all, 1);
        var ready = module.SubContractProgresses.Count(task => task is { IsDone: true, IsClaimed: false });
        View.Description.Text = ready > 0 ? ContractTexts.SeasonReady(ready)
            : ContractTexts.Get(module.MonsterEventClaimed ? "SEASON_DONE" : module.AreAllTasksClaimed ? "SEASON_LAST_REWARD" : "SEASON_GOAL");
        View.ShowState(hasBar: true, module.AreAllTasksClaimed, module.MonsterEventClaimed);
        if (ready > 0)
            View.Description.Color = View.CompletedDescriptionColor;
    }

    protected override void OnCreated()
    {
        View.Button.OnClick(Claim);
        View.ClaimButton.OnClick(Claim);
    }

    private void Construct(Container container)
    {
        pool = new(container, new PoolPlan(RewardTemplate, Root: RewardsRoot));
        signalBus.Subscribe<MorvaneRankChangedSignal>(RefreshView);
    }

    private void Claim()
    {
        if (!module.AreAllTasksClaimed || module.MonsterEventClaimed)
            return;
        // Copied before the request, because a refresh while it is pending despawns the slots and
        // rebuilds the list that this reads.
        List<(Item, int)> items = [.. rewards.Where(it => it.Slot.HeldItem is not null).Select(it => (it.Slot.HeldItem!, it.Amount))];
        module.Claim(succeeded =>
        {
            if (!succeeded)
                return;
            signalBus.ShowClaimed(catalogues, items, bigOpenSfx: true);
            if (!IsActiveAndEnabled)
                return;
            // The module raises no event for the final claim, so the header has to redraw itself.
            RefreshView();
            WhenInSight.Play(this, () => View.Animator.TryTrigger(AnimatorHashes.Claim));
        });
    }
}

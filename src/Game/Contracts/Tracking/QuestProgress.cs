using System.Globalization;
using MorvaneWorld.Player;
using MorvaneWorld.Protocol.Contracts;

namespace MorvaneWorld.Contracts;

/// <summary>
/// Tracks the progress of a contract. Starts with the server's counters, and counts by the same rules, <see cref="Counting"/>.
/// </summary>
public sealed class QuestProgress(
    DailyQuest quest, IPlayerData player, IWorldProgress worldProgress, ISyncedTimeSource time, SignalBus signalBus)
{
    private int[] progress = new int[quest.Contract.GetContractProgressArraySize()];
    private MorvaneRankType? claimRank;
    private IDisposable? subscription;

    /// <summary>Raised once, when the count reaches the target.</summary>
    public event Action<QuestProgress>? ContractCompleted;

    /// <summary>The progress has changed.</summary>
    public event Action? Changed;

    public bool IsClaimed { get; private set; }

    public bool IsDone { get; private set; }

    /// <summary>Index of the background of its card. Negative until one is selected.</summary>
    public int BackgroundId { get; set; } = -1;

    public int QuestId => quest.Id;

    public int QuestTypeId => (int)Goal.Kind;

    public string ContractName => quest.Name;

    public string ContractSlug => quest.Slug;

    /// <summary>For the player's current rank. After the claim, what was paid.</summary>
    public DailyQuestReward DailyQuestReward => quest.GetReward(claimRank ?? worldProgress.CurrentMorvaneRank?.Type ?? MorvaneRankType.Zero);

    private Goal Goal => quest.Contract;

    public string GetContractDescription() => quest.TryApplyTags(quest.Description);

    public bool HasProgressBar() => Goal.Kind switch
    {
        GoalKind.DistanceTraveledType or GoalKind.Gathering => true,
        GoalKind.CombatActions when Goal.NumberOfFights == 1 => false,
        _ => Goal.Target > 1,
    };

    public int GetCurrentTrackedValue() => IsDone ? Goal.Target : Counting.Current(Goal, progress, player.GetLevel(), time.LinuxSeconds);

    public int GetUpperLimitOfTrackedValue() => Goal.Target;

    public float GetProgress01() => Goal.Target > 0 ? (float)GetCurrentTrackedValue() / Goal.Target : 1f;

    public string GetDisplayString() => Goal.Kind == GoalKind.DistanceTraveledType
        ? $"{Kilometres(GetCurrentTrackedValue())}/{Kilometres(Goal.Target)}"
        : $"{Texts.Number(GetCurrentTrackedValue())}/{Texts.Number(Goal.Target)}";

    /// <summary>Sets the server's counters and starts counting. Completes the contract if they have reached the target.</summary>
    public void SetProgress(IReadOnlyList<int> counters)
    {
        progress = [.. counters, .. new int[Math.Max(0, Goal.GetContractProgressArraySize() - counters.Count)]];
        subscription ??= signalBus.Subscribe<ContractEventOccurred>(OnContractEvent);
        TryCompleteContract();
    }

    /// <summary>Also called when the server reports the completion first.</summary>
    public void Complete()
    {
        if (IsDone)
            return;
        IsDone = true;
        ContractCompleted?.Invoke(this);
        Changed?.Invoke();
    }

    /// <param name="rank">The player's rank at the claim, if it is known.</param>
    public void Claim(MorvaneRankType? rank)
    {
        claimRank = rank;
        IsClaimed = IsDone = true;
    }

    /// <summary>Stops counting and removes all listeners. Must be called when a tracker is discarded.</summary>
    public void Dissolve()
    {
        subscription?.Dispose();
        ContractCompleted = null;
        Changed = null;
    }

    /// <summary>Rounds down, so that an unfinished distance is never shown as complete.</summary>
    private static string Kilometres(int metres) =>
        LocalizationHelper.FormatTextOfDecimalNumber((metres / 100 / 10f).ToString("0.#", CultureInfo.InvariantCulture));

    private void OnContractEvent(ContractEventOccurred done)
    {
        if (IsDone)
            return;
        var before = GetCurrentTrackedValue();
        Counting.Count(Goal, quest.LinkedContract, progress, done.ContractEvent, (int)Math.Min(time.LinuxSeconds, int.MaxValue));
        TryCompleteContract();
        if (!IsDone && GetCurrentTrackedValue() != before)
            Changed?.Invoke();
    }

    private void TryCompleteContract()
    {
        if (Counting.IsDone(Goal, progress, player.GetLevel()))
            Complete();
    }
}

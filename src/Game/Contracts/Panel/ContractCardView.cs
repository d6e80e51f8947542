namespace MorvaneWorld.Contracts;

/// <summary>The common elements of daily, season and completion cards: texts, progress bar, and a claim button.</summary>
public sealed class ContractCardView
{
    public required Label Title { get; init; }

    public required Label Description { get; init; }

    /// <summary>Holds the bar and the amount.</summary>
    public required Component Progress { get; init; }

    public required Bar Bar { get; init; }

    public required Label Amount { get; init; }

    /// <summary>The whole card.</summary>
    public required Button Button { get; init; }

    public required Button ClaimButton { get; init; }

    public required Component ClaimedMark { get; init; }

    /// <summary>Requires the triggers "Idle", "IdleClaim" and "Claim".</summary>
    public required Animator Animator { get; init; }

    public required Color DefaultDescriptionColor { get; init; }

    public required Color CompletedDescriptionColor { get; init; }

    public void Show(QuestProgress quest)
    {
        Title.Text = quest.ContractName;
        Description.Text = quest.GetContractDescription();
        Amount.Text = quest.GetDisplayString();
        Bar.Value = quest.GetProgress01();
        ShowState(quest.HasProgressBar(), quest.IsDone, quest.IsClaimed);
    }

    public void ShowState(bool hasBar, bool isDone, bool isClaimed)
    {
        Progress.Object.ActiveSelf = hasBar && !isDone;
        ClaimButton.Object.ActiveSelf = isDone && !isClaimed;
        ClaimedMark.Object.ActiveSelf = isClaimed;
        Description.Color = isDone ? CompletedDescriptionColor : DefaultDescriptionColor;
        Animator.TryTrigger(isDone && !isClaimed ? AnimatorHashes.IdleClaim : AnimatorHashes.Idle);
    }
}

using MorvaneWorld.Story;

namespace MorvaneWorld.Journal;

/// <summary>A row of the quest item window: a hint, and a button that starts a graph. It may be locked by a fact.</summary>
public sealed class QuestItemInteraction : Component
{
    [Inject] private IFactDatabaseModule facts = null!;
    [Inject] private StoryTexts texts = null!;
    [Inject] private QuestItemGraphs graphs = null!;
    private QuestItemInteractionData data = null!;

    public required Label TipText { get; init; }

    public required Button Button { get; init; }

    /// <summary>Replaces the button while the row has a claim mark.</summary>
    public required Button ClaimButton { get; init; }

    public required IReadOnlyList<Label> ButtonTexts { get; init; }

    /// <summary>Whether Escape presses the button instead of closing the window.</summary>
    public bool IsWayBack => data.IsWayBack;

    public void Initialize(QuestItemInteractionData interaction, Action closeWindow)
    {
        data = interaction;
        TipText.ShowOrHide(texts.Of(data.TipText));
        foreach (var label in ButtonTexts)
            label.Text = texts.Of(data.ButtonText);
        Button.OnClick(Press);
        ClaimButton.OnClick(Press);
        graphs.ClearMarkWhenEnded(data.InteractionGraph, data.NotificationID);
        RefreshLock();

        void Press()
        {
            graphs.Start(data.InteractionGraph, data.QuestNodeId);
            if (data.ShouldCloseWindow)
                closeWindow();
        }
    }

    /// <param name="questPages">The claim marks of all quest pages.</param>
    public void ShowMark(Branch<ClaimNotification>? questPages)
    {
        var isMarked = data.NotificationID.Split('/') is [.. var path, _, var key]
            && (path.Length > 0 ? questPages?.TryGetBranch(path) : questPages)?.Shows(key) == true;
        ClaimButton.Object.ActiveSelf = isMarked;
        Button.Object.ActiveSelf = !isMarked;
    }

    private void Construct(SignalBus signalBus) => signalBus.Subscribe<FactDatabaseUpdatedSignal>(RefreshLock);

    private void RefreshLock() => Button.Interactable = ClaimButton.Interactable =
        !facts.IsValidFact(data.RequiredFactID) || new Fact(data.RequiredFactID, data.FactOperator, data.RequiredFactValue).IsTrue(facts);
}

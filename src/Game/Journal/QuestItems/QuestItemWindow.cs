/*
 * Fills the window from a QuestItemData and lets later signals change it while it exists. LoadData
 * hides the optional parts and passes the first data to Apply; a ChangeQuestItemWindowDataSignal
 * goes through the same Apply, which leaves alone what the data does not contain. Interaction rows
 * are replaced as a whole, never edited. The latest claims branch is stored so that rows made
 * after an OnUpdate get their marks too.
 */
namespace MorvaneWorld.Journal;

/// <summary>A quest item, such as a letter or key, with its interactions. Opened and changed by graphs.</summary>
public sealed class QuestItemWindow : ScrollableWindow<QuestItemData>, IContainer<ClaimNotification>
{
    private readonly List<QuestItemInteraction> rows = [];
    [Inject] private StoryTexts texts = null!;
    [Inject] private Container container = null!;
    private Branch<ClaimNotification>? claims;

    public required SceneObject ImageContainer { get; init; }

    public required Image Image { get; init; }

    public required Label NameText { get; init; }

    public required SceneObject LongTextContainer { get; init; }

    public required Label LongText { get; init; }

    public required Transform InteractionsParent { get; init; }

    public required Template RowTemplate { get; init; }

    public IReadOnlyList<string> IDs => Keys.Preset.JournalQuestNotifiContainerIds;

    public void OnUpdate(Branch<ClaimNotification> branch)
    {
        claims = branch;
        rows.ForEach(row => row.ShowMark(claims));
    }

    public override bool HasRemainingGUIToClose() => rows.Exists(row => row.IsWayBack);

    /// <summary>
    /// Presses the button of the first way-back row, so a close request runs that interaction. The
    /// result is true even without such a row, so HasRemainingGUIToClose has to be asked first.
    /// </summary>
    public override bool CloseRemainingGUIElement()
    {
        rows.Find(row => row.IsWayBack)?.Button.Press();
        return true;
    }

    protected override void OnInitialized()
    {
        SignalBus.Subscribe<ChangeQuestItemWindowDataSignal>(change =>
        {
            Apply(change.Data);
            ScrollableWindowScaler.ScaleAndRefreshWindowContents(resetScroll: false);
        });
        base.OnInitialized();
    }

    protected override void LoadData(QuestItemData data)
    {
        // Apply shows a part but does not hide an empty one, so without this reset the previous
        // item's picture or text would stay.
        ImageContainer.ActiveSelf = NameText.Object.ActiveSelf = LongTextContainer.ActiveSelf = false;
        // Apply reads null interactions as "unchanged". An opened item without a list gets an
        // empty one instead, which removes the previous item's rows.
        Apply(data with { Interactions = data.Interactions ?? [] });
        SignalBus.SafeFire(new RegisterNotificationContainer(this));
        base.LoadData(data);
    }

    protected override void CleanUp() => SignalBus.SafeFire(new UnregisterClaimNotificationContainer(this));

    /// <summary>Empty parts of the data keep their current values.</summary>
    private void Apply(QuestItemData data)
    {
        if (data.Image is not null)
        {
            Image.Sprite = data.Image;
            ImageContainer.ActiveSelf = true;
        }

        if (data.Name.Length > 0)
            NameText.ShowOrHide(texts.Of(data.Name));
        if (data.LongText.Length > 0)
        {
            LongText.Text = texts.Of(data.LongText, data.GenderSpecificText, data.ReplacePlayerTag);
            LongTextContainer.ActiveSelf = true;
        }

        // Null keeps the rows, while an empty list removes them and hides their parent.
        if (data.Interactions is { } interactions)
            ChangeInteractions(interactions);
    }

    private void ChangeInteractions(IReadOnlyList<QuestItemInteractionData> interactions)
    {
        foreach (var row in rows)
        {
            // Deactivated first, because the layout is calculated before the object is destroyed at the end of the frame.
            row.Object.ActiveSelf = false;
            row.Object.Destroy();
        }

        rows.Clear();
        InteractionsParent.Object.ActiveSelf = interactions.Count > 0;
        foreach (var interaction in interactions)
        {
            rows.Add(RowTemplate.Copy(InteractionsParent, container).Require<QuestItemInteraction>());
            rows[^1].Initialize(interaction, () => Close());
            rows[^1].ShowMark(claims);
        }
    }
}

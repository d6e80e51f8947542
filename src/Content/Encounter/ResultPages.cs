using MorvaneWorld.Items;

namespace MorvaneWorld.Content.Encounter;

internal enum ResultStep
{
    None,
    Trophy,
    Score,
    Loot,
}

/// <summary>
/// The steps of a win window. A narrow window shows one after the other. In a wide one, all have their places side by side on a card, which
/// fills step by step, without waiting for the player. It never changes its size, and the button stays where it is.
/// </summary>
internal sealed class ResultPages : WindowCard
{
    private const float NarrowWidth = 985;
    private const float MonsterWidth = 600;
    private const float ColumnWidth = 820;
    private const float Gutter = 64;
    private const float ButtonWidth = 620;
    private const float ShelfEdge = 18;
    private const float BetweenItems = 0.07f;

    /// <summary>Seconds until the card goes on by itself: as soon as the trophy hangs there, because the rest of the card is still empty.</summary>
    private const float TrophyTime = 0.3f;

    /// <summary>Long enough for all rows of experience to be counted.</summary>
    private const float ScoreTime = 1.1f;

    private ResultStep step;
    private float stepSeconds;
    private bool hasTrophy;
    private bool goesOnByItself;

    public required Button TrophyPage { get; init; }

    public required Column Panel { get; init; }

    /// <summary>In a narrow window, it hangs above the panel.</summary>
    public required Stack Crest { get; init; }

    public required CanvasGroup Mount { get; init; }

    public required Column Monster { get; init; }

    /// <summary>Below the monster's name on the card.</summary>
    public required Column TrophyCaption { get; init; }

    public required Column Score { get; init; }

    public required Column Loot { get; init; }

    /// <summary>The parts that fill on the card, with a background there.</summary>
    public required IReadOnlyList<Column> Shelves { get; init; }

    public required Label Total { get; init; }

    public required ScrollView LootList { get; init; }

    public required Label NoLoot { get; init; }

    /// <summary>Leads from the trophy to the score on the card.</summary>
    public required Button ToScore { get; init; }

    public required Button ToLoot { get; init; }

    public required Button Collect { get; init; }

    public override float Width => Panel.Rect.Size.X;

    public SceneObject Summary { get; private set; } = null!;

    private Button[] Buttons => [ToScore, ToLoot, Collect];

    /// <summary>Puts the parts together. Returns the page with the card.</summary>
    public Button Build()
    {
        var columns = WrappingRow(Gap, Monster.Across(Align.Center), Score, Loot);
        var fitter = new BoundedContentSizeFitter { FitsWidth = true, FitsHeight = true };
        Monster.Holds(TrophyCaption);
        Panel.Holds(columns, Space(4), ToScore, ToLoot, Collect).With(fitter).With(new WidthListener(isWide =>
        {
            var column = NarrowWidth - Panel.Padding.Horizontal;
            fitter.MaxX = isWide ? float.MaxValue : NarrowWidth;
            columns.Spacing = isWide ? Gutter : Gap;
            Monster.Width(isWide ? MonsterWidth : column);
            Score.Width(isWide ? ColumnWidth : column);
            Loot.Width(isWide ? ColumnWidth : column);
            Mount.Height(isWide ? MonsterWidth : 90);
            Mount.Transform.LocalScale = new Vector3(isWide ? MonsterWidth / Crest.Rect.Width : 1);
            Crest.Pin(isWide ? Anchor.Center : Anchor.Top, 0, isWide ? 0 : 346);
            Panel.Pin(Anchor.Center, 0, isWide ? 0 : -130);
            foreach (var shelf in Shelves)
            {
                shelf.Padding = isWide ? new Edges(ShelfEdge) : default;
                shelf.Object.Require<Box>().Style = isWide ? Plates.Shelf : BoxStyle.Empty;
            }

            foreach (var button in Buttons)
            {
                button.Across(isWide ? Align.End : Align.Stretch);
                button.Width(isWide ? ButtonWidth : float.NaN);
            }
        }));
        var page = WindowFrames.Anywhere(Panel, Buttons).Off();
        Summary = page.Object;
        return page;
    }

    public void Show(ResultStep next)
    {
        step = next;
        stepSeconds = 0;
        hasTrophy = next == ResultStep.Trophy || hasTrophy && next != ResultStep.None;
        // A press that comes just after the card went on by itself was meant for the step before.
        Collect.Object.Require<PressedOnPurpose>().Needed = goesOnByItself ? VisibleTime.Deciding : VisibleTime.Reading;
        goesOnByItself = false;
        Arrange();
        var isFilling = next == ResultStep.Loot && ScreenMetrics.IsWide;
        var delay = 0f;
        // The loot's page may be inactive, but a widened window shows it. Inactive plates are spare ones.
        var plates = LootList.Content!.Object.GetComponentsInChildren<PlateSlot>(includeInactive: true);
        foreach (var plate in plates.Where(plate => plate.Object.ActiveSelf))
        {
            if (isFilling)
                plate.Fill(delay);
            else
                plate.SetFilled(next == ResultStep.Loot);
            delay += BetweenItems;
        }
    }

    /// <summary>For the score's animation. A trophy that is on the card already stays as it is.</summary>
    public void ScaleCrest(float size)
    {
        if (hasTrophy && ScreenMetrics.IsWide)
            size = 1;
        Crest.Transform.LocalScale = new(size, size, 1);
    }

    protected override void OnUpdate()
    {
        var next = step switch
        {
            ResultStep.Trophy => ToScore,
            ResultStep.Score => ToLoot,
            _ => null,
        };
        // A closed window keeps its step.
        if (next is null || !ScreenMetrics.IsWide || !UserInterface.IsShown(next.Rect, out _) || Host.Current.Ui.IsCovered(next.Rect))
            return;
        stepSeconds += Host.Current.Clock.UnscaledFrameTime;
        if (stepSeconds < (step == ResultStep.Trophy ? TrophyTime : ScoreTime))
            return;
        goesOnByItself = true;
        next.Press();
    }

    protected override void Arrange()
    {
        var isWide = ScreenMetrics.IsWide;
        TrophyPage.Object.ActiveSelf = step == ResultStep.Trophy && !isWide;
        Summary.ActiveSelf = step >= (isWide ? ResultStep.Trophy : ResultStep.Score);
        TrophyCaption.Object.ActiveSelf = isWide && hasTrophy;
        Score.Object.ActiveSelf = isWide || step == ResultStep.Score;
        Loot.Object.ActiveSelf = isWide || step == ResultStep.Loot;
        Total.Alpha = step == ResultStep.Trophy ? 0 : 1;
        Shelves[^1].Along = isWide && NoLoot.Object.ActiveSelf ? Align.Center : Align.Start;
        NoLoot.Alpha = step == ResultStep.Loot ? 1 : 0;
        ToScore.Object.ActiveSelf = step == ResultStep.Trophy;
        ToLoot.Object.ActiveSelf = step == ResultStep.Score;
        Collect.Object.ActiveSelf = step == ResultStep.Loot;
    }
}

/*
 * Builds small parts that show knowledge of monsters: a progress bar, a badge, a filter and a row
 * for a vulnerability. Each method creates its parts with empty texts, attaches the component that
 * refers to them and returns it or its object. Callers may still restyle the parts through that
 * component, as the card does for paper.
 */
using MorvaneWorld.Bestiary;
using MorvaneWorld.Content.Encounter;

namespace MorvaneWorld.Content.Bestiary;

/// <summary>Widgets shared by the bestiary's cards and the monster page.</summary>
public static class BestiaryWidgets
{
    /// <summary>
    /// The index is the number of stars, from none to three. All badges share these sprites, so
    /// they are drawn from one set.
    /// </summary>
    private static readonly Sprite?[] Badges =
        [Badge(0, Palette.Steel), Badge(1, Color.FromHex("B07A4A")), Badge(2, Color.FromHex("C3CAD4")), Badge(3, Palette.Gold)];

    /// <summary>The kills towards the next knowledge level, with that level's reward.</summary>
    public static BestiaryCardProgressBar ProgressBar(bool isOnPaper = false)
    {
        // The groove is the frame and the fill lies in it. Only the groove is recoloured for
        // paper; the fill stays ember.
        var groove = HudArt.Groove(30, HudArt.Fill(Palette.Ember).Out(out var fill));
        if (isOnPaper)
            groove.Style = groove.Style.Filled(Color.FromHex("7A6446"), Color.FromHex("93794F")).Rimmed(Paper.FadedInk, 2);
        var column = Column(8,
            Row(Gap, Small("").OneLine().Grow().Out(out var progress), Small("").OneLine().In(Palette.Gold).Out(out var reward)),
            groove);
        return column.Object.Add(
            new BestiaryCardProgressBar { ProgressFill = fill, ProgressText = progress, RewardText = reward, ShowKillsText = true });
    }

    /// <summary>The badge of the claimed knowledge level, with its name below.</summary>
    public static TrophySpriteRefresher Trophy(float size)
    {
        // The two texts lie in one stack, so the name and its golden form for the highest level
        // take the same place.
        var column = Column(0,
            Image(null, size).Across(Align.Center).Out(out var image),
            Stack(
                Small("").Centered().OneLine().ShrinkTo(26).Out(out var name),
                Small("").Centered().OneLine().ShrinkTo(26).In(Palette.Gold).Out(out var max)));
        return column.Object.Add(new TrophySpriteRefresher { TrophyImage = image, Trophies = Badges, TrophyText = name, TrophyTextMax = max });
    }

    /// <summary>
    /// The mark goes both to the component, which changes its icon, and to the template, which
    /// places it. It must be the same image.
    /// </summary>
    public static BeastDefaultFilter DefaultFilter()
    {
        var mark = Image(null, 92);
        return SearchTemplates.Filter<BeastDefaultFilter, int>(
            new BeastDefaultFilter { CheckMark = mark, UntoggledIcon = IconBook.Get("bestiary"), ToggledIcon = IconBook.Get("check") }, mark);
    }

    /// <summary>
    /// The box has TakesPointer off, so the row's background does not catch the pointer.
    /// </summary>
    public static SceneObject Vulnerability()
    {
        var words = Column(0, Label("", Lettering.Title with { Size = 44 }).Out(out var name), Note("").Out(out var description)).Grow();
        return Row(Gap, Image(null, 104).Out(out var icon), words).Named("Vulnerability").Pad(new Edges(24, 18))
            .With(new Box { Style = Plates.Card, TakesPointer = false })
            .With(new VulnerabilityView { Icon = icon, NameText = name, DescriptionText = description }).Object;
    }

    private static VectorSprite Badge(int stars, Color metal) => new($"knowledge-{stars}", new Vector2(IconPen.Field), canvas =>
    {
        var pen = new IconPen(canvas);
        pen.Solid(IconPen.Stroke("M26 20 Q6 18 10 36 Q14 50 32 52 M74 20 Q94 18 90 36 Q86 50 68 52", 5), metal.Darker(0.8f), contour: 3,
            depth: 1);
        pen.Solid(IconPen.Path("M24 8 H76 Q78 52 56 62 V74 H44 V62 Q22 52 24 8 Z"), metal, contour: 3.5f, depth: 2);
        pen.Solid(IconPen.Block(28, 74, 44, 16, 4), metal.Darker(0.6f), contour: 3.5f, depth: 2);
        // The row is centred on x = 50. Three stars of width 15 start at 27.5, 42.5 and 57.5 and
        // end at 72.5; with none the loop does nothing.
        for (var star = 0; star < stars; star++)
            pen.Emblem("star", 50 - stars * 7.5f + star * 15, 24, 15, metal.Darker(0.35f));
    });
}

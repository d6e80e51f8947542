/*
 * Builds the view of one level of the sideways path and hands its parts to PathTemplates.Level,
 * which ties them together. Level lays out the wall, the road, the row of cards, the milestone and
 * the emblem; Rank and LootBox make the cards at the two ends of the row. Pictures and texts that
 * depend on the level start out empty. Sizes are shared with RankArt in both directions: it draws
 * its art from Height and RoadTop, and this code reads the finished SidewaysSettings.
 */
using MorvaneWorld.Character;

namespace MorvaneWorld.Content.Character;

/// <summary>A level of the path in a wide window. Its rewards stand side by side above a road that runs from left to right.</summary>
internal static class SidewaysLevelTemplate
{
    /// <summary>
    /// A constant, so RankArt's static fields can use it without any order of initialisation
    /// between the two classes.
    /// </summary>
    public const float Height = 560;

    /// <summary>From the lower edge to the upper edge of the road.</summary>
    public const float RoadTop = 150;

    /// <summary>
    /// BoxWidth plus the gap of 16 between cards gives the 346 in RankArt.SidewaysSettings, so
    /// change them together.
    /// </summary>
    private const float RoadWidth = 110, CardHeight = 326, BoxWidth = 330;

    /// <summary>From the lower edge to the middle of the milestone.</summary>
    private const float MilestoneMiddle = RoadTop - RoadWidth / 2;

    private static MorvanePathUISettings Settings => RankArt.SidewaysSettings;

    public static SceneObject Level()
    {
        var unlocks = Grid(1, 16);
        // UnlockRowSize includes the gap of the grid: 236 - 16 leaves a card 220 wide.
        unlocks.CellSize = new Vector2(Settings.UnlockRowSize - 16, CardHeight);
        var milestone = PathTemplates.Milestone();
        var rank = Rank();
        var view = Element<CanvasGroup>(
            "Level",
            Image(PathTemplates.Plain).Out(out var background),
            Image(null).Stretch(new Edges(0, 0, -1, 0)).Out(out var pattern),
            Road(out var topGlow).Out(out var topRoad),
            Road(out var bottomGlow).Out(out var bottomRoad),
            Image(null).Size(Settings.BarSize, Height - RoadTop).Pin(Anchor.TopLeft).Out(out var bar),
            Row(16, Stack(rank.Button), unlocks, LootBox().Out(out var box)).Size(0, CardHeight).Out(out var cards),
            milestone.Stone.Pin(Anchor.Bottom, Settings.BarSize / 2, MilestoneMiddle - milestone.Stone.Rect.Height / 2),
            RankArt.Emblem(176).Out(out var emblem));
        cards.Along = Align.Center;
        cards.Rect.Dock(Anchor.Top, CardHeight, -30);
        // After Dock, since it moves just the left edge of the docked row, past the wall. The
        // cards end 560 - 30 - 326 = 204 above the lower edge, clear of the road at 150.
        cards.Rect.OffsetMin = cards.Rect.OffsetMin with { X = Settings.BarSize };
        // Half of the road on each side of the milestone.
        topRoad.Rect.AnchorMin = new Vector2(0.5f, 0);
        // What is "top" in the upright path is right here, and "bottom" is left: the path goes on
        // to the right.
        topRoad.Rect.AnchorMax = new Vector2(1, 0);
        bottomRoad.Rect.AnchorMin = Vector2.Zero;
        bottomRoad.Rect.AnchorMax = new Vector2(0.5f, 0);
        foreach (var road in (ReadOnlySpan<Sketch>)[topRoad, bottomRoad])
        {
            // Both halves are anchored to the lower edge, so the road fills the heights from 40 to
            // 150.
            road.Rect.OffsetMin = new Vector2(0, RoadTop - RoadWidth);
            road.Rect.OffsetMax = new Vector2(0, RoadTop);
        }

        // 88 is half of the emblem's 176, which puts its middle on the centre line of the road, at
        // 95.
        emblem.Pin(Anchor.Bottom, 0, MilestoneMiddle - 88);
        // The art has to fill the level at any width, even if that stretches it.
        background.KeepsAspect = pattern.KeepsAspect = false;
        return PathTemplates.Level(
            view, background: background, pattern: pattern, bar: bar, topLine: (topRoad, topGlow), bottomGlow: bottomGlow,
            milestone: milestone, emblem: emblem, rank: rank, unlocks: unlocks, box: box);
    }

    private static Sketch Road(out SceneObject glow)
    {
        // Edges of 110 / 2 - 7 = 48 above and below leave a strip of light 14 high along the
        // middle.
        var light = Box(BoxStyle.Empty.Filled(Palette.EmberLit) with { Shadow = Palette.Ember, ShadowBlur = 26 })
            .Stretch(new Edges(0, RoadWidth / 2 - 7));
        glow = light.Object;
        return Sketch("Road", (canvas, size) =>
        {
            // DrawCobbles gets a road that runs downwards, as wide as this one is high, and the
            // canvas turns it. A point (x, y) lands at (y, height - x); without the shift first,
            // the turned road would lie above the canvas.
            canvas.Translate(0, size.Y);
            canvas.RotateDegrees(-90);
            PathTemplates.DrawCobbles(canvas, new Vector2(size.Y, size.X));
        }).Holds(light);
    }

    private static RankCard Rank()
    {
        var button = Element<Button>(
            "Rank",
            Image(null, 170).Across(Align.Center).Out(out var art),
            Heading(PathTemplates.Translate("RANK")).Centered(),
            Label("", Lettering.Name with { Size = 50, Color = Palette.Gold }).Centered().OneLine().ShrinkTo(34).Out(out var name),
            Image(IconBook.Get("check"), 52).Free().Pin(Anchor.TopRight, -12, -12).Out(out var claimed))
            .With(new Column { Padding = new Edges(16, 20, 16, 10) }).With(new Box()).Size(BoxWidth, CardHeight).Heard();
        SetPlate(button, PathTemplates.Sign.Rimmed(Palette.Gold.Darker(0.8f), 4), PathTemplates.Sign);
        return new(button, art, name, claimed);
    }

    private static PathLootBox LootBox()
    {
        // The halo is larger than its stack, whose height is held at 150 so that the glow does not
        // push the name down. Button, gaps and padding then leave 40 for the name.
        var button = Element<Button>(
            "Box",
            Stack(Halo(Palette.Gold).Size(260, 220).Out(out var glow), Image(null, 150).Out(out var icon)).Height(150),
            Label("", Lettering.Small with { Size = 38, Color = Palette.Bone }).Centered().OneLine().ShrinkTo(28).Out(out var name),
            ClaimButton(PathTemplates.Translate("CLAIM")).Height(92).Out(out var claim),
            Image(IconBook.Get("check"), 52).Free().Pin(Anchor.TopRight, -12, -12).Out(out var claimed))
            .With(new Column { Spacing = 8, Padding = new Edges(20, 14, 20, 14), Along = Align.Center })
                .With(new Box { Style = PathTemplates.Sign }).Size(BoxWidth, CardHeight).Heard();
        SetPlate(button, PathTemplates.Sign, PathTemplates.Sign);
        return Stack(button).Size(BoxWidth, CardHeight).Object.Add(new PathLootBox
        {
            BoxButton = button,
            ClaimButton = claim,
            Icon = icon,
            NameText = name,
            Glow = glow.Object,
            ClaimedIcon = claimed,
        });
    }
}

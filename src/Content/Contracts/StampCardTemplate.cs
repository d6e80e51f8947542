/*
 * Builds the stamp card's scene tree in code and returns its panel component. Build lays out
 * title, reward, stamp strip and footer, then hands the parts to a WeeklyContractsPanel, together
 * with Stamp as the template for a single day. Hint, timer, claim button and glow each go through
 * Decor, which gives them their own show and hide clips. Stamp does the same for one day with
 * clips for its states and transitions, and its artwork is drawn with Skia on a canvas of 100
 * units.
 */
using MorvaneWorld.Contracts;
using SkiaSharp;

namespace MorvaneWorld.Content.Contracts;

/// <summary>The stamp card: a strip of paper on a panel, stamped in red ink.</summary>
public static class StampCardTemplate
{
    private const float StampSize = 150;
    /// <summary>
    /// Length of the clips that only set a state. Their keys hold the same value at both ends, so
    /// the change looks immediate.
    /// </summary>
    private const float Moment = 0.02f;

    private static readonly Color Ink = Color.FromHex("4A3A28");
    private static readonly Color RedInk = Color.FromHex("A02C26");

    private static readonly BoxStyle Sheet = Plates.Card with
    {
        Corner = 12,
        Top = Color.FromHex("E4D5B2"),
        Bottom = Color.FromHex("C6B085"),
        Grain = 0.14f,
        RimTop = Color.FromHex("F3E8CC"),
        RimBottom = Color.FromHex("8F7850"),
        InnerShadow = Color.FromHex("6B4A20").WithAlpha(0.35f),
        InnerShadowDepth = 26,
    };

    /// <summary>
    /// Shared by the stamps because it looks the same on each of them, unlike the mark, whose tilt
    /// varies.
    /// </summary>
    private static readonly Sprite Ring = new VectorSprite("stamp-ring", new(100), DrawRing);

    public static WeeklyContractsPanel Build()
    {
        var stamps = Row(0).Named("Stamps").Pad(new Edges(10, 26, 10, 14)).With(new Box { Style = Sheet });
        var glow = Decor(Halo(Palette.Gold.WithAlpha(0.3f))).Free();
        var hint =
            Footer(Image(IconBook.Get("damage_silver"), 56), Text(ContractTexts.Get("WIN_A_FIGHT")).OneLine().ShrinkTo(34).In(Palette.Gold));
        var timer = Footer(Image(IconBook.Get("timer"), 48), Text("").OneLine().In(Palette.Ash).Out(out var left));
        var claim = Footer(ClaimButton(ContractTexts.Get("CLAIM")).Height(104).Grow().Out(out var claimButton));
        // Head and stamps each ask for at least 860, so with the gap they need 860 + 22 + 860 =
        // 1742 units to stand side by side.
        const float spacing = 22, half = 860;
        var card = Column(
            spacing,
            glow,
            WrappingRow(
                spacing,
                Column(
                    spacing,
                    Row(
                        30,
                        Column(6, Title(ContractTexts.Get("STAMP_CARD")), Note(ContractTexts.Get("STAMP_RULE")).Out(out var rule)).Grow()
                            .Out(out var titles),
                        ContractCards.Reward().Out(out var reward)).Place(Align.Start, Align.Center)).AtLeast(half, 0).Grow().Out(out var head),
                stamps.AtLeast(half, 0).Grow()),
            Element<CanvasGroup>("Footer", hint, timer, claim).Height(104).Out(out var footer));
        // Beside the stamps there is room for the footer below the title. In a column of a wide window, which is low, it replaces the rule.
        card.With(new PageRoomListener(room =>
        {
            var isLow = room == PageRoom.Column;
            // In a wide room the footer joins the head, under title and reward. In a column it
            // joins the titles, where hiding the rule frees a line. Otherwise it goes to the card
            // itself, below the wrapping row. The vertical padding shrinks with it, from 32 and 26
            // to 20 and 16.
            var place = room >= PageRoom.Wide ? head : isLow ? titles : card;
            footer.Transform.SetParent(place.Transform, keepWorldPose: false);
            rule.Object.ActiveSelf = !isLow;
            card.Padding = isLow ? new Edges(36, 20, 36, 16) : new Edges(36, 32, 36, 26);
        }));
        return card.With(new Box { Style = Plates.Panel }).Object.Add(new WeeklyContractsPanel
        {
            StampTemplate = Stamp,
            StampsRoot = stamps.Transform,
            Reward = reward,
            ClaimButton = claimButton,
            ClaimPart = claim,
            BackgroundGlow = glow,
            KillAMonsterLabel = hint,
            TimerPart = timer,
            Timer = left.Object.Add(new TimeLeftLabel { Text = left, Format = ContractTexts.StampTimer }),
        });
    }

    /// <summary>
    /// Each footer is a decor of its own, so hint, timer and claim button can fade independently
    /// within the same footer area.
    /// </summary>
    private static AnimatedGuiDecor Footer(params ReadOnlySpan<Part> parts) =>
        Decor(Row(16, parts).Place(Align.Center, Align.Center));

    /// <summary>Fades in and out. While hidden its content is inactive, so it takes no clicks.</summary>
    private static AnimatedGuiDecor Decor(Component content)
    {
        const float seconds = 0.3f;
        // Only the content is switched off, while the group that carries the animator stays active
        // and can still play "Show". "Hide" deactivates the content in a call at its last key,
        // because doing it earlier would cut off the fade. "Hidden" leaves the alpha alone: with
        // the content inactive there is nothing to see, and "Show" starts again from 0.
        var group = Element<CanvasGroup>("Decor", content.Stretch().Off()).Stretch();
        var animator = ClipTracks.Playing(
            new Clip("Show", seconds).Opens(content, [content]).Fades(group, (0, 0), (seconds, 1)),
            new Clip("Shown", Moment).Opens(content, [content]).Fades(group, (0, 1), (Moment, 1)),
            new Clip("Hide", seconds).Fades(group, (0, 1), (seconds, 0)).Call(seconds, () => content.Object.ActiveSelf = false),
            new Clip("Hidden", Moment).Opens(null, [content]));
        return group.With(animator).Object.Add(new AnimatedGuiDecor { Animator = animator });
    }

    private static SceneObject Stamp()
    {
        // The mark hits the paper at 0.6 s. Sound, the vanishing of the empty ring and the start
        // of the date's fade depend on this moment, so change it here and keep it between the
        // fixed key times around it.
        const float impact = 0.6f, end = 1f;
        // The clips below capture this variable, while the stamp needs the finished animator. It
        // is therefore declared first and assigned after the clips, before any of their calls can
        // run.
        DailyStamp stamp = null!;
        var number = Label("", Lettering.Title with { Font = Lettering.Narrow, Size = 64, Color = Ink.WithAlpha(0.5f) }).Centered().OneLine();
        var date = Label("", Lettering.Small with { Font = Lettering.Narrow, Color = Ink }).Centered().OneLine().Height(46);
        var empty = Layer(Image(Ring, StampSize), number);
        var today = Layer(Halo(Palette.Ember.WithAlpha(0.75f)).Size(StampSize * 1.25f, StampSize * 1.25f));
        // Chosen once per call and captured by the drawing, so a stamp keeps its angle however
        // often its sprite is drawn.
        var tilt = Host.Current.Chance.Range(-22f, 22f);
        var mark = Layer(Image(new VectorSprite("stamp-mark", new(100), canvas => DrawMark(canvas, tilt)), StampSize));
        var dated = Element<CanvasGroup>("Date", date.Stretch()).Height(46);

        // "Unlock" brings in the glow after 0.3 s and lets the ring swell to 1.18 at the impact.
        // "Claim" holds the mark at 2.6 times its size until 0.35 s, drops it to 0.92 at the
        // impact and lets it settle at 1. Both signal their end to the stamp at the last key.
        var animator = ClipTracks.Playing(
            Still("Locked", lit: 0, stamped: 0),
            Still("Unlocked", lit: 1, stamped: 0),
            Still("Claimed", lit: 0, stamped: 1),
            new Clip("Unlock", end).Fades(today, (0, 0), (0.3f, 0), (end, 1)).Fades(mark, (0, 0), (end, 0)).Fades(empty, (0, 1), (end, 1))
                .Scales(empty, (0, 1), (0.3f, 1), (impact, 1.18f), (end, 1)).Call(end, () => stamp.SignalAnimationEnd()),
            new Clip("Claim", end).Fades(today, (0, 1), (impact, 1), (end, 0)).Fades(empty, (0, 1), (0.5f, 1), (impact, 0))
                .Fades(mark, (0, 0), (0.3f, 0), (impact, 1)).Scales(mark, (0, 2.6f), (0.35f, 2.6f), (impact, 0.92f), (0.75f, 1))
                .Fades(dated, (0, 0), (impact, 0), (end, 1))
                .Call(impact, () => stamp.PlayStampGainedSfx()).Call(end, () => stamp.SignalAnimationEnd()));
        stamp = new DailyStamp { Animator = animator, NumberText = number, DateText = date };
        // A width of 0 with growth divides the strip by shares instead of by the width of each
        // date.
        return Column(4, Element<CanvasGroup>("Place", today, empty, mark).Height(StampSize), dated).Named("Stamp").Width(0).Grow()
            .With(animator).With(stamp).Object;

        // Sets the scales as well as the fades, so that nothing remains of an interrupted
        // transition, such as the 2.6 of the mark. For "Claimed", stamped is 1, which gives the
        // mark alpha 1 and the empty ring 1 - 1 = 0.
        Clip Still(string name, float lit, float stamped) => new Clip(name, Moment)
            .Fades(today, (0, lit), (Moment, lit)).Fades(empty, (0, 1 - stamped), (Moment, 1 - stamped))
            .Fades(mark, (0, stamped), (Moment, stamped)).Fades(dated, (0, 1), (Moment, 1))
            .Scales(mark, (0, 1), (Moment, 1)).Scales(empty, (0, 1), (Moment, 1));
    }

    /// <summary>
    /// Has a group of its own so that clips can fade and scale it apart from the other layers.
    /// </summary>
    private static CanvasGroup Layer(params ReadOnlySpan<Part> parts) => Element<CanvasGroup>("Layer", parts).With(new Stack()).Stretch();

    private static void DrawRing(SKCanvas canvas)
    {
        // A dash and a gap take 13.5 units and the circle is 2π · 43 ≈ 270 long, so 20 dashes fit
        // almost exactly and no seam shows.
        using var dashes = SKPathEffect.CreateDash([7.5f, 6], 0);
        using var paint = Pen(Ink.WithAlpha(0.55f), 2.4f);
        paint.PathEffect = dashes;
        canvas.DrawCircle(50, 50, 43, paint);
    }

    /// <summary>A paw in two rings, with gaps like an uneven imprint.</summary>
    private static void DrawMark(SKCanvas canvas, float degrees)
    {
        // The mark gets its own layer because the specks below erase what they cover. Without it
        // they would also erase whatever the canvas already holds.
        canvas.SaveLayer();
        canvas.RotateDegrees(degrees, 50, 50);
        using var paint = Pen(RedInk, 5);
        canvas.DrawCircle(50, 50, 45, paint);
        paint.StrokeWidth = 1.8f;
        canvas.DrawCircle(50, 50, 38, paint);
        paint.Style = SKPaintStyle.Fill;
        // Position and scale apply to the paw only, so they are undone before the specks are
        // drawn.
        canvas.Save();
        canvas.Translate(23, 22);
        canvas.Scale(0.54f);
        canvas.DrawPath(Emblems.Get("paw"), paint);
        canvas.Restore();

        // DstOut uses only the alpha of the paint: 170 of 255 removes two thirds of the ink, so a
        // speck looks worn rather than punched out.
        paint.BlendMode = SKBlendMode.DstOut;
        paint.Color = SKColors.Black.WithAlpha(170);
        // The positions come from a formula, so the wear is the same in each drawing apart from
        // the tilt. For i = 3 the speck is at (65.79, 85.4) with radius 0.5 + 3 · 0.3 = 1.4.
        for (var i = 0; i < 150; i++)
            canvas.DrawCircle(i * i * 7.31f % 100, i * 61.8f % 100, 0.5f + i % 4 * 0.3f, paint);
        // Merges the layer into the canvas and ends the rotation.
        canvas.Restore();
    }

    /// <summary>
    /// The caller owns the paint and must dispose it.
    /// </summary>
    private static SKPaint Pen(Color color, float width) =>
        new() { IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeWidth = width, Color = color.ToSkia() };
}

/*
 * Builds the tutorial part of the fight HUD in code: looping help, timed hints, a tempo bar, a
 * list of objectives and a hint about finishers. Each builder creates its elements, then any clips
 * that move them, and adds a component that receives references to the parts. Tutorial joins the
 * results of Objectives, Tempo and Hints with a note and two captions on one layer. Help, Hints
 * and Finisher pass their caption through Beside, which moves it whenever its place is arranged.
 * Texts are translated while the elements are built, or when a clip calls for them.
 */
using MorvaneWorld.Encounter;
using static MorvaneWorld.Content.Encounter.HudLayers;
using static MorvaneWorld.Content.Look.ClipTracks;

namespace MorvaneWorld.Content.Encounter;

/// <summary>The HUD's tutorial elements: help for idle players, and hints, timing bar and objectives of tutorial fights.</summary>
internal static class LessonTemplates
{
    public const float TempoWidth = 300;

    private const int ObjectiveRows = 4;

    /// <summary>
    /// Of the texts in a wide window: how far they are to the left of its middle and below it, and the height of those about buttons above the
    /// lower edge.
    /// </summary>
    private const float BesideX = -912, BelowMiddle = 240, ButtonsY = 320, BesideWidth = 640;

    private static readonly TextStyle Inked = Lettering.Count.Inked() with { Capitals = true, OutlineWidth = 0.13f };

    private static readonly TextStyle HintText = Lettering.Title with { Size = 46 };

    /// <summary>
    /// Strokes are lists of points around zero. Leftwards has the points of Rightwards in reverse,
    /// so that the two alternate as a swing there and back.
    /// </summary>
    private static readonly Vector2[] Rightwards = [new(-280, -40), new(280, 40)];
    private static readonly Vector2[] Leftwards = [new(280, 40), new(-280, -40)];
    /// <summary>
    /// A single point gives no path, so this gesture stays in one spot.
    /// </summary>
    private static readonly Vector2[] Press = [Vector2.Zero];
    /// <summary>
    /// The last point repeats the first, which closes the triangle.
    /// </summary>
    private static readonly Vector2[] SignStroke = [new(-230, -170), new(0, 230), new(230, -170), new(-230, -170)];

    /// <summary>
    /// One looping clip drives both lessons. Its calls put the attack text into the empty label at
    /// 0 and the parry text at 2.2, shortly before the press gesture at 2.6. Each pass of the loop
    /// looks the texts up again.
    /// </summary>
    public static Help Help()
    {
        const float duration = 4.6f, parryStart = 2.2f;
        var gesture = new GestureHint();
        var bubble = Bubble(Title("").Out(out var text)).Pin(Anchor.Center);
        var caption = Layer("Caption", HudLayer.Hints, bubble).At(Anchor.Bottom, 0, 660, 1000, 220);
        var clip = gesture.Showing("Help", duration, loops: true, (0.4f, 0.3f, Rightwards), (1.1f, 0.3f, Leftwards), (2.6f, 1.4f, Press))
            .Call(0, () => text.Text = Texts.Translate("UI/FIGHT_HUD/HELP_ATTACK"))
            .Call(parryStart, () => text.Text = Texts.Translate("UI/FIGHT_HUD/HELP_PARRY"));
        var animator = new Animator(Looping(clip)) { IsUnscaled = true };
        // The content starts switched off, but the component sits on the element around it, so
        // switching the content does not switch off Help itself.
        var content = Element<CanvasGroup>("Content", Beside(gesture, caption, bubble, out _)).Stretch().With(animator).Off();
        // ParryTime is a fraction of the clip, not seconds: (2.2 - 0.05) / 4.6 is about 0.467. It
        // uses the same constants as the clip and so follows when they change.
        return Element<CanvasGroup>("Help", content).Stretch().Object.Add(new Help
        {
            Content = content.Object,
            Animator = animator,
            // A little earlier, so that the caption changes.
            ParryTime = (parryStart - 0.05f) / duration,
        });
    }

    /// <summary>
    /// The component gets the same instances that the layer holds. The two buttons are the
    /// exception: the caller supplies them, and they stay where they are.
    /// </summary>
    public static EncounterTutorialUI Tutorial(Button signsButton, Button bombButton)
    {
        var objectives = Objectives();
        var tempo = Tempo();
        var hints = Hints();
        var note = Bubble(Small(Term("PARRY_NOTE")).In(Palette.Bone), 560).Pad(new Edges(20, 12)).Pin(Anchor.Bottom, 0, 540);
        var signs = Caption("SIGNS");
        var bombs = Caption("BOMBS");
        var layer = Layer("Tutorial", HudLayer.Bars, objectives, tempo, hints, note, signs, bombs);
        return layer.Object.Add(new EncounterTutorialUI
        {
            Canvas = layer,
            Objectives = objectives,
            TempoMeter = tempo,
            Hints = hints,
            AdditionalText = note.Object,
            SignsText = signs.Object,
            BombsText = bombs.Object,
            SignsButton = signsButton,
            BombButton = bombButton,
        });
    }

    /// <summary>
    /// This hint has no gesture, so Beside gets null and only arranges the caption. The caption
    /// starts at opacity 0, and its group goes to FinisherHint.
    /// </summary>
    public static FinisherHint Finisher(EncounterTutorialUI tutorial)
    {
        var bubble = Bubble(Label(Term("HINT_FINISHED"), HintText)).Pin(Anchor.Bottom, 0, 30);
        var caption = Layer("Caption", HudLayer.Hints, bubble).At(Anchor.Bottom, 0, 650, 1040, 480).Fade(0);
        var area = Beside(null, caption, bubble, out _);
        return Element<CanvasGroup>("Finisher hint", area).Stretch().Object.Add(
            new FinisherHint { Group = caption.Group(), Tutorial = tutorial });
    }

    private static string Term(string name) => Texts.Translate("UI/TUTORIAL/" + name);

    /// <summary>
    /// A long translation shrinks down to 30 to stay on its one line of 250.
    /// </summary>
    private static Label Caption(string term) => Label(Term(term), Inked).Centered().OneLine().ShrinkTo(30).Size(250, 52);

    /// <summary>
    /// The width is fixed and the height fits the text, so a long translation makes the bubble
    /// taller. Beside relies on this when it sets a narrower width.
    /// </summary>
    private static Column Bubble(Label text, float width = 800) => Column(0, text.Centered()).Pad(new Edges(40, 26))
        .With(new Box { Style = Plates.Pill with { Corner = 36 } }).Width(width).Fit(width: false);

    /// <summary>Lays out a hint so that a wide window shows it to the left of the monster.</summary>
    private static CanvasGroup Beside(GestureHint? gesture, UiCanvas text, Column bubble, out HintPlace place)
    {
        // Read once, before the first arrangement, to be restored when the window is no longer
        // wide. Callers must therefore have set the caption's position and the bubble's width
        // already; for Hints these are (0, 650) and 940.
        var onScreen = (Position: text.Rect.AnchoredPosition, bubble.Rect.Width);
        var area = Element<CanvasGroup>("Place", gesture?.Stage, text).Stretch();
        place = area.Object.Add(new HintPlace
        {
            Arranged = at =>
            {
                gesture?.IsBeside = ScreenMetrics.IsWide;
                // The captions are anchored to the lower edge, so this counts upwards from there.
                // In an area 1400 high, the result is 700 - 240 = 460.
                var height = at.IsAboutButtons ? ButtonsY : at.Rect.Size.Y / 2 - BelowMiddle;
                text.Rect.AnchoredPosition = ScreenMetrics.IsWide ? new(BesideX, height) : onScreen.Position;
                bubble.Rect.Width = ScreenMetrics.IsWide ? BesideWidth : onScreen.Width;
            },
        });
        return area;
    }

    private static TutorialHints Hints()
    {
        var gesture = new GestureHint();
        var plan = new AnimatorPlan();
        var states = plan.Layer("Base");
        // The idle clip hides the gesture, and the state of each hint leads back to it.
        states.State(TutorialHints.IdleState, gesture.Hidden(TutorialHints.IdleState));
        // A clip's name is also the name of its state, so renaming a clip changes what has to be
        // played. None of them loops. Fast also sets IsOnMonster at its start, while the others
        // leave that flag as it is.
        foreach (var clip in (Clip[])[
            gesture.Showing("Fast", 2.2f, false,
                (0.4f, 0.18f, Rightwards), (0.76f, 0.18f, Leftwards), (1.12f, 0.18f, Rightwards), (1.48f, 0.18f, Leftwards))
                .Call(0, () => gesture.IsOnMonster = true),
            gesture.Showing("Strong", 3.2f, false, (0.4f, 0.25f, Rightwards), (1.45f, 0.25f, Leftwards), (2.5f, 0.25f, Rightwards)),
            gesture.Showing("Parry", 1.8f, false, (0.3f, 1.1f, Press)),
            gesture.Showing("Signs", 2.4f, false, (0.4f, 1.5f, SignStroke)),
            gesture.Showing("Finisher", 1.6f, false, (0.4f, 0.15f, Press), (0.95f, 0.15f, Press))])
            states.State(clip.Name, clip).Then(TutorialHints.IdleState);

        // Free of the column's layout, so the bubble does not grow when the badge is switched on.
        var tryAgain = Badge(Term("TRY_AGAIN"), Palette.EmberDeep).Free().Fit().Pin(Anchor.Top, 0, 36).Off();
        var bubble = Bubble(Label("", HintText).Out(out var text), 940).Holds(tryAgain).Pin(Anchor.Bottom, 0, 30);
        var instructions = Layer("Instruction", HudLayer.Bars, bubble).At(Anchor.Bottom, 0, 650, 1040, 480).Fade(0);
        var animator = new Animator(plan) { IsUnscaled = true };
        var area = Beside(gesture, instructions, bubble, out var place);
        return Element<CanvasGroup>("Hints", area).Stretch().With(animator).Object.Add(new TutorialHints
        {
            Place = place,
            Animator = animator,
            InstructionsGroup = instructions.Group(),
            InstructionsText = text,
            TryAgain = tryAgain.Object,
        });
    }

    private static TempoMeter Tempo()
    {
        // Both heights are measured from the upper end of the bar: the fast zone ends at the
        // first, and the strong zone reaches from there to the second.
        const float height = 620, fast = height * TempoMeter.FastAttackWindowTime, cold = height * TempoMeter.GlowEndTime;
        var good = Box(Plates.Filling(Palette.Moss.Lighter(0.3f))).Stretch(new Edges(4));
        // Has no sprite yet; the component receives three pointers to choose from.
        var pointer = Image(null, 92).Pin(Anchor.Center);
        var bar = Box(Plates.Groove.Rimmed(Palette.EdgeLit, 2.5f)).Size(46, height).Pin(Anchor.Left, 30).Holds(good, pointer);
        // Each label's y is the middle of its zone, relative to the middle of the bar. If the
        // fractions were 0.25 and 0.75, the zones would end at 155 and 465, and the labels would
        // be at (620 - 155) / 2 = 232.5 and (620 - 155 - 465) / 2 = 0.
        var content = Layer("Meter", HudLayer.Bars, bar,
                Zone("FAST", (height - fast) / 2, out var fastText), Zone("STRONG", (height - fast - cold) / 2, out var strongText))
            .At(Anchor.Center, 0, 0, TempoWidth, height + 100);
        return Element<CanvasGroup>("Tempo", content).Object.Add(new TempoMeter
        {
            Content = content.Object,
            FastText = fastText,
            StrongText = strongText,
            GoodBarRect = good.Rect,
            PointerImage = pointer,
            PointerBad = Pointer(Palette.Blood),
            PointerGood = Pointer(Palette.Bone),
            PointerFull = Pointer(Palette.Gold.Lighter(0.15f)),
            NormalColor = Palette.Ash,
            SelectedColor = Palette.Moss.Lighter(0.55f),
        });

        static Label Zone(string term, float y, out Label label) =>
            label = Label(Texts.Translate("UI/FIGHT_HUD/" + term), Inked).OneLine().Size(200, 52).Pin(Anchor.Left, 104, y);

        static Sprite Pointer(Color color) => HudArt.Icon("tempo-pointer", pen =>
            pen.Solid(IconPen.Polygon(new(50, 12), new(92, 50), new(50, 88), new(8, 50)), color, contour: 11, depth: 5));
    }

    private static EncounterObjectives Objectives()
    {
        // The rows are all created here, switched off. The array is filled at once, so the list
        // and the component share the same instances instead of running the query twice.
        EncounterObjective[] rows = [.. Enumerable.Range(0, ObjectiveRows).Select(_ => Objective())];
        var list = Column(8).Holds(rows).Place(Align.Start, Align.Start).Width(700).Fit(width: false).Pin(Anchor.TopLeft, 165, -60).Fade(1);
        // The factors multiply the offset: the list starts 120 to the left, overshoots to 18 on
        // the right at 0.22 and rests at 0.4. The sound is called by method name, and the
        // component with that method is added to the animator's own object.
        var animator = Playing(new Clip("Bounce", 0.4f)
            .Shifts(list, new(-120, 0), (0, 1), (0.22f, -0.15f), (0.4f, 0))
            .Call(0, nameof(EncounterObjectives.PlayObjectiveSfx)));
        return list.With(animator).Object.Add(new EncounterObjectives { Group = list.Group(), Rows = rows, Animator = animator });
    }

    private static EncounterObjective Objective()
    {
        // Sits on the icon and stays invisible until the clip below plays.
        var flash = Element<CanvasGroup>("Flash", Halo(Palette.Moss.Lighter(0.5f)).Stretch()).Size(90, 90).Pin(Anchor.Center).Fade(0);
        var row = Row(14, Image(null, 48).Holds(flash).Out(out var icon), Small("").OneLine().Out(out var text))
            .Pad(new Edges(18, 10, 30, 10)).With(new Box { Style = Plates.Pill }).Off();
        // The flash grows from 72 to 234, which is 0.8 and 2.6 times its 90, and is transparent by
        // the end, so it needs no switching off.
        var animator = Playing(new Clip("Completed", 0.5f).Fades(flash, (0, 1), (0.5f, 0)).Scales(flash, (0, 0.8f), (0.5f, 2.6f)));
        return row.With(animator).Object.Add(new EncounterObjective
        {
            Text = text,
            Icon = icon,
            Animator = animator,
            Styles = new(Palette.Bone, Palette.Moss.Lighter(0.2f), HudArt.Ring, IconBook.Get("check")),
        });
    }
}

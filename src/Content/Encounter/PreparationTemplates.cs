/*
 * Assembles the preparation screen, either as a window of its own or for a host that supplies the
 * button beside the fight button. Screen builds header, monster picture and panel, then hands the
 * same parts to three components: a layout that arranges them, a view with the animator that shows
 * and hides them, and a controller that holds the view, the buttons and the slots. Parts are made
 * before the components that refer to them, so the order of statements matters. Window adds the
 * modifiers and the window component around the finished screen.
 */
using MorvaneWorld.Encounter;
using MorvaneWorld.Items;
using static MorvaneWorld.Content.Look.ClipTracks;

namespace MorvaneWorld.Content.Encounter;

/// <summary>The preparation screen: the monster at the top, the equipment below.</summary>
internal static class PreparationTemplates
{
    /// <summary>From the panel to the sides of a narrow window.</summary>
    public const float Side = 30;

    /// <summary>
    /// Used both as the layout's bottom padding and as the view's PanelMargin, so that the two stay
    /// equal.
    /// </summary>
    private const float PanelMargin = 70;
    private const int BombSlots = 2;
    private const int RecommendedSlots = 3;

    public static SceneObject Window()
    {
        // Made first, since Screen places it in the panel and the window also takes it as its
        // BackButton.
        var leave = Button(Texts.Translate("COMMON/LEAVE")).OnPurpose();
        var controller = Screen(leave);
        // Beside the heading, to leave room above the panel in portrait windows. Part of the fading content, so that an open list hides them.
        var modifiers = Element<CanvasGroup>("Modifiers").Size(0, 0).Pin(Anchor.TopLeft, 44, -250);
        var besidePanel = Canvas("Beside the panel", CanvasOrder.Notifications - 1, modifiers).Stretch();
        besidePanel.Area = CanvasArea.Landscape;
        // This has to wait until Screen has returned, as MainPanel is made there. Without keeping
        // the world pose, the canvas is placed relative to its new parent.
        besidePanel.Transform.SetParent(controller.View.MainPanel.Transform, keepWorldPose: false);
        var canvas = WindowFrames.Plain("Preparation", controller);
        return canvas.With(new CombatPreparationWindow
        {
            Canvas = canvas,
            BackButton = leave,
            Controller = controller,
            ModifiersRoot = modifiers.Transform,
            OnOpenAudioTags = [AudioEventTag.PreparationOpen],
            PlayOnlyOnce = true,
        }).Object;
    }

    /// <param name="back">The button next to the fight button. Its host handles the click.</param>
    public static CombatPreparationController Screen(Button back)
    {
        var header = Header(out var info, out var difficulty).Fade(1);
        var weaknesses = PreparationSlots.Vulnerabilities();
        var sword = PreparationSlots.Equipment(CombatSlotType.Sword);
        // Stored as an array, so that panel, drawer and controller refer to the same slots.
        CombatSlot[] bombs = [.. Enumerable.Range(0, BombSlots).Select(_ => PreparationSlots.Equipment(CombatSlotType.Bomb))];
        RecommendedConsumableSlot[] recommended = [.. Enumerable.Range(0, RecommendedSlots).Select(_ => PreparationSlots.Recommended())];
        // One outline serves all bomb slots: it is stretched over the row that holds them, not
        // over a single slot.
        var required = PreparationSlots.RequiredOutline();
        var tooltip = MissingItemsTooltip();
        var swordName = Label("", Lettering.Title with { Size = 42, LineHeight = 0.9f }).ShrinkTo(32);
        swordName.MaxLines = 2;
        var swordTexts = Column(4, swordName, Small("").Out(out var metal)).Grow();

        // The out variables catch whole sections together with their headings, because view and
        // layout work on areas rather than on single controls.
        var panel = Panel(
            Column(14, Section(Term("WEAK_TO")).Out(out var weakTo), weaknesses).Out(out var weaknessArea),
            Row(Gap,
                Column(14, Heading(Term("SWORD")), Row(Gap, sword, swordTexts)).Grow(),
                Column(14, Heading(Term("BOMBS")), Row(16).Holds(bombs).Holds(required))),
            Column(14,
                Row(Gap, Heading(Term("RECOMMENDED")), Small("").In(Palette.Gold).OneLine().ShrinkTo(26).Grow().Out(out var replacedOil)),
                Row(Gap).Holds(recommended).Place(Align.Start, Align.Start)).Out(out var recommendedArea),
            Row(Gap, Image(IconBook.Get("camera"), 56), Text(Term("AR")).Grow(), Switch().Out(out var ar)).Out(out var arArea),
            Row(Gap, back, PrimaryButton(Term("FIGHT")).OnPurpose().Heard(SoundGroups.None).Grow().Out(out var fight)).Out(out var buttons),
            tooltip).Pad(new Edges(52, 44, 52, 52));

        // Of header, picture and panel, only the picture grows, so it takes the height that the
        // other two leave over.
        var picture = Element<CanvasGroup>("Monster", ModelPreview().Stretch().Out(out var preview)).Grow();
        var layout = Column(12, header, picture, panel).Pad(new Edges(Side, 96, Side, PanelMargin)).Stretch();
        var canvas = Canvas("Layout", order: null, layout).Stretch();
        var main = Element<CanvasGroup>("Main", TopScrim(720, 0.88f).Out(out var scrim), canvas).Stretch();
        canvas.With(new PreparationLayout
        {
            Canvas = canvas,
            Whole = layout,
            Header = header,
            Scrim = scrim,
            Picture = picture,
            Panel = panel,
            Weaknesses = weaknessArea,
            WeaknessHeading = weakTo,
            SwordTexts = swordTexts,
            Buttons = buttons,
            Back = back,
        });
        // Gets the sword first and then the bombs, 1 + 2 = 3 slots, the same objects that the
        // controller holds.
        var drawer = Drawers.Equipment(panel, [sword, .. bombs]);
        // The keys of Shifts are shares of the offset: in Show, the panel starts 420 below its
        // place, is 84 below at 0.2 s (0.2 * 420) and arrives at 0.42 s. Hide switches main off
        // only at 0.25 s, when the fade is done. OnRevealed is given by name, since the view does
        // not exist yet and itself needs this animator.
        var animator = Playing(
            new Clip("Hidden", 0.01f).Opens(null, [main]),
            new Clip("Hide", 0.25f)
                .Fades(main, (0, 1), (0.25f, 0))
                .Shifts(panel, new(0, -260), (0, 0), (0.25f, 1))
                .Call(0.25f, () => main.Object.ActiveSelf = false),
            new Clip("Show", 0.45f)
                .Opens(main, [main])
                .Fades(main, (0, 0), (0.25f, 1))
                .Scales(header, (0, 0.86f), (0.3f, 1.02f), (0.45f, 1))
                .Shifts(panel, new(0, -420), (0, 1), (0.2f, 0.2f), (0.42f, 0))
                .Call(0.45f, nameof(CombatPreparationView.OnRevealed)));

        var view = new CombatPreparationView
        {
            Animator = animator,
            MainPanel = main,
            Layout = layout,
            Panel = panel.Rect,
            PanelMargin = PanelMargin,
            MonsterInfo = info,
            Vulnerabilities = weaknesses,
            DifficultyBar = difficulty,
            MonsterPicture = preview,
            SwordTexts = swordTexts.Object,
            SwordName = swordName,
            SwordMetal = metal,
            EffectiveColor = Palette.Moss.Lighter(0.2f),
            PlainColor = Palette.Ash,
            RecommendedArea = recommendedArea.Object,
            ReplacedOil = replacedOil,
            ArArea = arArea.Object,
            RequiredOutline = required,
            MissingItemsTooltip = tooltip,
        };
        // Animator and view sit on the root, outside main, so they stay active while main is
        // switched off and can show it again. The drawer is a sibling of main and does not fade
        // with it.
        return Element<CanvasGroup>("Preparation", main, drawer).Stretch().With(animator).With(view).Object.Add(new CombatPreparationController
        {
            View = view,
            FightButton = fight,
            ArToggle = ar,
            SwordSlot = sword,
            BombSlots = bombs,
            RecommendedSlots = recommended,
            ItemsList = drawer,
            FightStartAudioTags = [AudioEventTag.PreBattle],
        });
    }

    /// <summary>
    /// Puts the screen's path before the name: SWORD becomes UI/PANELS/COMBAT_PREPARATION/SWORD.
    /// PreparationSlots uses it as well, so its terms belong under the same path.
    /// </summary>
    public static string Term(string name) => Texts.Translate("UI/PANELS/COMBAT_PREPARATION/" + name);

    private static Column Header(out MonsterInfo info, out DifficultyBar difficulty)
    {
        // Goes to the drawn scale and to the DifficultyBar, so that both work with the same
        // colours. The stops run in ascending order from 0 to 1.
        var colors = new Gradient((0, Palette.Moss), (0.4f, Palette.Gold), (0.7f, Palette.Ember), (1, Palette.Blood.Lighter(0.2f)));
        var marker = Image(HudArt.Diamond, 44);
        var scale = Sketch("Scale", (canvas, size) => HudArt.DrawScale(canvas, size, colors)).Size(420, 14).Holds(marker);
        var header = Column(6,
            Name("").Out(out var name),
            Row(16,
                Text("").OneLine().In(Palette.Ash).Out(out var family),
                Image(IconBook.Get("bullet"), 22),
                Text(Term("LEVEL")).OneLine().In(Palette.Ash),
                Label("", Lettering.Number with { Size = 56 }).OneLine().Out(out var level)).Place(Align.Center),
            Space(14),
            scale.Across(Align.Center),
            Space(6),
            Label("", Lettering.Heading.Inked() with { OutlineWidth = 0.12f }).Centered().OneLine().Out(out var danger));
        info = header.Object.Add(new MonsterInfo
        {
            NameText = name,
            TypeText = family,
            LevelText = level,
            SizeColors = [Palette.Moss.Lighter(0.2f), Palette.Gold, Palette.Blood.Lighter(0.25f)],
        });
        difficulty = header.Object.Add(new DifficultyBar { Colors = colors, Marker = marker, MarkerText = danger });
        return header;
    }

    /// <summary>Explains why the fight cannot be started. A click closes it.</summary>
    private static Animator MissingItemsTooltip()
    {
        var bubble = Element<Button>("MissingItems", Text(Term("MISSING_ITEMS")).Centered())
            .With(new Stack { Padding = new Edges(36, 20) }).With(new Box { Style = Plates.Card.In(Palette.Ember) })
            .Free().Width(945).Fit(width: false).Pin(Anchor.Top, 0, Gap).Off();
        // The bubble is pinned to the top edge of its parent. With the pivot at its own lower
        // edge, it stands above that line, and longer text extends upwards.
        bubble.Rect.Pivot = Anchor.Bottom;
        // Kept in a variable because the closing call is placed at the clip's own length: the
        // bubble shows for 3.5 s and then switches itself off.
        var shown = new Clip(CombatPreparationView.TooltipShown, 3.5f).Opens(bubble, [bubble]).Scales(bubble, (0, 0.8f), (0.15f, 1));
        var animator = Playing(
            new Clip(CombatPreparationView.TooltipHidden, 0.01f).Opens(null, [bubble]),
            shown.Call(shown.Length, () => bubble.Object.ActiveSelf = false));
        // Registered once the animator exists. A click plays the hiding clip, which ends the
        // display before the 3.5 s are over.
        bubble.Heard(SoundGroups.Deselect).OnClick(() => animator.Play(CombatPreparationView.TooltipHidden));
        // The animator belongs to the wrapper, which stays active while the bubble is off and can
        // therefore open it again.
        return Element<CanvasGroup>("Tooltip", bubble).Free().Stretch().Object.Add(animator);
    }
}

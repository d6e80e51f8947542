/*
 * Builds the nest window: three views in one canvas, with the drawer of lures and the preparation
 * screen beside that canvas. Guardians, Lures and Locked each return a view that starts switched
 * off and give the parts the window needs as out parameters. Window then makes one clip for each
 * state of the animator; these clips choose the open view, fade the shared group and reveal the
 * monsters one by one. NestWindow goes on the same canvas as the animator and receives all the
 * references.
 */
using MorvaneWorld.Encounter;
using MorvaneWorld.Items;
using static MorvaneWorld.Content.Look.ClipTracks;

namespace MorvaneWorld.Content.Encounter;

/// <summary>The nest window with its four views: guardians, preparation, lure and locked.</summary>
internal static class NestTemplates
{
    private const float Width = 1045;
    private const float ColumnWidth = 925;

    /// <summary>Leaves room for the list of lures beside the panel.</summary>
    private const float NarrowHalf = 580;

    /// <summary>On short screens, the guardians would reach the edges.</summary>
    private const float LowResSize = 0.94f;

    /// <summary>
    /// Serves both lure slots, the one in the view and the one in the drawer.
    /// </summary>
    private const string LureIcon = "lure_old_bone";

    public static SceneObject Window()
    {
        // The views have to exist before the animator, because its clips refer to them and to the
        // number of monsters.
        var guardians = Guardians(out var title, out var monsters, out var leaveGuardians, out var prepare);
        var lures = Lures(out var lureController, out var leaveLures, out var drawer);
        var locked = Locked(out var level, out var lockedText, out var leaveLocked);
        // Created here because two places need it: the preparation screen shows it, and NestWindow
        // receives it.
        var back = Button(Term("BACK"));
        var preparation = PreparationTemplates.Screen(back);

        // The full set passed to Opens along with the one view to open. A new view has to be added
        // here too.
        Component[] views = [guardians, lures, locked];
        var group = new CanvasGroup();
        // The states with LowRes differ from their counterparts only in Reveal, where the
        // guardians get a smaller scale. The other pairs are equal, so that each name exists in
        // both variants.
        var animator = Playing(
            View("LuresOpen", lures),
            View("LockedOpen", locked),
            Leave("ShowPreparation"),
            Leave("ShowPreparationLowRes"),
            View("HidePreparation", guardians),
            View("HidePreparationLowRes", guardians),
            Reveal("MonstersOpen", 0.15f, 1),
            Reveal("MonstersOpenLowRes", 0.15f, LowResSize),
            Reveal("HideLurePanelThenRevealMonsters", 0.35f, 1),
            Reveal("HideLurePanelThenRevealMonstersLowRes", 0.35f, LowResSize));
        // The preparation does not use the width of the window.
        var wide = Canvas("Views", order: null, guardians, lures, locked).Stretch().With(group);
        // The canvas is created without an order, and this listener decides on order and area
        // together.
        wide.With(new WidthListener(isWide =>
        {
            // Without an order of its own, it stays below the open drawer in a narrow window.
            wide.Order = isWide ? CanvasOrder.Windows : null;
            wide.Area = isWide ? CanvasArea.Window : CanvasArea.Screen;
        }));
        // The drawer and the preparation are siblings of the views, so fading the group of the
        // views leaves them visible.
        var canvas = WindowFrames.Plain("Nest", wide, drawer, preparation);
        return canvas.With(animator).With(monsters).With(lureController).With(new NestWindow
        {
            Canvas = canvas,
            Animator = animator,
            Controller = preparation,
            MonstersPanel = monsters,
            LureController = lureController,
            PrepareButton = prepare,
            PreparationBackButton = back,
            CloseButtons = [leaveGuardians, leaveLures, leaveLocked],
            TitleText = title,
            LockedText = lockedText,
            LevelText = level,
            OnOpenAudioTags = [AudioEventTag.NestOpen],
            PlayOnlyOnce = true,
        }).Object;

        // Practically immediate at 0.01 long. Besides opening the view, it sets the group's
        // opacity back to 1, since Leave ends with 0 and the view would otherwise stay invisible.
        Clip View(string state, Component view) => new Clip(state, 0.01f).Opens(view, views).Fades(group, (0, 1));

        // The preparation fades in meanwhile.
        Clip Leave(string state) => new Clip(state, Motion.Leaving).Fades(group, (0, 1), (Motion.Leaving, 0))
            .Call(Motion.Leaving, () => guardians.Object.ActiveSelf = false);

        // Opens the guardians at the given scale and then shows the monsters in the order of their
        // index, with the given time between them.
        Clip Reveal(string state, float between, float size)
        {
            var clip = new Clip(state, 1.2f).Opens(guardians, views).Fades(group, (0, 1)).Scales(guardians, (0, size));
            // The first call comes after one interval. With three monsters and 0.35, the calls are
            // at 0.35, 0.7 and 1.05, still within the clip's 1.2. More monsters or a longer
            // interval would need a longer clip.
            for (var index = 0; index < monsters.Monsters.Count; index++)
                clip.Call((index + 1) * between, nameof(NestWindow.ShowMonster), index);
            return clip;
        }
    }

    private static string Term(string name) => Texts.Translate("UI/PANELS/NEST/" + name);

    /// <param name="picture">One of the parts. A wide window has it beside the others.</param>
    /// <param name="half">The width of each half there.</param>
    private static Column View(Component picture, ReadOnlySpan<Part> parts, float? half = NarrowHalf) =>
        Panel().Halves(Width, picture, parts, half).Appears().Off();

    /// <summary>
    /// The halo is wider than the nest's image, so its light shows around it.
    /// </summary>
    private static Stack Picture(Sprite nest, Color light) => Stack(Halo(light).Size(900, 560), Image(nest, 560)).Height(480);

    /// <summary>
    /// Builds the view with portraits, bounty and experience. It passes no width for halves, unlike
    /// the other two views.
    /// </summary>
    private static Column Guardians(out Label title, out NestMonstersPanel panel, out Button leave, out Button prepare)
    {
        // The order is that of the reveal. The large portrait is last and so appears last,
        // although the layout below puts it on top.
        NestMonster[] portraits = [Guardian(450, 400, Palette.Frost), Guardian(450, 400, Palette.Frost), Guardian(ColumnWidth, 560, Palette.Blood)];
        var number = Lettering.Number with { Size = 68 };
        var pictures = Column(Gap, portraits[2], Row(Gap, portraits[0], portraits[1]).Place(Align.Center));
        var view = View(pictures, [
            Name("").Out(out title),
            Section(Term("GUARDIANS")),
            Note("").Centered().Out(out var order),
            pictures,
            Section(Term("BOUNTY")),
            Row(70,
                Label("", number).OneLine().Out(out var bounty),
                Text("").In(Palette.Ash).Centered().Width(540).Out(out var nextBounty),
                Label("", number).OneLine().In(Palette.Bone).Out(out var experience)).Place(Align.Center).Height(110),
            Note("").Centered().Out(out var limit),
            Space(0),
            Row(
                Gap,
                Button(Texts.Translate("COMMON/LEAVE")).OnPurpose().Width(320).Out(out leave),
                PrimaryButton(Term("PREPARE")).OnPurpose().Grow().Out(out prepare))], half: null);
        // The two roots are the bounty labels themselves, so switching a root shows or hides just
        // that text. The experience has no root of its own here.
        panel = new NestMonstersPanel
        {
            Monsters = portraits,
            WithinLimitRoot = bounty.Object,
            ExceededLimitRoot = nextBounty.Object,
            XpReward = experience,
            BountyText = bounty,
            NextBountyText = nextBounty,
            LimitText = limit,
            OrderText = order,
        };
        return view;
    }

    /// <summary>
    /// Makes one portrait card with its own animator, so that each monster can be revealed
    /// separately.
    /// </summary>
    private static NestMonster Guardian(float width, float height, Color light)
    {
        // Height kept free below the model for the name: a card 560 high has a preview of 484, and
        // one of 400 has 324.
        const float caption = 76;
        var preview = ModelPreview(isStill: true).Size(width, height - caption).Pin(Anchor.Top);
        var name = Label("", Lettering.Name with { Size = 46, LetterSpacing = 3 }).Centered().OneLine().ShrinkTo(30);
        var figure = Element<CanvasGroup>("Figure", preview, name.Size(width - 40, 56).Pin(Anchor.Bottom, 0, 12)).Stretch();
        var flare = Element<CanvasGroup>("Flare", Halo(light.Lighter(0.2f)).Stretch()).Stretch();
        var card = Box(Plates.Well).Size(width, height).Holds(flare, figure);
        // The figure overshoots to 1.03 and settles at 1. The flare peaks at 0.9 and ends at 0.32,
        // not 0, so a faint light stays behind the monster.
        var animator = Playing(
            new Clip("Show", 0.7f)
                .Fades(figure, (0, 0), (0.25f, 1))
                .Scales(figure, (0, 0.8f), (0.25f, 1.03f), (0.4f, 1))
                .Fades(flare, (0, 0), (0.12f, 0.9f), (0.7f, 0.32f)));
        return card.With(animator).Object.Add(new NestMonster { NameText = name, Portrait = preview, Parts = [figure, flare], Animator = animator });
    }

    /// <summary>
    /// Builds the view for choosing a lure together with the drawer that lists them, and connects
    /// both through one controller.
    /// </summary>
    private static Column Lures(out NestLureController controller, out Button leave, out DrawerCard drawer)
    {
        // Two separate slots, because one sits in the view's button and the other in the heading
        // of the drawer, and an element has one parent.
        var slot = PreparationSlots.Equipment(CombatSlotType.Potion, LureIcon);
        var drawerSlot = PreparationSlots.Equipment(CombatSlotType.Potion, LureIcon);
        var lure = Element<Button>("Lure", slot, Title("").Grow().Out(out var caption))
            .With(new Row { Spacing = 32, Padding = new Edges(24) }).With(new Box { Style = Plates.Card }).Heard();
        // Gives the button two looks, the second being the plate of an empty slot.
        SetPlate(lure, Plates.Card.In(Palette.Ember), Plates.EmptySlot);
        var picture = Picture(NestArt.Empty, Palette.Frost.WithAlpha(0.22f));
        var view = View(picture, [
            Name(Term("TITLE")),
            Divider(),
            picture,
            Text("").In(Palette.Ash).Centered().Out(out var timer),
            Space(4),
            lure,
            Note(Term("LURE_REFUSED")).In(Palette.Blood.Lighter(0.3f)).Centered().Out(out var refused),
            Button(Texts.Translate("COMMON/LEAVE")).OnPurpose().With(new PressedByMainKey()).Out(out leave)]);

        var title = Name(Term("LURES")).Grow();
        title.Align = TextAlign.Left;
        var confirm = PrimaryButton(Term("NEXT_BAIT")).OnPurpose().Heard(SoundGroups.Select);
        var cancel = Button(Term("BACK")).Heard(SoundGroups.Deselect);
        // The cancel button gets a column of its own, which is passed to the drawer twice: within
        // the footer and as a separate part.
        var back = Column(0, cancel);
        drawer = Drawers.Sheet(
            view, Row(16, title, drawerSlot), Column(0, confirm, back), [back], out var group, out var entries, out var above);
        // The controller gets the parts of the view and of the drawer. The list is a component on
        // the drawer's object, and the view's own group is passed to it as the covered part, with
        // its opacity set to 1 beforehand.
        var lureController = controller = new NestLureController
        {
            CloseButton = leave,
            LureButton = lure,
            LureButtonSlot = slot,
            NextLureText = caption,
            TimerText = timer,
            RefusedText = refused.Object,
            LuresList = drawer.Object.Add(new BottomList
            {
                Group = group,
                Panel = group.Rect,
                Covered = view.Fade(1).Group(),
                TopListOffset = Drawers.TopOffset,
                Card = drawer,
            }),
            Entries = entries,
            LureSlot = drawerSlot,
            ConfirmButton = confirm,
            CancelButton = cancel,
        };
        // Connected last because the handler belongs to the controller created just before. A
        // click on this element closes the list.
        above.OnClick(lureController.CloseLureList);
        return view;
    }

    /// <summary>
    /// Level and text start empty and are handed out to be filled. As in the view of the lures, the
    /// leave button also reacts to the main key; the guardians' view, which has a primary button,
    /// does not do this.
    /// </summary>
    private static Column Locked(out Label level, out Label text, out Button leave)
    {
        var picture = Picture(NestArt.Occupied, Palette.Blood.WithAlpha(0.3f));
        return View(picture, [
            Name(Term("TITLE")),
            Divider(),
            picture,
            Row(16, Image(IconBook.Get("lock"), 84), Title(PreparationTemplates.Term("LEVEL")), Number("").Out(out level)).Place(Align.Center),
            Text("").Centered().Out(out text),
            Space(4),
            Button(Texts.Translate("COMMON/LEAVE")).OnPurpose().With(new PressedByMainKey()).Out(out leave)]);
    }
}

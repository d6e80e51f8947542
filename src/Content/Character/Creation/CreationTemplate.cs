/*
 * Builds the window for a new player's head and name. Both steps fill the same desk, and an
 * animator driven by one Boolean opens one and closes the other while it zooms the room. Window
 * creates the parts first and then gives them to the controllers, which do the work. Furnishing
 * places the avatar's stage, the desk and the loader, depending on whether the window is wide.
 */
using MorvaneWorld.Character;
using MorvaneWorld.Items;

namespace MorvaneWorld.Content.Character;

/// <summary>The window in which a new player selects head and name.</summary>
internal static class CreationTemplate
{
    private const float DeskHeight = 740;
    /// <summary>
    /// The desk is 740 + 60 = 800 high and pinned 60 below the edge, so 740 stay visible. Its
    /// bottom padding of 50 + 60 keeps the content 50 above the edge.
    /// </summary>
    private const float BelowScreen = 60;
    /// <summary>
    /// Shared by the slot and the frame around the selected one, so that the frame fits.
    /// </summary>
    private const float HeadSize = 154;

    /// <summary>Its lower end is below the screen.</summary>
    private static readonly Edges DeskPadding = new(ScreenSide, 48, ScreenSide, 50 + BelowScreen);

    public static SceneObject Window()
    {
        var heads = Column(
            Gap,
            Name(Translate("HEAD_TITLE")),
            Row(14).Place(Align.Center).Out(out var men),
            Row(14).Place(Align.Center).Out(out var women),
            Spring(),
            PrimaryButton(Texts.Translate("COMMON/CONTINUE")).Compact().Out(out var toName));
        // The same column type as the first step, so both can lie on the desk in the same place.
        var names = Column(
            Gap,
            Name(Translate("NAME_TITLE")),
            Spring(),
            Row(Gap, Field(Translate("NAME_HINT")).Grow().Out(out var field), IconButton(Dice).Explained("UI/TOOLTIPS/NAME").Out(out var dice)),
            Note(Translate("NAME_RULES")).Centered(),
            Spring(),
            Row(
                Gap,
                Button(Translate("BACK")).Grow().Out(out var back),
                // It stands where the first step's button was, which the player may still be clicking. The name is final.
                PrimaryButton(Translate("ACCEPT")).OnPurpose().Grow(2).Out(out var accept)));
        var error = Element<CanvasGroup>("Error", Dim(), Panel(
            Title(Translate("ERROR_TITLE")).Centered(),
            Divider(),
            Text("").Centered().Out(out var errorText),
            Button(Texts.Translate("COMMON/OK")).With(new PressedByMainKey()).Out(out var errorContinue)).Fit(width: false).Width(945).Pin(Anchor.Center).Appears());
        var desk = Box(DressingRoomWoodwork.Cabinet).Named("Desk").Size(Screen.DefaultWidth + 20, DeskHeight + BelowScreen).Pin(Anchor.Bottom, 0, -BelowScreen);
        // The second step starts switched off, in keeping with the animator's first state, Head.
        desk.Holds(heads.Stretch(DeskPadding), names.Stretch(DeskPadding).Off());

        var stage = DressingRoom.Stage(out var player, out var walls);
        var loader = RewardRays(260, Palette.EmberLit).Pin(Anchor.Center, 0, 300).Off();
        // Where the hall ends, in a very wide window.
        var darkness = WindowFrames.Backdrop();
        darkness.Style = BoxStyle.Empty.Filled(DressingRoom.Darkness);
        // The backdrop comes first and the error last, so that its dimming covers the desk and the
        // stage.
        var canvas =
            WindowFrames.Moving("Creation", darkness, stage, loader, desk, error.Stretch().Off());
        canvas.Area = CanvasArea.Window;
        // Gets both steps, also the one that is off, because its padding must be right when it
        // opens.
        canvas.With(new Furnishing(stage.Rect, desk.Rect, [heads.Rect, names.Rect], loader.Rect, walls));
        // HeadSlot is passed as a template, to be called for each slot, whereas HeadFrame runs
        // here once and adds its frame to the finished desk.
        return canvas.With(new TutorialCharacterPanelController
        {
            Canvas = canvas,
            IsFullscreen = true,
            SpinnablePlayer = player,
            Steps = desk.Object.Add(Steps(heads, names, walls)),
            CharacterCustomizationController = desk.Object.Add(new CharacterCustomizationController
            {
                ContinueButton = toName,
                Loader = loader.Object,
                SlotTemplate = HeadSlot,
                Selector = HeadFrame(desk),
                MaleSlotsRoot = men.Transform,
                FemaleSlotsRoot = women.Transform,
            }),
            NameCustomizationController = desk.Object.Add(new NameCustomizationController
            {
                Settings = NameLists.Settings,
                NameInput = field,
                RandomizeButton = dice,
                ContinueButton = accept,
                BackButton = back,
                ErrorRoot = error.Object,
                ErrorText = errorText,
                ErrorContinueButton = errorContinue,
            }),
        }).Object;
    }

    /// <summary>
    /// The die spans 13 to 87, so its centre is at 50. The dots are there and 19 away from it in
    /// both directions, at 31 and 69.
    /// </summary>
    private static Sprite Dice { get; } = new VectorSprite("dice", new Vector2(IconPen.Field), canvas =>
    {
        var pen = new IconPen(canvas);
        pen.Turned(14, () =>
        {
            pen.Solid(IconPen.Block(13, 13, 74, 74, 14), Palette.Bone);
            foreach (var (x, y) in (ReadOnlySpan<(int, int)>)[(31, 31), (69, 31), (50, 50), (31, 69), (69, 69)])
                pen.Flat(IconPen.Circle(x, y, 7), Palette.Night);
        });
    });

    private static string Translate(string key) => Texts.Translate($"UI/PANELS/CHARACTER/CREATION/{key}");

    // The room is scaled with the movement of the camera, so that the avatar appears to be in it.
    private static Animator Steps(Component heads, Component names, Component room)
    {
        // The name comes from the controller, which has to set the same parameter. True leads to
        // the name step and false back to the heads, with no blending time; the movement is in the
        // clips.
        const string parameter = TutorialCharacterPanelController.NameSelect;
        var plan = new AnimatorPlan().Bool(parameter);
        var layer = plan.Layer("Base");
        layer.State("Head", Step("Head", heads, 1)).To("Name", 0, parameter);
        layer.State("Name", Step("Name", names, 1.45f)).To("Head", 0, When.Not(parameter));
        return new Animator(plan) { IsUnscaled = true };

        // Opens gets both pages, so that it can tell the one to show from the one to hide. The
        // room's scale is changed in x and y only: 1 for the heads, 1.45 for the name.
        Clip Step(string name, Component page, float zoom) => new Clip(name, 0.6f).Opens(page, [heads, names]).To(
            () => room.Transform.LocalScale, scale => room.Transform.LocalScale = scale, new Vector3(zoom, zoom, 1), ease: t =>
                Ease.InOutSine(t));
    }

    private static BaseSelector HeadFrame(Component parent)
    {
        var frame = Box(BoxStyle.Empty.Rimmed(Palette.EmberLit, 7) with { Corner = Plates.Slot.Corner }).Named("Selected").Free()
            .Size(HeadSize, HeadSize);
        // The frame lies over a slot, so it must let the pointer through to the toggle.
        frame.TakesPointer = false;
        parent.Holds(frame);
        return frame.Object.Add(new BaseSelector());
    }

    private static SceneObject HeadSlot()
    {
        // The icon is 10 smaller than the slot, 144 in 154, which leaves a margin of 5 on each
        // side.
        var toggle = Element<Toggle>("Head", Image(null, HeadSize - 10).Out(out var icon))
            .With(new Stack()).With(new Box { Style = Plates.Slot }).Size(HeadSize, HeadSize).Heard(SoundGroups.Select);
        ShrinkWhenPressed(toggle);
        toggle.Object.Require<Box>().ShowsFocus(toggle);
        return toggle.With(new CustomizationHeadSlot { Toggle = toggle, Icon = icon }).Object;
    }

    /// <summary>Places the desk below the avatar, and in a wide window beside it.</summary>
    private sealed class Furnishing(
        RectTransform stage, RectTransform desk, RectTransform[] steps, RectTransform loader, DressingRoom.Walls walls)
        : WindowLayout
    {
        /// <summary>Width of the avatar with its sword, as a part of the window's height.</summary>
        private const float AvatarWidth = 0.42f;

        private const float MaxGap = 300;

        /// <summary>Size of the desk beside the avatar, where it has more room.</summary>
        private const float WideScale = 1.35f;

        /// <summary>
        /// Beside the avatar the desk is pinned to the centre, with no end below the screen, so it
        /// doesn't need the extra 60 at the bottom.
        /// </summary>
        private static readonly Edges WidePadding = DeskPadding with { Top = 60, Bottom = 60 };

        /// <summary>
        /// Sets every place again for both cases, because the window can change between narrow and
        /// wide. For example, with a height of 1000, a width of 2720 and a scaled desk of 1500, the
        /// avatar takes 420 and the gap is 100. The avatar's centre is then at -800 and the desk's
        /// at 260, so together they reach from -1010 to 1010.
        /// </summary>
        protected override void Arrange()
        {
            var isWide = ScreenMetrics.IsWide;
            // Both together stand in the middle.
            var besideAvatar = this.Rect.Height * AvatarWidth;
            // The scale is applied here by hand, as the desk's width is its size before scaling.
            var deskWidth = desk.Width * WideScale;
            // An eighth of the free width, at most 300. The lower limit of 0 keeps the gap from
            // becoming negative when the two don't fit.
            var gap = Math.Clamp((this.Rect.Width - besideAvatar - deskWidth) / 8, 0, MaxGap);
            var avatar = isWide ? -(deskWidth + gap) / 2 : 0;
            // Moving only the left edge shifts the centre by half as much, hence twice the offset:
            // -1600 moves it by -800. In a narrow window the stage ends at 710, so it reaches 30
            // behind the desk.
            stage.Stretch(new Edges(2 * avatar, 0, 0, isWide ? 0 : DeskHeight - 30));
            if (isWide)
                desk.Pin(Anchor.Center, new((besideAvatar + gap) / 2, 0));
            else
                desk.Pin(Anchor.Bottom, new(0, -BelowScreen));
            desk.LocalScale = new(isWide ? WideScale : 1);
            foreach (var step in steps)
                step.Stretch(isWide ? WidePadding : DeskPadding);
            // Only X follows the avatar; the height given in Window stays.
            loader.AnchoredPosition = loader.AnchoredPosition with { X = avatar };
            walls.ShowHall(isWide);
        }
    }
}

/*
 * Builds the sign button and the bomb button as trees of UI objects and returns the controller of
 * each, already holding references to the parts it needs. Both start from Round, which lays a
 * cooldown disc and a transparent halo over a round icon button, and then add their own parts, key
 * and canvas. The sprites are static and shared, so uses differ by the colour and fill that Filled
 * gives them. Signs also drives its halo with the animator plan from ReadyPlan, while Bomb ignores
 * the halo.
 */
using MorvaneWorld.Combat;
using MorvaneWorld.Encounter;
using MorvaneWorld.Items;

namespace MorvaneWorld.Content.Combat;

/// <summary>
/// The two round buttons of the fight HUD. Each template fills the HUD's canvas, which places the button.
/// </summary>
public static class ActionButtons
{
    /// <summary>
    /// Edge length of both buttons. The rim of charges (202) and the picture inside the button
    /// (147) are derived from it.
    /// </summary>
    public const float Side = 210f;

    private const int SignSlots = 3;
    /// <summary>
    /// The arc in Signs is given in degrees and does not follow this count, so adjust it there when
    /// the number of studs changes.
    /// </summary>
    private const int ChargeCount = 4;

    /// <summary>
    /// White, because Filled colours each use: dark for the cooldown, pale for the halo. Round also
    /// falls back to it when there is no picture.
    /// </summary>
    private static readonly Sprite Disc = new VectorSprite("disc", new Vector2(IconPen.Field), canvas =>
        new IconPen(canvas).Flat(IconPen.Circle(50, 50, 50), Color.White));

    private static readonly Sprite Bar = new VectorSprite("time_bar", new Vector2(760, 18), canvas =>
        new IconPen(canvas).Flat(IconPen.Block(0, 0, 760, 18, 9), Color.White));

    private static readonly Sprite SignHand = new VectorSprite("sign_hand", new Vector2(IconPen.Field), canvas =>
    {
        var pen = new IconPen(canvas);
        pen.Glow(50, 50, 50, Palette.Frost.WithAlpha(0.75f));
        pen.Solid(IconPen.Stroke("M50 6 L93 80 L7 80 Z", 5), Palette.Frost.Lighter(0.3f), contour: 3, depth: 0);
        pen.Within(20, 28, 60, () => pen.Solid(Emblems.Get("hand"), Palette.Bone, contour: 8));
    });

    private static readonly Sprite LitStud = Stud("sign_charge_lit", Palette.Frost.Lighter(0.5f));
    private static readonly Sprite DarkStud = Stud("sign_charge_dark", Palette.Iron);

    public static SignsController Signs(FadeImage vignette)
    {
        // ToArray creates the studs once. A lazy sequence would run Charge again on each
        // enumeration, and the controller would then hold other studs than those on the rim.
        var charges = Enumerable.Range(0, ChargeCount).Select(_ => Charge()).ToArray();
        var rim = Element<CanvasGroup>("Charges").Holds(charges).Size(Side - 8, Side - 8).Pin(Anchor.Center)
            .With(new CircularLayout { Placing = CircularLayout.Method.Angle, AngleOffset = 234, FillAngle = 72 });
        // Round's out variables are declared inside this call and used below for the key, the
        // animator and the controller. The icon is discarded, because the controller gets no
        // reference to the picture.
        var content = Element<CanvasGroup>("Content", Round(SignHand, out var button, out _, out var cooldown, out var ready), rim)
            .Size(Side, Side);
        button.PressedBy(Key.Q, Anchor.TopRight).Explained("HINTS/SIGNS");
        // The icons start switched off. Three columns of 300 with two gaps of 16 take 932, which
        // fits the width of 1000 below.
        var icons = Enumerable.Range(0, SignSlots).Select(_ => SignIcon()).ToArray();
        var time = Filled(Bar, ImageFill.Horizontal, Palette.Frost.Lighter(0.3f)).Stretch();
        var available = Canvas("Available signs", null,
            Column(30,
                Element<CanvasGroup>("Time", Filled(Bar, ImageFill.Whole, Palette.Night.WithAlpha(0.8f)).Stretch(new Edges(-4)), time)
                    .Size(760, 18).Across(Align.Center),
                Row(16).Holds(icons).Place(Align.Center)).Width(1000).Fit(width: false).Pin(Anchor.Bottom, 0, 110),
            Name(Texts.Translate("UI/SIGNS/TRY_AGAIN")).Size(1000, 110).Pin(Anchor.Top).Off().Out(out var tryAgain)).Stretch();
        // This canvas is stretched like that of the button, and would otherwise catch presses
        // meant for what lies beneath it.
        available.TakesPointer = false;

        var canvas = Canvas("Signs", null, content, available).Stretch();
        // Unscaled time keeps the flare at its normal length while the game is slowed down. The
        // plan finds the sound method by name, and nameof keeps that name correct when the method
        // is renamed.
        var animator = new Animator(ReadyPlan(ready, nameof(SignsController.PlayAvailableSfx))) { IsUnscaled = true };
        var controller = new SignsController
        {
            Canvas = canvas,
            Animator = animator,
            Button = button,
            ButtonContent = content.Object,
            AvailableCanvas = available,
            SignsVignette = vignette,
            TryAgain = tryAgain.Object,
            Cooldown = cooldown,
            TimeFill = time,
            SignsIcons = icons,
            Charges = charges,
        };
        canvas.With(animator).With(controller);
        return controller;
    }

    public static BombButton Bomb()
    {
        var plate = Stack(Label("", Lettering.Count).OneLine().Centered().Out(out var count))
            .With(new Box { Style = Plates.Pill, TakesPointer = false });
        // Without a sprite, Round shows the plain disc. The icon is passed on to BombButton,
        // unlike in Signs.
        var content = Element<CanvasGroup>(
                "Content", Round(null, out var button, out var icon, out var cooldown, out _), plate.Size(70, 62).Pin(Anchor.BottomRight, 4, -4))
            .Size(Side, Side);
        // Added after Round has added the cooldown disc, so the digits come later in the button
        // than the disc that could cover them.
        button.Holds(Label("", Lettering.Number).Centered().OneLine().Free().Stretch().Out(out var seconds));
        seconds.Place = TextPlace.Midline;
        button.PressedBy(Key.E, Anchor.TopRight);
        var canvas = Canvas("Bomb", null, content).Stretch();
        var bomb = new BombButton
        {
            Canvas = canvas,
            Button = button,
            Icon = icon,
            Cooldown = cooldown,
            CooldownText = seconds,
            Label = new CountBadge { Root = plate.Rect, Text = count, BonusPadding = -16 },
        };
        // BombButton needs the badge when it is constructed, but the badge only becomes a
        // component of the plate here.
        plate.With(bomb.Label);
        // A function instead of a value, so the bomb is looked up when the description is needed
        // and not while the template is built.
        button.DescribesItem(() => bomb.Thrown);
        canvas.With(bomb);
        return bomb;
    }

    /// <param name="ready">A halo that is shown when the cooldown is over.</param>
    private static Button Round(Sprite? sprite, out Button button, out Image icon, out Image cooldown, out Image ready)
    {
        button = IconButton(sprite ?? Disc, Side).Stretch();
        button.TakesFocus = false;
        icon = button.Picture().Size(Side * 0.7f, Side * 0.7f);
        // Inset by 7 on each side, which leaves a disc of 196 within the button's 210 and keeps
        // the button's edge visible.
        cooldown = Filled(Disc, ImageFill.Radial, Palette.Night.WithAlpha(0.72f)).Free().Stretch(new Edges(7));
        // Alpha 0 hides the halo until an animation raises it. Only Signs passes it to one.
        ready = Filled(Disc, ImageFill.Whole, Palette.Frost.Lighter(0.5f).WithAlpha(0)).Free().Stretch();
        return button.Holds(cooldown, ready);
    }

    /// <summary>
    /// The image gives up its aspect ratio to fill whatever area it is stretched over, and ignores
    /// the pointer so that presses reach the button below it.
    /// </summary>
    private static Image Filled(Sprite sprite, ImageFill fill, Color color)
    {
        var image = Image(sprite);
        image.Fill = fill;
        image.Color = color;
        image.KeepsAspect = false;
        image.TakesPointer = false;
        return image;
    }

    private static VectorSprite Stud(string name, Color color) => new(name, new Vector2(IconPen.Field), canvas =>
        new IconPen(canvas).Solid(IconPen.Circle(50, 50, 36), color, contour: 24, depth: 7));

    /// <summary>
    /// The stud starts with the dark sprite, and its SignCharge receives both sprites to switch
    /// between. The component is returned, not the image, because the controller works with
    /// charges.
    /// </summary>
    private static SignCharge Charge()
    {
        var icon = Image(DarkStud, 36).Pin(Anchor.Center);
        icon.TakesPointer = false;
        return icon.Object.Add(new SignCharge { Icon = icon, Loaded = LitStud, Unloaded = DarkStud });
    }

    private static EncounterSignIcon SignIcon()
    {
        var column = Column(6,
            Image(null, 230).Across(Align.Center).Out(out var icon),
            Title("").Centered().OneLine().ShrinkTo(34).Out(out var name));
        var slot = new EncounterSignIcon { Icon = icon, Name = name };
        column.Width(300).With(slot).Off();
        return slot;
    }

    /// <summary>
    /// Flare can only be reached from Cooling, so the halo and its sound follow a cooldown that has
    /// ended and do not play when the button first appears.
    /// </summary>
    private static AnimatorPlan ReadyPlan(Image halo, string onReady)
    {
        var plan = new AnimatorPlan().Bool("Cooldown");
        var layer = plan.Layer("Base");
        layer.State("Ready").To("Cooling", 0, "Cooldown");
        layer.State("Cooling").To("Flare", 0, When.Not("Cooldown"));
        // Alpha falls from 0.85 to 0 while the halo grows from 210 to about 305. Both curves end
        // at 0.4 s, so the halo is invisible again before the clip ends at 0.45 s and Ready takes
        // over. The sound is called at time 0, together with the brightest moment.
        layer.State("Flare", new Clip("Flare", 0.45f)
            .Along(() => halo.Alpha, alpha => halo.Alpha = alpha, Curve.Smooth((0, 0.85f), (0.4f, 0)))
            .Along(() => halo.Transform.LocalScale.X, size => halo.Transform.LocalScale = new(size, size, 1),
                Curve.Smooth((0, 1), (0.4f, 1.45f)))
            .Call(0, onReady)).Then("Ready");
        return plan;
    }
}

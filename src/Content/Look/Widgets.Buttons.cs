namespace MorvaneWorld.Content.Look;

public static partial class Widgets
{
    public const float ButtonHeight = 130f;
    private static readonly Color DarkText = Color.FromHex("2A1206");

    /// <summary>The main action of a screen. Return and Space press it.</summary>
    public static Button PrimaryButton(string text, Sprite? icon = null) => ProminentButton(text, icon).With(new PressedByMainKey());

    /// <summary>For a button that would lose or leave something if a key pressed it by accident.</summary>
    public static Button ByPointerOnly(this Button button)
    {
        button.Object.Require<PressedByMainKey>().Enabled = false;
        return button;
    }

    /// <summary>For a button that often appears under a pointer that is still clicking. What was meant for something else is ignored.</summary>
    public static Button OnPurpose(this Button button, float needed = VisibleTime.Deciding) => button.With(new PressedOnPurpose(needed));

    public static Button Button(string text, Sprite? icon = null) => PlateButton<Button>(text, icon, Plates.Button, Palette.Bone, Lettering.Semi);

    /// <summary>Gives a button without an icon the look of a <see cref="PrimaryButton"/> or of a <see cref="Button"/>.</summary>
    public static void SetProminent(this Button button, bool isProminent)
    {
        var (plate, color, font) = isProminent
            ? (Plates.PrimaryButton, DarkText, Lettering.SemiBold) : (Plates.Button, Palette.Bone, Lettering.Semi);
        button.Object.Require<Box>().Style = plate;
        button.TextLabel().Style = button.TextLabel().Style with { Font = font, Color = color };
        SetTextPlate(button, plate, color, image: null);
    }

    /// <summary>For actions that cannot be undone.</summary>
    public static Button DangerButton(string text, Sprite? icon = null) =>
        PlateButton<Button>(text, icon, Plates.DangerButton, Color.FromHex("FFEDE4"), Lettering.SemiBold).OnPurpose();

    /// <summary>Adds a <see cref="CompactButton"/>. In a row, call it after Grow.</summary>
    public static T Compact<T>(this T button)
        where T : Button => button.With(new CompactButton());

    /// <summary>
    /// Opens a page in the browser, which covers the game. Use <see cref="DelayedButton.OnDelayedClick"/>, so that the press is visible first.
    /// </summary>
    public static DelayedButton LinkButton(string text) => PlateButton<DelayedButton>(text, null, Plates.Button, Palette.Bone, Lettering.Semi);

    /// <summary>Returns the button's label, for views that change it.</summary>
    public static Label TextLabel(this Button button) => button.Object.GetComponentInChildren<Label>(includeInactive: true)!;

    /// <summary>Returns the button's picture, for views that change it.</summary>
    public static Image Picture(this Button button) => button.Object.GetComponentInChildren<Image>(includeInactive: true)!;

    /// <summary>A button with a moving highlight, for rewards that can be claimed.</summary>
    public static Button ClaimButton(string text, Sprite? icon = null)
    {
        // Without a key, because a screen can have many.
        var button = ProminentButton(text, icon);
        button.TextLabel().Pulsing();
        var light = Elements.Element<CanvasGroup>("Light", Elements.Sketch("Shine").With(new ButtonHighlight()).Stretch()).Cut(18).Free()
            .Stretch(new Edges(4));
        light.Transform.SetParent(button.Transform, keepWorldPose: false);
        light.Transform.SetAsFirst();
        return button;
    }

    /// <summary>A key of the keyboard, for a corner of the button that it presses. Visible in wide windows only.</summary>
    public static CanvasGroup KeyCap(Key key) => KeyCap(key.ToString(), null, out _);

    /// <param name="replaced">What a narrow window shows in its place.</param>
    public static CanvasGroup KeyCap(string text, CanvasGroup? replaced, out Label label)
    {
        label = Small(text).In(Palette.Bone.WithAlpha(0.85f)).Centered().OneLine().Stretch();
        label.Place = TextPlace.Midline;
        var cap = Elements.Element<CanvasGroup>("Key", label).With(new Box { Style = Plates.Key, TakesPointer = false }).Size(50, 50).Free();
        cap.BlocksPointer = false;
        return cap.With(new KeyCap { Group = cap, Replaced = replaced });
    }

    /// <summary>For the lower right corner of a button that the Escape key presses.</summary>
    public static CanvasGroup EscapeKey() => KeyCap("Esc", null, out _).Size(76, 50).Pin(Anchor.BottomRight, 18, -22);

    /// <summary>A key of the keyboard within a text or table, as wide as its name.</summary>
    public static Stack InlineKey(string text)
    {
        var label = Small(text).In(Palette.Bone.WithAlpha(0.85f)).Centered().OneLine();
        label.Place = TextPlace.Midline;
        return Elements.Stack(label).Named("Key").With(new Box { Style = Plates.Key, TakesPointer = false }).Pad(new Edges(14, 0))
            .AtLeast(50, 50).Height(50);
    }

    /// <summary>Lets a key press the button, and shows it at the given corner.</summary>
    public static Button PressedBy(this Button button, Key key, Vector2 corner, float x = 0, float y = 0) =>
        button.With(new PressedByKey(key)).Holds(KeyCap(key).Pin(corner, x, y));

    /// <summary>A clickable text without a background.</summary>
    public static Button QuietButton(string text)
    {
        var button = Elements.Element<Button>("QuietButton",
            Elements.Label(text, Lettering.Button).Centered().OneLine().ShrinkTo(34).Out(out var label));
        button.With(new Stack { Padding = new Edges(28, 20) }).With(new Image());
        label.Place = TextPlace.Midline;
        button.Look = (state, _) => label.Color = state switch
        {
            ControlState.Disabled => Palette.Ash.WithAlpha(0.5f),
            ControlState.Pressed => Palette.Ember,
            ControlState.Highlighted or ControlState.Selected => Palette.EmberLit,
            _ => Palette.EdgeLit.Lighter(0.2f),
        };
        return button.Heard();
    }

    /// <summary>A clickable area without a look, such as what is around a window. Tab skips it, because it cannot show the focus.</summary>
    public static Button InvisibleButton(string name, params ReadOnlySpan<Part> parts)
    {
        var button = Elements.Element<Button>(name, parts).With(new Image());
        button.TakesFocus = false;
        return button;
    }

    /// <summary>A round button with a picture.</summary>
    public static Button IconButton(Sprite icon, float size = 112f)
    {
        var button = Elements.Element<Button>("IconButton", Elements.Image(icon, size * 0.56f));
        button.With(new Stack()).With(new Box()).Size(size, size);
        SetCorner(button, size / 2);
        return button.Heard();
    }

    /// <summary>In a wide window, gives a round button of the map the shape of the others, and the given size.</summary>
    public static Button SquareWhenWide(this Button iconButton, float wideSize)
    {
        var size = iconButton.Rect.Width;
        return iconButton.With(new WidthListener(isWide =>
        {
            iconButton.Size(isWide ? wideSize : size, isWide ? wideSize : size);
            SetCorner(iconButton, isWide ? Plates.Button.Corner : size / 2);
        }));
    }

    /// <summary>Sets a control's background: lighter under the pointer, darker and slightly smaller when pressed.</summary>
    /// <param name="resting">In place of the background while the control is neither under the pointer nor focused.</param>
    public static void SetPlate(
        Control control, BoxStyle plate, BoxStyle disabled, Action<ControlState>? also = null, BoxStyle? resting = null)
    {
        var box = control.Object.Require<Box>();
        var lit = plate.Lit();
        var pressed = plate.Pressed();
        var selected = plate.Focused();
        control.Look = (state, atOnce) =>
        {
            var style = state switch
            {
                ControlState.Highlighted => lit,
                ControlState.Pressed => pressed,
                ControlState.Selected => selected,
                ControlState.Disabled => disabled,
                _ => resting ?? plate,
            };
            var size = state == ControlState.Pressed ? 0.98f : 1f;
            if (atOnce)
            {
                Host.Current.Tweens.Kill(box);
                box.Style = style;
                control.Transform.LocalScale = new Vector3(size, size, 1);
            }
            else
            {
                box.FadeTo(style, Motion.Short);
                ScaleTo(control, size);
            }

            also?.Invoke(state);
        };
    }

    /// <summary>For controls that consist of a picture without a background.</summary>
    public static void ShrinkWhenPressed(Control control) =>
        control.Look = (state, _) => ScaleTo(control, state switch
        {
            ControlState.Pressed => 0.94f,
            ControlState.Highlighted or ControlState.Selected => 1.04f,
            _ => 1f,
        });

    /// <summary>For controls whose background is only a part of them: it shows that Tab has reached the control.</summary>
    public static void ShowsFocus(this Box background, Control control)
    {
        var (plate, focused) = (background.Style, background.Style.Focused());
        control.StateChanged += state => background.FadeTo(state == ControlState.Selected ? focused : plate);
    }

    private static void SetCorner(Button iconButton, float corner)
    {
        var picture = iconButton.Picture();
        var plate = Plates.Button with { Corner = corner };
        iconButton.Object.Require<Box>().Style = plate;
        SetPlate(iconButton, plate, Plates.DisabledButton with { Corner = corner }, state =>
            picture.Alpha = state == ControlState.Disabled ? 0.35f : 1f);
    }

    private static Button ProminentButton(string text, Sprite? icon) =>
        PlateButton<Button>(text, icon, Plates.PrimaryButton, DarkText, Lettering.SemiBold);

    private static void ScaleTo(Control control, float size)
    {
        if (control.Transform.LocalScale.X == size)
            return;
        Host.Current.Tweens.Kill(control);
        Tween.To(() => control.Transform.LocalScale, scale => control.Transform.LocalScale = scale, new Vector3(size, size, 1), 0.08f)
            .Unscaled().Of(control);
    }

    private static T PlateButton<T>(string text, Sprite? icon, BoxStyle plate, Color color, string font)
        where T : Button, new()
    {
        // Long texts are first shrunk, and wrapped to a second line before they become too small.
        var label = Elements.Label(text, Lettering.Button with { Font = font, Color = color, LineHeight = 0.9f }).Centered().ShrinkTo(32)
            .Across(Align.Stretch);
        label.Place = TextPlace.Midline;
        label.MaxLines = 2;
        var image = icon is null ? null : Elements.Image(icon, 68);
        var button = Elements.Element<T>("Button", image, label);
        button.With(new Row { Spacing = 18, Padding = new Edges(40, 16), Along = Align.Center }).With(new Box { Style = plate })
            .Height(ButtonHeight);
        SetTextPlate(button, plate, color, image);
        button.Heard();
        return button;
    }

    private static void SetTextPlate(Button button, BoxStyle plate, Color color, Image? image)
    {
        var label = button.TextLabel();
        SetPlate(button, plate, Plates.DisabledButton, state =>
        {
            label.Color = state == ControlState.Disabled ? Palette.Ash.WithAlpha(0.7f) : color;
            image?.Alpha = state == ControlState.Disabled ? 0.4f : 1f;
        });
    }
}

/*
 * Builds the canvas for dialogue lines and their responses, and hands its parts to a DialogPanel.
 * Build puts the message and the responses into one content group in front of the scrim. Answer
 * and Continue each create a button with a look of its own, and both end in Slot, which wraps the
 * button in a group of fixed size and adds the DialogResponse. The continue option is created once
 * with the canvas, whereas Answer is passed on as a factory, so that each call of ResponseTemplate
 * gives a new response.
 */
using MorvaneWorld.Dialogues;
using SkiaSharp;

namespace MorvaneWorld.Content.Dialogues;

/// <summary>The line with the speaker's name, and the responses below or beside it, in front of a dark gradient.</summary>
public static class DialogPanelTemplate
{
    /// <summary>
    /// DialoguesFeature registers Build under this address and passes the same constant to the
    /// installer, so both follow a change here.
    /// </summary>
    public const string Address = "assets/_bundledassets/ui/dialogs/dialog_canvas.prefab";

    private const float MessageHeight = 330;

    private static readonly TextStyle Line = Lettering.Text with { Size = 56, LineHeight = 0.98f };
    /// <summary>
    /// Answer copies this corner to its frame, but Flash sets its own 26, so the two numbers must
    /// change together.
    /// </summary>
    private static readonly BoxStyle AnswerPlate = Plates.Button with { Corner = 26 };

    public static SceneObject Build()
    {
        var name = Label("", Lettering.Name with { Size = 50, LetterSpacing = 5, Color = Palette.Gold }).OneLine();
        var plate = Box(Plates.Panel with { Top = Plates.Panel.Top.WithAlpha(0.95f), Bottom = Plates.Panel.Bottom.WithAlpha(0.95f) }).Stretch();
        var nameplate = Pill(name).Pad(new Edges(44, 14)).Fit().Pin(Anchor.TopLeft, 40, 42);
        // The two labels come from the same method and have the same margins, so that the copy
        // covers exactly the same area as the line.
        var message = Element<CanvasGroup>("Message", plate, LineLabel().Out(out var line), LineLabel().Out(out var copy), nameplate)
            .Size(DialogPlaces.NarrowWidth, MessageHeight).Pin(Anchor.Bottom);
        message.BlocksPointer = false;

        var responses = Element<CanvasGroup>("Responses", Continue().Out(out var next)).Stretch();
        var content = Element<CanvasGroup>("Content", message, responses).Stretch();
        var root = Element<CanvasGroup>("Dialogue", Scrim(), content).Stretch();
        var canvas = Canvas("Dialogue", CanvasOrder.Dialogue, root);
        canvas.Area = CanvasArea.Window;
        return canvas.With(new DialogPanel
        {
            Root = root,
            Content = content.Rect,
            Message = message.Rect,
            CharacterNameLabel = name,
            MessageLabel = line,
            MessageLabelCopy = copy,
            ContinueOption = next,
            ResponsesRoot = responses.Rect,
            ResponseTemplate = () => Answer().Object,
            HighlightedWordsColor = Palette.EmberLit,
        }).Object;
    }

    /// <summary>
    /// Long text can shrink from size 56 to 38 to fit the margins. Both labels of the message need
    /// identical settings, which is why they are created here.
    /// </summary>
    private static Label LineLabel()
    {
        var label = Label("", Line).ShrinkTo(38).Stretch(new Edges(56, 58, 52, 34));
        label.Place = TextPlace.Midline;
        return label;
    }

    private static DialogResponse Answer()
    {
        // The mark ends at 52 + 36 = 88, so the margin of 124 keeps the text clear of it.
        var label = Label("", Lettering.Button with { Size = 52, LineHeight = 0.98f }).ShrinkTo(36).Stretch(new Edges(124, 16, 48, 16));
        label.Place = TextPlace.Midline;
        var mark = Element<CanvasGroup>("Mark", Sketch("Diamond", DrawMark).Stretch()).Size(36, 36).Pin(Anchor.Left, 52);
        var key = KeyCap("", replaced: mark, out var number).Pin(Anchor.Left, 45);
        var frame = Box(BoxStyle.Empty.Rimmed(Palette.Gold, 5) with { Corner = AnswerPlate.Corner }).Stretch();
        frame.TakesPointer = false;
        // The frame starts hidden. It is passed to the DialogResponse, and nothing here shows it.
        frame.Enabled = false;
        var button = Element<Button>("Answer", Flash().Out(out var flash), mark, key, label, frame).With(new Box { Style = AnswerPlate });
        SetPlate(button, AnswerPlate, AnswerPlate);
        // The inset of 36 is taken from the slot's height, so the visible plate is lower than
        // DialogPlaces.ResponseHeight.
        return Slot(button.Stretch(new Edges(0, 36, 0, 0)), label, flash, number, frame);
    }

    /// <summary>Less prominent than a response, but with an equally large clickable area.</summary>
    private static DialogResponse Continue()
    {
        var label = Label("", Lettering.Heading with { Size = 40, Color = Palette.Bone }).OneLine();
        var pill = Pill(label, Sketch("Arrow", DrawArrow).Size(30, 36)).Pad(new Edges(48, 24, 36, 24)).Fit().Pin(Anchor.TopRight, 0, -14);
        pill.Holds(Flash().Free().Out(out var flash));
        // The larger radius follows the round ends of the pill instead of the corners of an answer
        // plate.
        flash.Style = flash.Style with { Corner = 100 };
        // The image gives the button a surface across the whole slot, so that clicks beside the
        // small pill count too.
        var button = Element<Button>("Continue", pill).With(new Image()).Stretch();
        button.Look = (state, _) => label.Color = state is ControlState.Highlighted or ControlState.Pressed ? Palette.EmberLit : Palette.Bone;
        return Slot(button, label, flash);
    }

    private static Box Flash()
    {
        var flash = Box(BoxStyle.Empty.Filled(Palette.Ember.WithAlpha(0.55f)).Rimmed(Palette.EmberLit, 4) with { Corner = 26 }).Stretch();
        flash.TakesPointer = false;
        return flash;
    }

    /// <summary>
    /// The continue option passes neither number nor frame, so code that reads these from a
    /// DialogResponse must accept null.
    /// </summary>
    private static DialogResponse Slot(Button button, Label label, Graphic flash, Label? number = null, Graphic? frame = null)
    {
        button.TakesFocus = false;
        var group = Element<CanvasGroup>("Response", button.Heard(SoundGroups.Answer)).Size(DialogPlaces.NarrowWidth, DialogPlaces.ResponseHeight).Pin(Anchor.Bottom);
        return group.Object.Add(new DialogResponse
        {
            ResponseLabel = label,
            ResponseButton = button,
            Group = group,
            ResizableBackground = flash,
            NumberLabel = number,
            Frame = frame,
        });
    }

    private static void DrawMark(SKCanvas canvas, Vector2 size)
    {
        using var paint = new SKPaint { IsAntialias = true, Color = Palette.Ember.ToSkia() };
        // The canvas is turned around its centre, so the square becomes a diamond. At a size of
        // 36, its side is 21.6 and its diagonal about 30.5, which still fits.
        canvas.RotateDegrees(45, size.X / 2, size.Y / 2);
        canvas.DrawRoundRect(size.X * 0.2f, size.Y * 0.2f, size.X * 0.6f, size.Y * 0.6f, 3, 3, paint);
    }

    private static void DrawArrow(SKCanvas canvas, Vector2 size)
    {
        // The round caps reach 3.5 beyond the ends of the lines. The insets of 4, 7 and 8 keep
        // them inside the area.
        using var paint = new SKPaint { IsAntialias = true, Color = Palette.Ember.ToSkia(), StrokeWidth = 7, StrokeCap = SKStrokeCap.Round };
        canvas.DrawLine(8, 4, size.X - 7, size.Y / 2, paint);
        canvas.DrawLine(8, size.Y - 4, size.X - 7, size.Y / 2, paint);
    }

    private static Sketch Scrim()
    {
        var scrim = Sketch("Scrim", (canvas, size) =>
        {
            // Narrow windows get a higher gradient. With 1150, the opacity reaches 0.55 at 42 %,
            // which is 483 below its upper edge and 667 above the bottom, and then rises to 0.9.
            var height = size.X < ScreenMetrics.WideWidth ? 1150 : 700;
            SKColor[] colors = [.. ((float[])[0, 0.55f, 0.9f]).Select(alpha => Palette.Night.WithAlpha(alpha).ToSkia())];
            using var fade = SKShader.CreateLinearGradient(new(0, size.Y - height), new(0, size.Y), colors, [0, 0.42f, 1], SKShaderTileMode.Clamp);
            using var paint = new SKPaint { Shader = fade, IsDither = true };
            canvas.DrawRect(0, size.Y - height, size.X, height, paint);
        }).Stretch();
        scrim.TakesPointer = false;
        return scrim;
    }
}

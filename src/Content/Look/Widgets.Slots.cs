using SkiaSharp;

namespace MorvaneWorld.Content.Look;

public static partial class Widgets
{
    public const float SlotSize = 190f;

    /// <summary>A slot with an item, and its amount at the lower right.</summary>
    public static SlotParts Slot(Sprite? icon, string count = "", float size = SlotSize)
    {
        var image = Elements.Image(icon, size * 0.84f);
        var label = Elements.Label(count, Lettering.Count).RightAligned().OneLine().Free();
        label.Rect.Pin(Anchor.BottomRight, new(-size * 0.08f, size * 0.03f)).Size = new(size * 0.8f, 48);
        label.Place = TextPlace.Bottom;
        var plate = icon is null ? Plates.EmptySlot : Plates.Slot;
        var button = Elements.Element<Button>("Slot", image, label);
        button.With(new Stack()).With(new Box { Style = plate }).Size(size, size);
        SetPlate(button, plate, Plates.EmptySlot);
        return new SlotParts(button, button.Object.Require<Box>(), image, label);
    }

    /// <summary>A progress bar that becomes brighter to the right.</summary>
    public static Bar Bar(Color color, float value = 0f, float height = 30f)
    {
        var filling = Elements.Sketch("Filling");
        var bar = Elements.Element<Bar>("Bar", filling).With(new Box { Style = Plates.Groove, TakesPointer = false }).Height(height);
        bar.Filling = filling.Rect;
        bar.Value = value;
        bar.SetColor(color);
        return bar;
    }

    public static void SetColor(this Bar bar, Color color) =>
        bar.Filling!.Object.Require<Sketch>().Draw = (canvas, size) => DrawFilling(canvas, size, color);

    /// <summary>A bar that shows how full something is: green, then brown, and red when it is full.</summary>
    public static ProgressBarController SpaceBar(float height = 14f)
    {
        var green = Filling(Palette.Moss);
        var brown = Filling(Palette.EmberDeep);
        var red = Filling(Palette.Blood);
        var filling = Elements.Element<CanvasGroup>("Filling", green, brown, red);
        var bar = Elements.Element<Bar>("Space", filling).With(new Box { Style = Plates.Groove, TakesPointer = false }).Height(height);
        bar.Filling = filling.Rect;
        return bar.Object.Add(new ProgressBarController
        {
            ProgressFill = bar,
            InnerStyleGreen = green.Object,
            InnerStyleBrown = brown.Object,
            InnerStyleRed = red.Object,
        });

        static Sketch Filling(Color color) => Elements.Sketch("Filling", (canvas, size) => DrawFilling(canvas, size, color)).Stretch();
    }

    /// <summary>A number in a small round field.</summary>
    public static Row Badge(string text, Color? color = null)
    {
        var label = Elements.Label(text, Lettering.Small with { Font = Lettering.SemiBold, Color = Palette.Bone }).Centered().OneLine();
        label.Place = TextPlace.Midline;
        var plate = Plates.Filling(color ?? Palette.Blood)
            .Rimmed(Palette.Night, 4) with
        { Shadow = Color.Black.WithAlpha(0.5f), ShadowBlur = 10 };
        return Elements.Row(0, label).Named("Badge").Pad(new Edges(14, 2)).Place(Align.Center)
            .With(new Box { Style = plate, TakesPointer = false }).Height(52).AtLeast(52, 52);
    }

    /// <summary>Marks something that the player has not seen yet.</summary>
    public static Row UnreadMark() => Badge("!").Named("Unread").Explained("UI/TOOLTIPS/UNREAD");

    /// <summary>The number of claimable rewards, for a view that receives its branch of the badge tree.</summary>
    public static PassiveNotificationCounter ClaimCount()
    {
        var badge = ClaimBadge().Fit().Pin(Anchor.Center).Off();
        return Elements.Element<CanvasGroup>("Claims", badge).Size(52, 52).Object
            .Add(new PassiveNotificationCounter { Background = badge, Text = NumberOn(badge) });
    }

    /// <summary>
    /// The unread mark and the claim count of a path in the badge trees. Each is hidden if it is 0. In a wide window the count covers the
    /// mark, so that there is only one.
    /// </summary>
    public static CanvasGroup Marks(params IReadOnlyList<string> place)
    {
        var unread = UnreadMark();
        var claims = ClaimBadge();
        var row = Elements.Row(0, claims, unread).Fit().Pin(Anchor.Right);
        row.With(new WidthListener(isWide =>
        {
            row.Spacing = isWide ? -52 : -8;
            (isWide ? claims : unread).Transform.SetAsLast();
        }));
        var holder = Elements.Element<CanvasGroup>("Marks", row).Size(52, 52);
        return holder.With(new NotificationCounter { IDs = place, Background = claims, Text = NumberOn(claims) })
            .With(new UnreadNotificationCounter { IDs = place, Mark = unread.Object });
    }

    /// <summary>An icon with a text.</summary>
    public static Row Tag(Sprite icon, string text) => Elements.Row(14, Elements.Image(icon, 60), Text(text).OneLine());

    internal static void DrawFilling(SKCanvas canvas, Vector2 size, Color color)
    {
        var radius = size.Y / 2;
        using var along = Across(size.X, [color.Darker(0.55f), color.Darker(0.9f), color.Lighter(0.25f)]);
        using var fill = new SKPaint { IsAntialias = true, Shader = along };
        canvas.DrawRoundRect(0, 0, size.X, size.Y, radius, radius, fill);
        using var light = SKShader.CreateLinearGradient(
            new(0, 0), new(0, size.Y), [new(255, 255, 255, 110), new(255, 255, 255, 10), new(0, 0, 0, 60)], [0, 0.5f, 1],
            SKShaderTileMode.Clamp);
        using var gloss = new SKPaint { IsAntialias = true, Shader = light };
        canvas.DrawRoundRect(0, 0, size.X, size.Y, radius, radius, gloss);
    }

    private static Row ClaimBadge() => Badge("", Palette.EmberDeep).Explained("UI/TOOLTIPS/REWARDS");

    private static Label NumberOn(Row badge) => badge.Object.GetComponentInChildren<Label>(includeInactive: true)!;
}

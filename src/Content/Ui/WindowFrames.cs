namespace MorvaneWorld.Content.Ui;

/// <summary>
/// Base canvases of windows. A template starts with one of these and adds its window component to the canvas:
/// <code>
/// var canvas = WindowFrames.Moving("Letter", Panel(…).Fit(width: false).Width(945).Pin(Anchor.Center));
/// return canvas.With(new LetterWindow { Canvas = canvas, … }).Object;
/// </code>
/// </summary>
public static class WindowFrames
{
    private const float AnnouncementWidth = 945f;
    private const float Rise = 24f;
    private const float SheetRise = 260f;

    /// <summary>For <c>Window</c>: fades in, and closes immediately.</summary>
    public static UiCanvas Plain(string name, params ReadOnlySpan<Part> parts) =>
        Canvas(name, CanvasOrder.Windows, parts).With(new CanvasGroup()).With(new ScreenEntrance()).With(new SafeArea());

    /// <summary>A dark background for animated windows without a panel, because texts are legible through the usual dimming.</summary>
    public static Box Backdrop()
    {
        var box = Box(BoxStyle.Empty.Filled(Palette.Night.WithAlpha(0.88f))).Named("Backdrop").Stretch(new Edges(0, -Rise));
        box.TakesPointer = false;
        return box;
    }

    /// <summary>For <c>AnimatedWindow</c>, with animations for opening and closing.</summary>
    public static UiCanvas Moving(string name, params ReadOnlySpan<Part> parts) => Moving(name, onShown: null, parts);

    /// <param name="onShown">The name of the window's method that is called after the opening animation.</param>
    public static UiCanvas Moving(string name, string? onShown, params ReadOnlySpan<Part> parts)
    {
        var canvas = Canvas(name, CanvasOrder.Windows, parts);
        return canvas.With(Movements(canvas, () => Rise, "HideAnimationEnd", "CloseAnimationEnd", onShown));
    }

    /// <summary>
    /// For <c>AnimatedWindow</c>: announces something with a picture, and texts below it or, in a wide window, beside it. A click anywhere leads
    /// on.
    /// </summary>
    /// <param name="onShown">The name of the window's method that is called after the opening animation.</param>
    /// <param name="next">The main button among the texts.</param>
    public static UiCanvas Announcement(string name, string? onShown, Column picture, Column texts, Button next)
    {
        var canvas = Moving(name, onShown, Anywhere(Panel().Halves(AnnouncementWidth, picture, texts), next));
        canvas.Columns = 2;
        return canvas;
    }

    /// <summary>Makes a click anywhere in the window press its main button, once the player had time to read.</summary>
    /// <param name="mainButtons">The main button of each page.</param>
    public static Button Anywhere(Component panel, params ReadOnlySpan<Button> mainButtons) =>
        InvisibleButton("Anywhere", panel).Stretch(new Edges(0, -Rise)).Presses(mainButtons);

    /// <summary>Makes a click anywhere on the element press the main button inside, as <see cref="Anywhere"/> does.</summary>
    public static Button Presses(this Button anywhere, params ReadOnlySpan<Button> mainButtons)
    {
        foreach (var button in mainButtons)
            button.OnPurpose(VisibleTime.Reading);
        return anywhere.With(new MainButtons { Buttons = [.. mainButtons], Anywhere = anywhere });
    }

    /// <summary>For a panel without buttons, which a click anywhere closes: a wide window also shows a close button in its corner.</summary>
    public static Column ClosesInCorner(this Column panel, Button anywhere)
    {
        var close = CloseInCorner(anywhere).Free();
        return panel.Holds(close).With(new WidthListener(isWide => close.Object.ActiveSelf = isWide));
    }

    /// <summary>
    /// For <c>ScrollableWindow</c>: a sheet that slides in from below, as high as its content, and scrollable. In a wide window it is a card
    /// in the middle. A click beside it closes it.
    /// </summary>
    public static UiCanvas Sheet(string name, out ScrollableWindowScaler scaler, out Button back, params ReadOnlySpan<Part> parts)
    {
        const int topOffset = -236, bottomOffset = -60;
        var content = SplitColumn(parts).Pad(new Edges(70, 96, 70, 0));
        var style = Plates.Panel with { Corner = 44, RimInset = 0 };
        var sheet = Column(0, content).Named("Sheet").With(new Box { Style = style });
        // The sheet extends below the screen, which hides its lower round corners.
        var above = InvisibleButton("Above").Height(-topOffset).Out(out back);
        var corners = Element<CanvasGroup>("Corners", CloseInCorner(above)).Stretch();
        sheet.Holds(corners.Free());
        var room = Column(0, above, sheet).Named("Content").Fit(width: false).Dock(Anchor.Top, 0);
        var view = InMiddle(Element<ScrollView>("Scroll", room).With(new Image()).Cut(), bottomOffset);
        view.Content = room.Rect;
        var frame = InMiddle(Box(style).Named("Frame"), bottomOffset).Off();
        var outside = Element<Image>("Outside").With(new OutsideClick(above)).Stretch();

        var canvas = Canvas(name, CanvasOrder.Windows, outside, frame, view);
        canvas.Area = CanvasArea.Window;
        var animator = Movements(
            canvas,
            () => ScreenMetrics.IsWide ? Rise : SheetRise,
            nameof(ScrollableWindowScaler.OnHideComplete),
            nameof(ScrollableWindowScaler.OnCloseComplete));
        scaler = new ScrollableWindowScaler
        {
            ScrollRectTopOffset = topOffset,
            ScrollRectBottomOffset = bottomOffset,
            BaseBottomOffset = 160,
            Above = above,
            BackgroundLayout = sheet,
            ContentLayout = content,
            ScrollRect = view,
            RootGroup = canvas.Object.Require<CanvasGroup>(),
            Animator = animator,
        };
        scaler.Card = new SheetCard { Frame = frame, Corners = corners.Rect, Scaler = scaler };
        return canvas.With(animator).With(scaler).With(scaler.Card);

        static T InMiddle<T>(T element, float bottom)
            where T : Component
        {
            element.Rect.FillHeight(-ScreenMetrics.WIDTH / 2f, ScreenMetrics.WIDTH / 2f, bottom);
            return element;
        }
    }

    /// <summary>A sheet for paying, with the wallet in its corner.</summary>
    public static UiCanvas WalletSheet(string name, out ScrollableWindowScaler scaler, out Button back, params ReadOnlySpan<Part> parts)
    {
        var canvas = Sheet(name, out scaler, out back, parts);
        scaler.Card!.Corners.Object.Require<CanvasGroup>().Holds(CornerWallet());
        return canvas;
    }

    private static Button CloseInCorner(Button back) =>
        IconButton(IconBook.Get("close"), 80).Explained(CloseTerm).OnClick(back.Press).Pin(Anchor.TopRight, -20, -20);

    private static Animator Movements(UiCanvas canvas, Func<float> rise, string hideEnd, string closeEnd, string? showEnd = null)
    {
        // Transparent until the animation begins, because the canvas may be painted once before.
        var group = new CanvasGroup { Alpha = 0 };
        canvas.With(group).With(new SafeArea());
        var show = Move(new Clip("Show", 0.22f), t => Ease.OutCubic(t / 0.22f));
        if (showEnd is not null)
            show.Call(0.22f, showEnd);
        return new Animator(AnimatorPlan.ByTriggers(
            show,
            Move(new Clip("Hide", 0.12f), t => 1f - t / 0.12f).Call(0.12f, hideEnd),
            Move(new Clip("Close", 0.16f), t => 1f - Ease.InQuad(t / 0.16f)).Call(0.16f, closeEnd)))
        {
            IsUnscaled = true,
        };

        Clip Move(Clip clip, Func<float, float> part) => clip
            .Along(() => group.Alpha, alpha => group.Alpha = alpha, part, float.Lerp)
            .Along(() => canvas.Rect.AnchoredPosition, at => canvas.Rect.AnchoredPosition = at, t => new Vector2(0, -rise() * (1f - part(t))),
                Vector2.Lerp);
    }
}

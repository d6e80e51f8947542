/*
 * Defines a window kind for each popup content type. All of them go through Of, which builds the
 * optional parts that its flags ask for, collects them in a WeakMapPopupTemplate and lets the make
 * callback wrap this view in the window class of that type. Parts that were not asked for stay
 * null, both in the layout and in the view.
 */
namespace MorvaneWorld.Content.Ui;

/// <summary>Windows of all popup types. They share one template with optional parts.</summary>
public static class PopupWindows
{
    /// <summary>
    /// Make receives the canvas, the view and the invisible back button. Only the decision and the
    /// image popup use that button as BackButton; the others ignore it.
    /// </summary>
    public static IReadOnlyList<WindowKind> All { get; } =
    [
        Of<SimplePopupTemplate.Content>((canvas, view, _) => new SimplePopupTemplate { Canvas = canvas, Core = view }, hasCancel: true),
        Of<PermissionPopupTemplate.Content>((canvas, view, _) => new PermissionPopupTemplate { Canvas = canvas, Core = view },
            hasCancel: true, iconSize: WeakMapPopupTemplate.SMALL_SIZE_SLOT),
        Of<ImageDescriptionOneButtonPopupTemplateWindow.Content>(
            (canvas, view, _) => new ImageDescriptionOneButtonPopupTemplateWindow { Canvas = canvas, Core = view }, hasAdditional: true),
        Of<TitleDescriptionButtonPopupTemplateWindow.Content>((canvas, view, _) =>
            new TitleDescriptionButtonPopupTemplateWindow { Canvas = canvas, Core = view }),
        Of<CrucialDecisionPopupTemplateWindow.Content>((canvas, view, back) =>
            new CrucialDecisionPopupTemplateWindow { Canvas = canvas, Core = view, BackButton = back },
            hasCancel: true, hasToggle: true),
        Of<ImagePopupTemplateWindow.Content>(
            (canvas, view, back) => new ImagePopupTemplateWindow { Canvas = canvas, Core = view, BackButton = back }, hasAccept: false),
        Of<ImageScrollingTextPopupTemplateWindow.Content>(
            (canvas, view, _) => new ImageScrollingTextPopupTemplateWindow { Canvas = canvas, Core = view }, scrolls: true),
    ];

    /// <summary>
    /// The function given to WindowKind.Of runs when a window is built, not when All is
    /// initialised, so the cancel text is translated only then.
    /// </summary>
    private static WindowKind Of<T>(
        Func<UiCanvas, WeakMapPopupTemplate, Button, WeakMapPopupTemplateWindowVersion<T>> make, bool hasAccept = true,
        bool hasCancel = false, bool hasToggle = false, bool hasAdditional = false, bool scrolls = false,
        int iconSize = WeakMapPopupTemplate.NORMAL_SIZE_SLOT)
        where T : PopupTemplateContent => WindowKind.Of<T>(() =>
        {
            var text = Text("").Centered();
            var cancel = hasCancel ? Button(Texts.Translate("COMMON/CANCEL")).With(new PressedByMainKey()).Grow().Compact() : null;
            var additional = hasAdditional ? Button("", IconBook.Get("settings")).Grow().Compact() : null;
            var accept = hasAccept ? PrimaryButton("").OnPurpose().Grow().Compact() : null;
            ScrollView? scroll = null;
            var toggle = hasToggle ? Checkbox("") : null;
            // The text is placed either directly or inside the scroll view, never both. Without an
            // accept button the whole row is omitted, so cancel and additional buttons need
            // hasAccept. The padding adds to the column's own Gap, which makes GroupGap in total.
            var texts = Column(
                Gap,
                Title("").Centered().Out(out var header),
                scrolls ? scroll = Scroll(0, text).FadesBelow() : text,
                Note("").Centered().Out(out var second),
                toggle,
                hasAccept ? Row(Gap, cancel, additional, accept).Place(Align.Center).Pad(new Edges(0, GroupGap - Gap, 0, 0)) : null);
            var panel = Panel().WithIcon(945, Image(null, 190).Out(out var icon), texts);
            var anywhere = InvisibleButton("Anywhere").Stretch();
            // The canvas is named after the class around the content type, so T must be a nested
            // type: SimplePopupTemplate.Content gives "SimplePopupTemplate". A popup without an
            // accept button gets a way to close in its corner instead.
            var canvas = WindowFrames.Moving(
                typeof(T).DeclaringType!.Name, anywhere, hasAccept ? panel : panel.ClosesInCorner(anywhere));
            canvas.Columns = 2;
            // Highlighting needs two answers to choose from, so it exists only for popups with
            // both accept and cancel.
            var answers = accept is not null && cancel is not null ? new HighlightedAnswer { Accept = accept, Cancel = cancel } : null;
            if (answers is not null)
                canvas.With(answers);
            // Without answers, HighlightCancel does nothing, because the assignment is skipped
            // when answers is null.
            var view = new WeakMapPopupTemplate
            {
                Header = header,
                Icon = icon,
                IconSize = iconSize,
                Text01 = text,
                Scroll = scroll,
                Text02 = second,
                Accept = Controller(accept),
                Additional = Controller(additional),
                AdditionalIcon = additional?.Picture(),
                Cancel = cancel,
                HighlightCancel = isCancel => answers?.IsCancel = isCancel,
                Toggle = toggle,
                ToggleText = toggle?.Object.GetComponentInChildren<Label>(),
            };
            // A change of width wraps the text differently, so the scroll view is fitted again.
            return canvas.With(new WidthListener(_ => view.FitScroll())).With(make(canvas, view, anywhere)).Object;
        });

    /// <summary>
    /// Passes null on for a button that was not built. Any other button must have a label among its
    /// children, even an empty one.
    /// </summary>
    private static ButtonController? Controller(Button? button) =>
        button is null ? null : new ButtonController(button, button.Object.GetComponentInChildren<Label>()!);
}

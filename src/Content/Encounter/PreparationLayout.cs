namespace MorvaneWorld.Content.Encounter;

/// <summary>
/// Shows the panel of the preparation as a low bar along the lower edge of a wide window, with the monster's name at its left end, so that
/// the monster has the whole area above it. In a less wide window, name and weaknesses stand above the monster. In narrow ones, the panel is
/// a column. Belongs on the canvas that contains all of them.
/// </summary>
internal sealed class PreparationLayout : WindowLayout
{
    /// <summary>From the bar to the sides of the window.</summary>
    private const float Side = 40;

    private const float NameWidth = 480;
    private const float SwordTextsWidth = 250;
    private const float ButtonWidth = 360;

    /// <summary>Of the button beside the fight button.</summary>
    private const float BackWidth = 320;

    private const float PictureWidth = 1500;

    private (bool IsWide, bool HasAll)? known;
    private Row bar = null!;
    private Column buttonColumn = null!;
    private Edges headingPadding;

    public required UiCanvas Canvas { get; init; }

    /// <summary>Contains the name, the monster and the panel.</summary>
    public required Column Whole { get; init; }

    /// <summary>The monster's name and danger.</summary>
    public required Column Header { get; init; }

    /// <summary>Darkens what is behind the header at the upper edge.</summary>
    public required Component Scrim { get; init; }

    public required Component Picture { get; init; }
    public required Column Panel { get; init; }
    public required Column Weaknesses { get; init; }

    /// <summary>Between two lines.</summary>
    public required Row WeaknessHeading { get; init; }

    /// <summary>Beside the sword.</summary>
    public required Column SwordTexts { get; init; }

    /// <summary>The <see cref="Back"/> and the fight button. The latter is the upper one in a bar.</summary>
    public required Row Buttons { get; init; }

    public required Button Back { get; init; }

    protected override void OnCreated()
    {
        bar = Panel.Object.Add(new Row { Enabled = false, Spacing = 54, Padding = new Edges(60, 40) }).Place(Align.Start, Align.Start);
        buttonColumn = Buttons.Object.Add(new Column { Enabled = false, Spacing = 20 });
        headingPadding = WeaknessHeading.Padding;
        // Also called when its content has changed.
        Panel.Object.Add(new WidthListener(Scale));
    }

    protected override void Arrange()
    {
        var isWide = ScreenMetrics.IsWide;
        var hasAll = ScreenMetrics.FitsOneRow;
        if (known == (isWide, hasAll))
            return;
        known = (isWide, hasAll);

        Canvas.Order = isWide ? CanvasOrder.Windows : null;
        Canvas.Area = isWide ? CanvasArea.Window : CanvasArea.Screen;
        // The bar may be wider than the window before it is scaled.
        var side = isWide ? -ScreenMetrics.WIDTH : PreparationTemplates.Side;
        Whole.Padding = Whole.Padding with { Left = side, Right = side };
        Panel.Enabled = Buttons.Enabled = !isWide;
        bar.Enabled = buttonColumn.Enabled = isWide;
        foreach (var part in (Component[])[Panel, Picture, Header, Buttons])
            part.Rect.Align = isWide ? Align.Center : null;
        SetWidth(Picture, isWide, PictureWidth);
        SetWidth(SwordTexts, isWide, SwordTextsWidth);
        SetWidth(Buttons, isWide, ButtonWidth);
        SetWidth(Header, hasAll, NameWidth);
        Back.Width(isWide ? ButtonWidth : BackWidth);
        Back.Transform.SiblingIndex = isWide ? 1 : 0;

        Weaknesses.Transform.SetParent((isWide && !hasAll ? Header : Panel).Transform, keepWorldPose: false);
        Header.Transform.SetParent((hasAll ? Panel : Whole).Transform, keepWorldPose: false);
        if (!isWide || hasAll)
            Weaknesses.Transform.SetAsFirst();
        Header.Transform.SetAsFirst();
        WeaknessHeading.Padding = hasAll ? default : headingPadding;
        foreach (var line in WeaknessHeading.Transform.Children.Where(part => part is RectTransform { Grow: > 0 }))
            line.Object.ActiveSelf = !hasAll;
        Scrim.Object.ActiveSelf = !hasAll;
    }

    private static void SetWidth(Component part, bool isFixed, float width)
    {
        if (isFixed)
            part.Width(width);
        else
            part.Rect.ForgetSize();
    }

    /// <summary>Only the last opponents have so many weaknesses and recommendations that the bar has to shrink.</summary>
    private void Scale(bool isWide)
    {
        var scale = isWide ? MathF.Min(1, (ScreenMetrics.WIDTH * Host.Current.Screen.Widening - 2 * Side) / Panel.Rect.Size.X) : 1;
        Panel.Transform.LocalScale = new Vector3(scale, scale, 1);
    }
}

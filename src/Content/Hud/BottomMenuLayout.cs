namespace MorvaneWorld.Content.Hud;

/// <summary>
/// Arranges the open menu. In a narrow window the pages are on a card above the round buttons. In a wide one, all buttons stand in one row,
/// on a bar along the lower edge.
/// </summary>
internal sealed class BottomMenuLayout : WindowLayout
{
    private const float Side = 50;
    private (Transform Parent, int Index)[] homes = [];
    private bool isBar;

    /// <summary>The menu of a narrow window.</summary>
    public required SceneObject Card { get; init; }

    /// <summary>The menu of a wide window.</summary>
    public required SceneObject Bar { get; init; }

    /// <summary>What moves from the card to the bar, with its parent there.</summary>
    public required IReadOnlyList<(Component Part, Component OnBar)> Parts { get; init; }

    /// <summary>All buttons of the bar.</summary>
    public required IReadOnlyList<Button> Buttons { get; init; }

    protected override void Arrange()
    {
        if (isBar != ScreenMetrics.IsWide)
            Move(ScreenMetrics.IsWide);
        if (!isBar)
            return;
        var room = (this.Rect.Width - 2 * Side) / Buttons.Count - MenuButtons.BarSpacing;
        foreach (var button in Buttons)
            button.Rect.Width = Math.Min(MenuButtons.BarWidth, room);
    }

    private void Move(bool toBar)
    {
        isBar = toBar;
        if (toBar)
            homes = [.. Parts.Select(part => (part.Part.Transform.Parent!, part.Part.Transform.SiblingIndex))];
        for (var i = 0; i < homes.Length; i++)
        {
            var part = Parts[i].Part.Transform;
            part.SetParent(toBar ? Parts[i].OnBar.Transform : homes[i].Parent, keepWorldPose: false);
            if (!toBar)
                part.SiblingIndex = homes[i].Index;
        }

        Card.ActiveSelf = !toBar;
        Bar.ActiveSelf = toBar;
    }
}

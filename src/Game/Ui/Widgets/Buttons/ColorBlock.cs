namespace MorvaneWorld.Ui;

/// <summary>The colours of a control by state, and the duration of a change.</summary>
public sealed record ColorBlock
{
    public Color Normal { get; init; } = Color.White;

    public Color Highlighted { get; init; } = new(0.96f, 0.96f, 0.96f);

    public Color Pressed { get; init; } = new(0.78f, 0.78f, 0.78f);

    public Color Disabled { get; init; } = new(0.78f, 0.78f, 0.78f, 0.5f);

    /// <summary>Black by default, for controls with a bright background while they are selected.</summary>
    public Color Selected { get; init; } = Color.Black;

    /// <summary>Multiplies the colour of icons.</summary>
    public float Multiplier { get; init; } = 1f;

    public float FadeDuration { get; init; } = 0.1f;

    public Color Of(ControlState state) => state switch
    {
        ControlState.Normal => Normal,
        ControlState.Highlighted => Highlighted,
        ControlState.Pressed => Pressed,
        ControlState.Disabled => Disabled,
        _ => Selected,
    };

    /// <summary>Fades icons and text to the colours of a state.</summary>
    internal static void Tint(
        ControlState state, bool instant, ColorBlock icons, IEnumerable<Graphic> targetIcons, ColorBlock texts, Graphic? targetText)
    {
        var seconds = instant ? 0f : icons.FadeDuration;
        var color = icons.Of(state) * icons.Multiplier;
        foreach (var icon in targetIcons)
            Fade(icon, color, seconds);
        if (targetText is not null)
            Fade(targetText, texts.Of(state), seconds);
    }

    private static void Fade(Graphic graphic, Color color, float seconds)
    {
        Host.Current.Tweens.Kill(graphic);
        if (seconds <= 0f)
            graphic.Color = color;
        else
            Tween.To(() => graphic.Color, value => graphic.Color = value, color, seconds, Color.Lerp).Unscaled().Of(graphic);
    }
}

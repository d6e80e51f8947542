namespace MorvaneWorld.Ui;

/// <summary>A colour for each state of a control, and how fast it changes.</summary>
public sealed record ColorBlock
{
    private static readonly Color Chosen = Color.Black;

    public Color Normal { get; init; } = Color.White;

    public Color Highlighted { get; init; } = new(0.96f, 0.96f, 0.96f);

    public Color Pressed { get; init; } = new(0.78f, 0.78f, 0.78f);

    public Color Disabled { get; init; } = new(0.78f, 0.78f, 0.78f, 0.5f);

    /// <summary>Makes icons brighter than their colour.</summary>
    public float Multiplier { get; init; } = 1f;

    public float FadeDuration { get; init; } = 0.1f;

    /// <summary>A chosen control stands on a bright ground, so what is on it is black.</summary>
    public Color Of(ControlState state) => state switch
    {
        ControlState.Normal => Normal,
        ControlState.Highlighted => Highlighted,
        ControlState.Pressed => Pressed,
        ControlState.Disabled => Disabled,
        _ => Chosen,
    };

    /// <summary>Icons and text go over to their colours of a state together.</summary>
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

namespace MorvaneWorld.Encounter;

/// <summary>Shows a fight's difficulty as a marker on a gradient, with the name of the nearest difficulty level.</summary>
public sealed class DifficultyBar : Component
{
    private const float TransitionDuration = 0.25f;

    private DangerScale scale = null!;
    private Tween? slide;
    private float target;

    public required Gradient Colors { get; init; }
    public required Graphic Marker { get; init; }
    public required Label MarkerText { get; init; }

    /// <summary>From 0 at the left end to 1 at the right.</summary>
    public float Position
    {
        get;
        private set
        {
            field = value;
            Marker.Rect.AnchorMin = Marker.Rect.AnchorMax = new Vector2(value, 0.5f);
            Marker.Color = Colors.Evaluate(value);
        }
    }

    /// <summary>The name is final from the start, because a player may read it before the marker has arrived.</summary>
    /// <param name="levelsAbove">How many levels the monster is above the player. Negative if it is below.</param>
    public void SetData(Difficulty difficulty, int levelsAbove)
    {
        target = scale.Rate(difficulty, levelsAbove);
        MarkerText.Text = scale.FindNearest(target)?.Name ?? "";
        MarkerText.Color = Colors.Evaluate(target);
    }

    /// <summary>Moves the marker to its place.</summary>
    public void Animate()
    {
        slide?.Kill();
        slide = Tween.To(() => Position, value => Position = value, target, TransitionDuration).Unscaled().Of(this);
    }

    /// <summary>Moves the marker back to the left end, without an animation.</summary>
    public void CleanUp()
    {
        slide?.Kill();
        Position = 0f;
    }

    private void Construct(Catalogues catalogues) => scale = new DangerScale(catalogues);
}

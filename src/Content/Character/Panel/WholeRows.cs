namespace MorvaneWorld.Content.Character;

/// <summary>Makes the rows of a list so high that whole ones fill it, and lets the wheel move it by one row.</summary>
internal sealed class WholeRows : WindowLayout
{
    private float? usualWheelStep;

    public required ScrollView View { get; init; }

    public required float MinHeight { get; init; }

    /// <summary>Of a list that is not fitted.</summary>
    public required float UsualHeight { get; init; }

    public required float Spacing { get; init; }

    public required Func<bool> IsFitted { get; init; }

    public required Action<float> SetHeight { get; init; }

    protected override void Arrange()
    {
        usualWheelStep ??= View.WheelStep;
        if (!IsFitted())
        {
            View.WheelStep = usualWheelStep.Value;
            SetHeight(UsualHeight);
            return;
        }

        var room = View.Viewport.Size.Y + Spacing;
        var pitch = MathF.Floor(room / Math.Max(1, (int)(room / (MinHeight + Spacing))));
        View.WheelStep = pitch;
        SetHeight(pitch - Spacing);
    }
}

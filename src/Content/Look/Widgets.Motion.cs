namespace MorvaneWorld.Content.Look;

public static partial class Widgets
{
    /// <summary>Lets a picture bounce horizontally, such as an arrow. It has its own canvas, so that nothing is repainted.</summary>
    public static UiCanvas Bouncing(Image picture, float size)
    {
        var canvas = Elements.Canvas("Bouncing", null, picture).Size(size, size).Pin(Anchor.Center);
        return canvas.With(new BouncingObject { Target = canvas.Rect, BouncedPosition = 22, ApproachSpeed = 0.6f, StartsWhenEnabled = true });
    }

    /// <summary>Lets an element grow and shrink slightly while it is visible, such as a reward to collect.</summary>
    public static T Pulsing<T>(this T element)
        where T : Component =>
        element.With(new PulsingObject { GrowthBound = 1.05f, ShrinkBound = 0.97f, ApproachSpeed = 0.002f, StartsWhenEnabled = true });
}

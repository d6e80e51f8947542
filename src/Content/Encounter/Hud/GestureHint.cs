using static MorvaneWorld.Content.Encounter.HudLayers;

namespace MorvaneWorld.Content.Encounter;

/// <summary>An animated mouse that demonstrates gestures. Its left button and the tip of its pointer glow while the button is down.</summary>
internal sealed class GestureHint
{
    private const float Lifting = 0.14f;

    /// <summary>Its size in a wide window, and its place there, relative to the middle.</summary>
    private const float SmallSize = 0.6f, BesideX = -912, BesideY = 330;

    private readonly CanvasGroup root;
    private readonly UiCanvas glow = Layer("Glow", HudLayer.Hints, Halo(Palette.EmberLit).Stretch()).At(Anchor.Center, 0, 0, 220, 220);
    private readonly UiCanvas pressed = Layer("Pressed", HudLayer.Hints, Image(HudArt.PressedButton).Stretch()).Stretch();
    private readonly UiCanvas mouse;

    public GestureHint()
    {
        mouse = Layer("Mouse", HudLayer.Hints, Image(HudArt.Pointer).Stretch(), pressed).At(Anchor.Center, 92, -99, 230, 230);
        root = Element<CanvasGroup>("Gesture", glow, mouse).Pin(Anchor.Center).Fade(0);
        Stage = Element<CanvasGroup>("Stage", root);
        Arrange();
    }

    /// <summary>The area in which the mouse moves.</summary>
    public CanvasGroup Stage { get; }

    /// <summary>Whether it is small and beside the monster.</summary>
    public bool IsBeside
    {
        get;
        set
        {
            field = value;
            Arrange();
        }
    }

    /// <summary>To be set at the start of a clip that teaches to strike the monster. It is then shown there in every window.</summary>
    public bool IsOnMonster
    {
        get;
        set
        {
            field = value;
            Arrange();
        }
    }

    public Clip Hidden(string name) => new Clip(name, 0.01f).Fades(root, (0, 0));

    /// <summary>Plays strokes one after another. A stroke with one point is a press.</summary>
    /// <param name="strokes">Each with start and duration in seconds, and its points in UI units from the centre of the screen.</param>
    public Clip Showing(string name, float length, bool loops, params (float Start, float Seconds, Vector2[] Points)[] strokes)
    {
        var path = strokes.SelectMany(stroke => Timed(stroke.Start, stroke.Seconds, stroke.Points)).ToArray();
        var x = Curve.Linear([.. path.Select(key => (key.Time, key.Point.X))]);
        var y = Curve.Linear([.. path.Select(key => (key.Time, key.Point.Y))]);
        var presses = Curve.Linear([.. strokes.SelectMany(stroke => ((float, float)[])
            [
                (stroke.Start - Lifting / 2, 0), (stroke.Start, 1),
                (stroke.Start + stroke.Seconds, 1), (stroke.Start + stroke.Seconds + Lifting / 2, 0),
            ])]);
        return new Clip(name, length, loops)
            .Fades(root, (0, 0), (0.2f, 1), (length - 0.25f, 1), (length, 0))
            .Along(() => root.Rect.Shift, shift => root.Rect.Shift = shift, time => new Vector2(x.Evaluate(time), y.Evaluate(time)),
                Vector2.Lerp)
            .Call(0, () => IsOnMonster = false)
            .Along(() => glow.Group().Alpha, Press, presses);
    }

    private static IEnumerable<(float Time, Vector2 Point)> Timed(float start, float seconds, Vector2[] points) => points.Length == 1
        ? [(start, points[0]), (start + seconds, points[0])]
        : points.Select((point, index) => (start + seconds * index / (points.Length - 1), point));

    private void Arrange()
    {
        Stage.Rect.AnchoredPosition = IsBeside && !IsOnMonster ? new(BesideX, BesideY) : new(0, 100);
        Stage.Transform.LocalScale = IsBeside ? new(SmallSize, SmallSize, 1) : Vector3.One;
    }

    private void Press(float part)
    {
        glow.Group().Alpha = pressed.Group().Alpha = part;
        mouse.Transform.LocalScale = new(1.15f - 0.15f * part, 1.15f - 0.15f * part, 1);
    }
}

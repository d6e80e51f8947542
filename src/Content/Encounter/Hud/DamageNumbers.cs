/*
 * Builds the flying damage numbers and the captions below them. Field creates their canvas and
 * hands it Indicator as a factory. An indicator's animator has two independent layers, one for the
 * flight and one for colour and size, so any style can be combined with any direction. Settings
 * gives hit types and vulnerabilities a caption and a style. Styles are joined by name only, so a
 * style used in Settings needs an entry of the same name in Styles.
 */
using MorvaneWorld.Combat;
using MorvaneWorld.Encounter;
using static MorvaneWorld.Content.Encounter.HudLayers;

namespace MorvaneWorld.Content.Encounter;

/// <summary>Style, animation and captions of damage numbers.</summary>
internal static class DamageNumbers
{
    private const float Flight = 0.9f;

    /// <summary>
    /// The name becomes that of an animator state, and the size is the scale at which the number
    /// comes to rest.
    /// </summary>
    private static readonly (string Name, Color Color, float Size)[] Styles =
    [
        (DamageIndicator.NormalStyle, Color.White, 0.66f),
        ("Weak", Palette.Ash.Lighter(0.2f), 0.52f),
        ("Strong", Palette.Gold.Lighter(0.3f), 0.82f),
        ("Critical", Palette.EmberLit.Lighter(0.1f), 1),
        ("Fire", Palette.EmberLit.Lighter(0.5f), 0.74f),
        ("Cold", Palette.Frost.Lighter(0.3f), 0.74f),
        ("Strange", Palette.Violet.Lighter(0.3f), 0.74f),
        (DamageIndicator.WordStyle, Palette.Gold.Lighter(0.2f), 1.3f),
    ];

    /// <summary>
    /// The whole way of a flight, of which the clips cover a growing part, from 0.1 to 1.
    /// </summary>
    private static readonly (SwipeDirection Direction, Vector2 Way)[] Flights =
    [
        (SwipeDirection.Up, new(110, 330)), (SwipeDirection.Down, new(-110, -190)),
        (SwipeDirection.Left, new(-270, 150)), (SwipeDirection.Right, new(270, 150)),
    ];

    public static EncounterUISettings Settings { get; } = new()
    {
        Appends = new Dictionary<HitType, DamageIndicatorAppend>
        {
            [HitType.TooFast] = Caption("TOO_FAST", "Weak"),
            [HitType.Fast] = Caption("FAST", DamageIndicator.NormalStyle),
            [HitType.Strong] = Caption("STRONG", "Strong"),
            [HitType.First] = Caption("STRONG", "Strong"),
            [HitType.ProperFinisher] = Caption("CRITICAL", "Critical"),
            [HitType.Deflect] = Caption("DEFLECT", "Cold"),
        },
        DamageAppends = new Dictionary<Vulnerability.Type, DamageIndicatorAppend>
        {
            [Vulnerability.Type.Fire] = Caption("FIRE", "Fire"),
            [Vulnerability.Type.Silver] = Caption("SILVER", DamageIndicator.NormalStyle),
            [Vulnerability.Type.Steel] = Caption("STEEL", DamageIndicator.NormalStyle),
            [Vulnerability.Type.Kinetic] = Caption("KINETIC", "Cold"),
            [Vulnerability.Type.Nullsteel] = Caption("NULLSTEEL", "Strange"),
        },
    };

    public static DamageCanvas Field()
    {
        var canvas = Canvas("Damage", null);
        return canvas.Object.Add(new DamageCanvas { Canvas = canvas, Indicator = Indicator });
    }

    private static DamageIndicatorAppend Caption(string term, string style) => new("UI/FIGHT_HUD/" + term, style);

    /// <summary>
    /// The clips move, fade and scale only the inner layer, so the root keeps its own place.
    /// </summary>
    private static SceneObject Indicator()
    {
        var inked = Lettering.Number.Inked();
        var number = Label("", inked with { Size = 200, OutlineWidth = 0.1f }).Centered().OneLine().ShrinkTo(70);
        var caption = Label("", inked with { Size = 72, OutlineWidth = 0.11f, Capitals = true, LetterSpacing = 4 }).Centered().OneLine()
            .ShrinkTo(40);
        var layer = Layer("Number", HudLayer.Numbers, Column(-22, number, caption).Place(Align.Center).Stretch())
            .At(Anchor.Center, 0, 0, 620, 340);
        var root = Element<CanvasGroup>("Damage indicator", layer).Pin(Anchor.Center);

        var plan = new AnimatorPlan();
        var flights = plan.Layer("Flight");
        var styles = plan.Layer("Style");
        foreach (var (direction, way) in Flights)
        {
            // Most of the way is covered early: to the right, the shift is (27, 15) at first,
            // (175.5, 97.5) after 0.18 seconds and (270, 150) at the end. The indicator returns to
            // the pool just when it has faded out.
            flights.State(direction.ToString(), new Clip(direction.ToString(), Flight)
                .Shifts(layer, way, (0, 0.1f), (0.18f, 0.65f), (Flight, 1))
                .Fades(layer.Group(), (0, 1), (0.6f, 1), (Flight, 0))
                .Call(Flight, nameof(DamageIndicator.ReturnToPool)));
        }

        // A word stays in place. The zero shift also clears what an earlier flight of a reused
        // indicator may have left.
        flights.State(DamageIndicator.WordStyle, new Clip(DamageIndicator.WordStyle, Flight)
            .Shifts(layer, Vector2.Zero, (0, 0))
            .Fades(layer.Group(), (0, 1), (0.6f, 1), (Flight, 0))
            .Call(Flight, nameof(DamageIndicator.ReturnToPool)));
        foreach (var (name, color, size) in Styles)
        {
            // The number swells past its size before it settles: Critical goes from 0.6 to 1.25
            // and then to 1. The colour does not depend on the time and is shared by number and
            // caption.
            styles.State(name, new Clip(name, 0.2f)
                .Scales(layer, (0, size * 0.6f), (0.07f, size * 1.25f), (0.2f, size))
                .Along(() => number.Color, tint => number.Color = caption.Color = tint, _ => color, Color.Lerp));
        }

        var animator = new Animator(plan) { IsUnscaled = true };
        return root.With(animator).With(new DamageIndicator { Animator = animator, Text = number, AdditionalText = caption }).Object;
    }
}

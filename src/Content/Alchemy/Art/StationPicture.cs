/*
 * Draws a brewing station from layered images whose brightness, fire, liquid, steam and prize
 * follow one set of numbers, a Look. Play chooses the Look to aim for; OnUpdate moves the current
 * one towards it each frame and then places the images through the Show methods. Transitional
 * states name a follower, to which OnUpdate switches by itself after a set time. SetVessel changes
 * the sprites and the points where bubbles and steam start. Create is the way to get an instance,
 * since the constructor is private.
 */
using MorvaneWorld.Alchemy;

namespace MorvaneWorld.Content.Alchemy;

/// <summary>
/// The animated picture of a brewing station: vessel, fire, bubbles, steam and the finished item. Changes of state are interpolated.
/// </summary>
internal sealed class StationPicture : Component, IStationPicture
{
    private const float VesselSize = 370f;
    private const float Floor = 40f;
    /// <summary>
    /// How long a transitional Look stays the goal before its Then state takes over.
    /// </summary>
    private const float TransitionSeconds = 0.7f;

    /// <summary>
    /// Values left out are 0, except Light, which is 1. Play looks states up directly, so a state
    /// without an entry here would throw. FinishedCrafting overshoots with Rise 1.15, and the item
    /// then settles at 1 in IdleClaim.
    /// </summary>
    private static readonly Dictionary<StationState, Look> Looks = new()
    {
        [StationState.Idle] = new(Fire: 0.3f),
        [StationState.Craft] = new(Fire: 1.7f, Brew: 1, Steam: 1.6f, Then: StationState.IdleCrafting),
        [StationState.IdleCrafting] = new(Fire: 1, Brew: 1, Steam: 1),
        [StationState.FinishedCrafting] = new(Fire: 1.4f, Brew: 1, Steam: 2, Rise: 1.15f, Then: StationState.IdleClaim),
        [StationState.IdleClaim] = new(Fire: 0.45f, Brew: 1, Steam: 0.3f, Rise: 1),
        [StationState.Claim] = new(Fire: 0.3f, Steam: 1.2f, Then: StationState.Idle),
        [StationState.Broken] = new(Light: 0.75f, Cracks: 1),
        [StationState.Add] = new(Light: 0.5f, Sign: "plus"),
        [StationState.Locked] = new(Light: 0.14f, Sign: "lock"),
        [StationState.UnlockedButNotReady] = new(Light: 0.28f, Sign: "unlock"),
    };

    private readonly Image hearth = Image(WorkshopArt.Hearth).Stretch();
    private readonly Image fireLight = Spot(Widgets.HaloSprite, 560);
    private readonly Image logs = Spot(WorkshopArt.Logs, VesselSize);
    private readonly Image body = Spot(null, VesselSize);
    private readonly Image brew = Image(null).Stretch();
    private readonly Image cracks = Image(Vessels.Cracks).Stretch();
    private readonly Image rays = RewardRays(440).Pin(Anchor.Center);
    private readonly Image sign = Image(null, 130).Pin(Anchor.Center, 0, -40);
    private readonly Image[] flames = Spots(5, WorkshopArt.Flame, 84);
    private readonly Image[] bubbles = Spots(6, WorkshopArt.Bubble, 28);
    private readonly Image[] steam = Spots(6, Widgets.HaloSprite, 150);
    private readonly CanvasGroup prize;
    /// <summary>
    /// The empty slug gives the cauldron, so positions can be computed before SetVessel is called.
    /// </summary>
    private Vessel vessel = Vessels.Of("");
    /// <summary>
    /// Null until the first Play and after disabling. OnUpdate then does nothing, and the next Play
    /// jumps to its Look.
    /// </summary>
    private Look? target;
    /// <summary>
    /// For a struct, new() without arguments gives zeros and not the parameters' defaults, so even
    /// Light is 0. This is not drawn, because the first Play finds no target and replaces it.
    /// </summary>
    private Look now = new();
    private float time;
    private float startedAt;

    private StationPicture() => prize = Element<CanvasGroup>("Prize", rays, Product).Size(190, 190).Pin(Anchor.Bottom);

    /// <summary>The finished item, which rises out of the vessel.</summary>
    public Image Product { get; } = Image(null, 190).Pin(Anchor.Center);

    public static CanvasGroup Create(out StationPicture picture)
    {
        var p = picture = new StationPicture();
        var root = Element<CanvasGroup>("Picture", p.hearth, p.fireLight, p.logs, p.body.Holds(p.brew, p.cracks))
            .Holds(p.flames).Holds(p.steam).Holds(p.bubbles).Holds(p.prize, p.sign);
        root.BlocksPointer = false;
        // With the pivot at the bottom, scaling a flame's height makes it grow upwards from the
        // logs.
        foreach (var flame in p.flames)
            flame.Rect.Pivot = Anchor.Bottom;
        return root.Size(WorkshopArt.HearthSize.X, WorkshopArt.HearthSize.Y).With(p);
    }

    public void SetVessel(string slug)
    {
        vessel = Vessels.Of(slug);
        body.Sprite = vessel.Body;
        brew.Sprite = vessel.Brew;
    }

    public void Play(StationState state)
    {
        // A refresh must not interrupt a transition to the same state.
        if (target?.Then == state)
            return;
        // With nothing shown before, there is nothing to interpolate from, so the Look applies at
        // once.
        if (target is null)
            now = Looks[state];
        target = Looks[state];
        startedAt = time;
        // The sign is set only here and not when a transition ends, so a transitional state and
        // its follower must have the same sign. Those in Looks have none.
        sign.SetAndEnable(Looks[state].Sign is { } name ? IconBook.Get(name) : null);
    }

    /// <summary>
    /// After being hidden, the picture starts directly in its next state and does not animate from
    /// an outdated one.
    /// </summary>
    protected override void OnDisabled() => target = null;

    protected override void OnUpdate()
    {
        if (target is not { } goal)
            return;
        var seconds = Host.Current.Clock.UnscaledFrameTime;
        time += seconds;
        if (goal.Then is { } next && time - startedAt > TransitionSeconds)
            target = Looks[next];
        // The exponential makes the speed independent of the frame rate: one step of 1/30 s covers
        // 18% of the way, as do two steps of 1/60 s with 9.5% each.
        now = now.Towards(goal, 1f - MathF.Exp(-6f * seconds));
        ShowVessel();
        ShowFire();
        ShowVapour();
        ShowPrize();
    }

    /// <summary>
    /// The pivot is moved to the centre, so positions given to Place mean the image's centre,
    /// measured from the bottom of the station.
    /// </summary>
    private static Image Spot(Sprite? sprite, float size)
    {
        var image = Image(sprite, size).Pin(Anchor.Bottom);
        image.Rect.Pivot = Anchor.Center;
        return image;
    }

    private static Image[] Spots(int count, Sprite sprite, float size) => [.. Enumerable.Range(0, count).Select(_ => Spot(sprite, size))];

    /// <summary>Converts a point of the vessel's picture to the position in the station.</summary>
    private static Vector2 At(Vector2 point) =>
        new Vector2(point.X - 50, IconPen.Field - point.Y) * (VesselSize / IconPen.Field) + new Vector2(0, Floor);

    /// <summary>Invisible images are not moved, so an idle station causes no redraw.</summary>
    private static void Place(Image image, Vector2 at, Vector2 scale, Color color, float alpha)
    {
        // Alpha may come in above 1 and is capped below. Position, scale and colour of a disabled
        // image stay as they were.
        image.Enabled = alpha > 0.01f;
        if (image.Enabled)
        {
            image.Rect.AnchoredPosition = at;
            image.Transform.LocalScale = new Vector3(scale, 1);
            image.Color = color.WithAlpha(Math.Min(alpha, 1f));
        }
    }

    private void ShowVessel()
    {
        // The vessel shakes only above a Fire of 1.05: by up to 4.2 units at 1.7 while crafting
        // starts, and not at all at 1.
        var rattle = now.Fire > 1.05f ? MathF.Sin(time * 50) * (now.Fire - 1) * 6 : 0;
        Place(body, At(new(50, 50)) + new Vector2(rattle, 0), Vector2.One, Grey(now.Light), 1);
        Place(logs, At(new(vessel.Surface.X, 50)), Vector2.One, Grey(now.Light), 1);
        // The hearth darkens half as much as the vessel: a Light of 0.14 gives it 0.57.
        hearth.Color = Grey(0.5f + now.Light / 2);
        brew.Alpha = now.Brew;
        cracks.Alpha = now.Cracks;

        static Color Grey(float light) => Color.Lerp(Color.Black, Color.White, light);
    }

    private void ShowFire()
    {
        // Follows the vessel's horizontal centre: for x = 44 in a field of 100, the fire moves
        // 22.2 units to the left.
        var root = At(new(vessel.Surface.X, 96));
        Place(fireLight, root + new Vector2(0, 110), Vector2.One, Palette.Ember,
            now.Fire * (0.62f + 0.06f * MathF.Sin(time * 9) * MathF.Sin(time * 3.7f)));
        for (var i = 0; i < flames.Length; i++)
        {
            // Runs from -2 to 2 for five flames, so at a Fire of 1 the middle one has a height of
            // 1.25 and the outer ones 0.81, before flickering.
            var side = i - (flames.Length - 1) / 2f;
            var flicker = 1 + 0.16f * MathF.Sin(time * (9 + i * 1.7f) + i * 2) + 0.08f * MathF.Sin(time * 23 + i);
            var height = now.Fire * (1.25f - Math.Abs(side) * 0.22f) * flicker;
            var width = Math.Min(now.Fire + 0.1f, 0.85f);
            // Flames are opaque from a Fire of 0.2 and fade out below that.
            Place(flames[i], root + new Vector2(side * 34 * width, 0), new Vector2(width, height), Color.White, now.Fire * 5);
        }
    }

    private void ShowVapour()
    {
        for (var i = 0; i < bubbles.Length; i++)
        {
            // Age is the fraction of a bubble's rise and wraps from 1 to 0. Speed and offset
            // depend on the index, so the bubbles do not rise in step.
            var age = (time * (0.7f + i % 3 * 0.15f) + i * 0.37f) % 1;
            // Vessels centred at 50 have a wide opening and spread their bubbles up to 65 units to
            // each side, the others 22.5.
            var spread = vessel.Surface.X == 50 ? 26 : 9;
            var at = At(vessel.Surface) + new Vector2((i - 2.5f) * spread + MathF.Sin(age * 7 + i) * 4, age * 56);
            // Stays constant for five sixths of the rise and then fades to 0, which hides the jump
            // back to the start.
            var alpha = now.Brew * now.Steam * Math.Min(1, (1 - age) * 6);
            Place(bubbles[i], at, new Vector2(0.4f + age * 0.7f), vessel.Color.Lighter(0.45f), alpha);
        }

        for (var i = 0; i < steam.Length; i++)
        {
            var age = (time * 0.32f + (float)i / steam.Length) % 1;
            // The lower the vent lies in the picture, the longer the way: 162 units from the
            // cauldron (y = 34), 96 from the alembic (y = 12).
            var at = At(vessel.Vent) + new Vector2(MathF.Sin(age * 4 + i * 2.4f) * 56 * age, age * (vessel.Vent.Y * 3 + 60));
            Place(steam[i], at, new Vector2(0.5f + age), vessel.Color.Lighter(0.7f), now.Steam * MathF.Sin(age * MathF.PI) * 0.5f);
        }
    }

    /// <summary>
    /// Scale, opacity and height all follow Rise. At 1 the item floats around a height of 300, by 9
    /// units up and down.
    /// </summary>
    private void ShowPrize()
    {
        prize.Object.ActiveSelf = now.Rise > 0.02f;
        if (!prize.Object.ActiveSelf)
            return;
        prize.Alpha = Math.Min(1, now.Rise);
        prize.Transform.LocalScale = new Vector3(now.Rise, now.Rise, 1);
        prize.Rect.AnchoredPosition = new Vector2(0, 170 + now.Rise * (130 + MathF.Sin(time * 2) * 9));
    }

    /// <param name="Light">Brightness of the vessel.</param>
    /// <param name="Rise">How far the finished item has risen out of the vessel.</param>
    /// <param name="Sign">An icon in front of the vessel.</param>
    /// <param name="Then">The state that a transition ends in.</param>
    private readonly record struct Look(
        float Fire = 0, float Brew = 0, float Steam = 0, float Rise = 0, float Cracks = 0, float Light = 1, string? Sign = null,
        StationState? Then = null)
    {
        /// <summary>
        /// The result carries numbers only: Sign and Then stay null, as they are read from the goal
        /// or from Looks.
        /// </summary>
        public Look Towards(Look goal, float part)
        {
            return new(Step(Fire, goal.Fire), Step(Brew, goal.Brew), Step(Steam, goal.Steam), Step(Rise, goal.Rise),
                Step(Cracks, goal.Cracks), Step(Light, goal.Light));

            // An exponential approach never quite arrives, so the last 0.005 is skipped and the
            // value ends exactly on its goal.
            float Step(float from, float to) => Math.Abs(to - from) < 0.005f ? to : float.Lerp(from, to, part);
        }
    }
}

/*
 * Checks that drawn signs are recognised and what they do in a fight: damage, shield, cooldown,
 * slow motion and time limit. The recognition tests hand distorted points from Sketch straight to
 * the shared Recognizer. The fight tests build a Sparring, open the drawing with BeginDrawing and
 * send sketches through the pointer, so Draw only makes sense after BeginDrawing. Seeded random
 * numbers make the sketches repeatable.
 */
using MorvaneWorld.Combat;
using MorvaneWorld.Content.Combat;
using MorvaneWorld.Encounter;

namespace MorvaneWorld.Tests.Content.Combat;

public sealed class SignTests
{
    private static readonly Recognizer Recognizer = new([.. SignAssets.All.SelectMany(sign => sign.GestureList)]);

    [Theory]
    [InlineData("vorth")]
    [InlineData("pyrra")]
    [InlineData("tessel")]
    public void Shaky_drawings_are_recognised_in_nine_of_ten_cases(string slug)
    {
        var random = new Random(1);
        // One Random runs through all 60 sketches, so they differ from each other; 54 of 60 is the
        // nine tenths of the test's name.
        Assert.InRange(Enumerable.Range(0, 60).Count(_ => Recognize(Sketch(slug, random)) == slug), 54, 60);
    }

    [Fact]
    public void Scribbles_and_straight_lines_are_not_recognised()
    {
        var random = new Random(2);
        // The query is lazy and takes its random numbers while Count runs, so enumerating it a
        // second time would give other scribbles.
        var scribbles = Enumerable.Range(0, 60).Select(_ => Enumerable.Range(0, 9).Select(_ => new Vector2(random.Next(600), random.Next(600))));
        Assert.InRange(scribbles.Count(scribble => Recognize([.. scribble]) is not null), 0, 5);
        Assert.Null(Recognize([new(0, 0), new(600, 600)]));
    }

    [Theory]
    [InlineData("vorth", Vulnerability.Type.Kinetic, 60)]
    [InlineData("pyrra", Vulnerability.Type.Fire, 10)]
    public void Sign_is_cast_after_a_failed_attempt(string slug, Vulnerability.Type type, int framesASecond)
    {
        using var fight = new Sparring(framesASecond: framesASecond);
        var failures = new List<SignsDrawingFailed>();
        fight.Signals.Subscribe<SignsDrawingFailed>(failures.Add);
        BeginDrawing(fight);
        // Seed 3 gives the same shape here and in Draw. Only the size differs: at 0.3 the attempt
        // fails, at full size the sign is cast.
        fight.Drag([.. Sketch(slug, new(3)).Select(point => fight.Middle + point * 0.3f)]);
        Draw(fight, slug);

        Assert.Equal([new(TimedOut: false)], failures);
        Assert.Equal(type, Assert.Single(fight.Dealt).Damage.Type);
        Assert.Equal((1, false), (fight.Host.Clock.TimeScale, fight.Player.SignsModule.CooldownController.CanBeCasted()));
    }

    [Fact]
    public void Shield_absorbs_most_of_one_hit()
    {
        using var fight = new Sparring();
        BeginDrawing(fight);
        Draw(fight, "tessel");
        Assert.InRange(fight.Suffer(), 0, 25);
        // The full 100 on the second hit shows that the first one used up the shield.
        Assert.Equal(100, fight.Suffer());
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Finisher_closes_the_signs_without_a_cooldown(bool inTutorial)
    {
        using var fight = new Sparring(adjust: player => inTutorial ? player with { Patches = [.. player.Patches, new TutorialSignsPatch()] } : player);
        var hud = (EncounterUI)fight.Arena.Services.Resolve<IEncounterUI>();
        fight.Wait(10);
        fight.Player.GetModule<AdrenalineModule>()!.GainAdrenaline(multiplier: 1000);
        fight.Swipe(SwipeDirection.Left);
        // The signs open while the swing is under way, so the finisher that follows has to close
        // them itself.
        fight.Signals.Fire<SignsButtonPressedSignal>();
        fight.Frame();
        Assert.True(hud.SignsController.AvailableCanvas.Enabled);

        fight.Until(() => hud.Finisher.IsAiming);
        Assert.False(hud.SignsController.AvailableCanvas.Enabled || hud.PlayerHealthBar.Canvas!.Enabled);
        fight.Wait(4);
        Assert.Equal(("idle", "Idle", 1), (fight.Player.Brain!.CurrentState!.ToString(), fight.SwordState, fight.Host.Clock.TimeScale));
        Assert.True(fight.Player.SignsModule.CooldownController.CanBeCasted());
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Sword_is_available_after_the_time_limit(bool inTutorial)
    {
        using var fight = new Sparring(adjust: player => inTutorial ? player with { Patches = [new TutorialSignsPatch()] } : player);
        BeginDrawing(fight);
        Assert.Equal(inTutorial ? 0.001f : 0.1f, fight.Host.Clock.TimeScale, 0.0001f);
        if (inTutorial)
        {
            // The lesson waits for the first stroke, however long the player reads.
            fight.Wait(30);
            Assert.True(fight.Player.SignsModule.IsEnabled);
            fight.Drag([fight.Middle, fight.Middle + new Vector2(200, 200)]);
        }

        // Wait counts frames and ignores TimeScale, so slow motion does not lengthen it. In the
        // lesson the limit runs from the stroke above, not from the 30 seconds before it.
        fight.Wait(inTutorial ? 13 : 4);
        Assert.False(fight.Player.SignsModule.IsEnabled);
        fight.Swipe(SwipeDirection.Up);
        fight.Wait(0.5);
        Assert.Equal(HitType.First, Assert.Single(fight.Dealt).HitType);
    }

    [Fact]
    public void Dying_while_drawing_ends_the_drawing_and_its_slow_motion()
    {
        using var fight = new Sparring();
        BeginDrawing(fight);
        // With 1 health left, the hit of 100 is deadly.
        fight.Player.HealthModule.CurrentHP = 1;
        fight.Suffer();
        fight.Wait(0.1);
        Assert.Equal((false, 1), (fight.Player.SignsModule.IsEnabled, fight.Host.Clock.TimeScale));
    }

    private static void BeginDrawing(Sparring fight)
    {
        fight.Signals.Fire<SignsButtonPressedSignal>();
        fight.Wait(0.7);
    }

    private static void Draw(Sparring fight, string slug)
    {
        fight.Drag([.. Sketch(slug, new(3)).Select(point => fight.Middle + point)]);
        fight.Wait(0.8);
    }

    /// <summary>
    /// Returns null below the required score, even if the result holds a gesture. The first sign's
    /// threshold serves for all signs.
    /// </summary>
    private static string? Recognize(Vector2[] points) =>
        Recognizer.Recognize(GestureData.FromPoints(points)!) is var result && result.Score.ScoreValue >= SignAssets.All[0].RequiredScore
            ? result.Gesture?.Id
            : null;

    /// <summary>Returns a distorted drawing of the sign: any start corner and direction, stretched, rotated and inexact.</summary>
    private static Vector2[] Sketch(string slug, Random random)
    {
        var line = SignAssets.All.Single(sign => sign.Slug == slug).GestureList[0].Gesture.Lines[0];
        var start = random.Next(line.Points.Count);
        // A closed line must end where it starts, hence start + 1: corners A, B, C with start 1
        // become B, C, A, B. An open line keeps its own start.
        var corners = line.ClosedLine ? line.Points.Skip(start).Concat(line.Points.Take(start + 1)) : line.Points;
        // Each axis is scaled on its own to between 510 and 690 pixels, then the shape is turned
        // by up to 0.17 radians, about 10 degrees, either way.
        var hand = Matrix3x2.CreateScale(600 + Within(90), 600 + Within(90)) * Matrix3x2.CreateRotation(Within(0.17f));
        var slip = line.Points.Count > 4 ? 15 : 55;
        // Subtracting 0.5 puts the middle of the unit square at the origin, so rotation turns the
        // sign about its centre and callers can add the screen position.
        return [.. (random.Next(2) == 0 ? corners : corners.Reverse())
            .Select(point => Vector2.Transform(point - new Vector2(0.5f), hand) + new Vector2(Within(slip), Within(slip)))];

        float Within(float most) => (random.NextSingle() * 2 - 1) * most;
    }
}

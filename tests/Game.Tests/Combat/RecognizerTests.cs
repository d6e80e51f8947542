/*
 * Checks how the gesture recognizer scores drawn strokes against a pattern, where 1 is a perfect
 * match. The tests reuse three fixed strokes and mostly go through ScoreOf, which offers a single
 * pattern so that the score can only belong to that one.
 */
using MorvaneWorld.Combat;

namespace MorvaneWorld.Tests.Game.Combat;

public sealed class RecognizerTests
{
    private static readonly GestureLine Hook = new([new(0, 1), new(0, 0), new(0.5f, 0)]);
    private static readonly GestureLine Bar = new([new(0.3f, 0.8f), new(1, 0.8f)]);
    /// <summary>
    /// The same points as Hook in reverse order: an equal shape, drawn from the other end.
    /// </summary>
    private static readonly GestureLine Backwards = new([.. Hook.Points.Reverse()]);

    [Fact]
    public void Recognition_ignores_position_and_size()
    {
        // Enlarges the hook 340 times and moves it, which must not cost any score.
        var elsewhere = new GestureLine([.. Hook.Points.Select(point => point * 340 + new Vector2(70, -900))]);
        Assert.Equal(1, ScoreOf(new("hook", new(Hook)), elsewhere), 0.001f);
    }

    [Fact]
    public void Direction_and_order_matter_only_if_the_pattern_requires_them()
    {
        Assert.Equal(1, ScoreOf(new("hook", new(Hook)), Backwards), 0.001f);
        Assert.InRange(ScoreOf(new("hook", new(Hook), UseLinesDirections: true), Backwards), 0, 0.6f);
        Assert.Equal(1, ScoreOf(new("both", new(Hook, Bar)), Bar, Hook), 0.001f);
        // The same two strokes in swapped order score 1 without UseLinesOrder, so the loss here
        // comes from the order alone.
        Assert.InRange(ScoreOf(new("both", new(Hook, Bar), UseLinesOrder: true), Bar, Hook), 0, 0.6f);
    }

    [Fact]
    public void Patterns_with_another_number_of_strokes_are_ignored()
    {
        var result = new Recognizer([new("both", new(Hook, Bar))]).Recognize(new(Hook));
        // One stroke against a pattern of two leaves no candidate, so there is no gesture and the
        // score is 0.
        Assert.Equal((null, 0), (result.Gesture, result.Score.ScoreValue));
    }

    /// <summary>
    /// Both points are equal, so scaling by size could divide by zero. A NaN score would fail the
    /// range check too.
    /// </summary>
    [Fact]
    public void Stroke_without_length_is_scored() =>
        Assert.InRange(ScoreOf(new("hook", new(Hook)), new GestureLine([Vector2.One, Vector2.One])), 0, 0.7f);

    private static float ScoreOf(GesturePattern pattern, params GestureLine[] drawn) =>
        new Recognizer([pattern]).Recognize(new(drawn)).Score.ScoreValue;
}

/*
 * Checks when tweens and sequences call back, by stepping a test game through frames of known
 * length. The steps and callbacks write names into one list, so a single comparison shows both
 * their order and what was not called. xUnit makes a new instance for each test case, so each
 * starts with its own game and an empty list.
 */
using MorvaneWorld.Engine.Animation;

namespace MorvaneWorld.Tests.Engine;

public sealed class TweenTests : IDisposable
{
    private readonly TestGame game = new();
    private readonly List<string> told = [];

    public void Dispose() => game.Dispose();

    private Tween Step(string name, float seconds) => Tween.Call(seconds, () => told.Add(name));

    private TweenSequence Sequence() => new TweenSequence()
        .Then(() => Step("one", 0.1f), () => Step("two", 0.2f))
        .Wait(0.1f)
        .Then(() => Step("three", 0.1f))
        .OnComplete(() => told.Add("done"))
        .OnEnd(() => told.Add("end"));

    [Fact]
    public void Sequence_runs_tweens_in_parallel_and_in_succession()
    {
        // The parallel steps end at 0.1 s and 0.2 s, the wait at 0.3 s and the last step at 0.4 s.
        // Nine frames of 0.03 s reach 0.27 s, which is within the wait.
        var sequence = Sequence();
        game.Frame();
        game.Frames(9, 0.03);
        Assert.Equal(["one", "two"], told);
        Assert.False(sequence.IsDone);
        game.Frames(9, 0.03);
        Assert.Equal(["one", "two", "three", "done", "end"], told);
    }

    [Fact]
    public void Killed_sequence_never_completes_but_finished_one_does()
    {
        Sequence();
        // 0.15 s lies between the ends of the parallel steps, so the kill comes after "one" and
        // before "two".
        game.Frames(5, 0.03);
        game.Host.Tweens.KillAll();
        game.Frames(20, 0.03);
        Assert.Equal(["one", "end"], told);
        Assert.Equal(0, game.Host.Tweens.Count);

        told.Clear();
        Sequence().Finish();
        Assert.Equal(["one", "two", "three", "done", "end"], told);
    }

    [Fact]
    public void Curve_determines_the_duration_of_a_tween()
    {
        game.Frame();
        var value = 0f;
        Tween To(Curve curve) => Tween.To(() => value, v => value = v, 10f, 99f).Along(curve);

        // The last key of the curve, at 0.2 s, takes the place of the 99 s. A curve without keys
        // brings the value to its target in the next frame.
        To(Curve.Linear((0f, 0f), (0.2f, 1f)));
        game.Frame(0.1);
        Assert.Equal(5f, value, 3);
        game.Frame(0.1);
        Assert.Equal(10f, value);

        value = 0f;
        To(new Curve());
        game.Frame(0.01);
        Assert.Equal(10f, value);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Tween_ends_with_its_object(bool isPaused)
    {
        game.Frame();
        var box = new SceneObject("box");
        var move = box.Transform.MoveTo(new(1, 0, 0), 1f).OnComplete(() => told.Add("there")).OnEnd(() => told.Add("end"));
        game.Frames(5);
        move.IsPaused = isPaused;
        box.DestroyNow();
        game.Frames(2);
        Assert.Equal(["end"], told);
    }
}

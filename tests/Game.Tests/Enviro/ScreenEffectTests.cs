/*
 * Checks how full-screen effects are shared, hidden and paused. The constructor registers two
 * effect templates, installs the controller in a container and initializes it, after which the
 * tests talk to it only through signals. What is visible is counted in the scenes themselves.
 */
using MorvaneWorld.Enviro;

namespace MorvaneWorld.Tests.Game.Enviro;

public sealed class ScreenEffectTests : IDisposable
{
    private readonly TestGame game = new();
    private readonly Container scope = new();

    public ScreenEffectTests()
    {
        var table = new AssetTable();
        // The first effect never ends by itself, so only its users can stop it; the second ends
        // after 2 seconds, which the pause test needs.
        table.AddTemplate("veil", () => Effect(float.PositiveInfinity));
        table.AddTemplate("blink", () => Effect(2));
        scope.Install(new AddressablesInstaller(table));
        scope.Install(new ScreenSpaceFXInstaller());
        scope.Complete().Resolve<ScreenSpaceFXController>().InitializeModule();
    }

    /// <summary>
    /// Counts enabled canvases and not instances, since a hidden effect may still exist in a scene.
    /// </summary>
    private int Shown => game.Host.Scenes.AllObjects().Count(found => found.GetComponent<ScreenSpaceFXInstance>() is { Canvas.Enabled: true });

    public void Dispose()
    {
        scope.Dispose();
        game.Dispose();
    }

    [Fact]
    public void Shared_effect_is_shown_until_its_last_user_stops()
    {
        var other = new object();

        Fire(new ToggleSSFXInstanceSignal(this, "Veil", true));
        // The name ignores case and a user counts once, so this repeats the first signal. One stop
        // by this user is therefore enough, and the effect remains for the other user alone.
        Fire(new ToggleSSFXInstanceSignal(this, "veil", true));
        Fire(new ToggleSSFXInstanceSignal(other, "veil", true));
        Fire(new ToggleSSFXInstanceSignal(this, "veil", false));
        Assert.Equal(1, Shown);

        Fire(new ToggleSSFXInstanceSignal(other, "veil", false));
        Assert.Equal(0, Shown);

        // An effect that was stopped by all its users can be started again.
        Fire(new ToggleSSFXInstanceSignal(other, "veil", true));
        Assert.Equal(1, Shown);
    }

    [Fact]
    public void Suppressed_effect_is_hidden_and_paused()
    {
        Fire(new ToggleSSFXInstanceSignal(this, "blink", true));
        game.Frames(60);

        Fire(new SuppressSSFXSignal(this, true));
        // These 300 frames would outlast the lifetime of 2 seconds, or 120 frames, if time went on
        // while suppressed. About 62 frames are used up before; 50 more stay below 120, and the
        // last 15 go beyond it.
        game.Frames(300);
        Assert.Equal(0, Shown);

        Fire(new SuppressSSFXSignal(this, false));
        game.Frames(50);
        Assert.Equal(1, Shown);
        game.Frames(15);
        Assert.Equal(0, Shown);
    }

    private static SceneObject Effect(float lifetime)
    {
        var canvas = Elements.Canvas("Effect", 1);
        var animator = new Animator(new AnimatorPlan());
        return canvas.With(animator).With(new ScreenSpaceFXInstance { Canvas = canvas, Animator = animator, Lifetime = lifetime }).Object;
    }

    private void Fire<T>(T signal)
        where T : notnull
    {
        scope.Signals.Fire(signal);
        // One frame follows each signal so that its result can be checked at once; the frame
        // counts of the pause test include it.
        game.Frame();
    }
}

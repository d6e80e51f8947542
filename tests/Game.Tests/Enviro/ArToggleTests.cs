/*
 * Checks when the button that switches augmented reality is shown during a fight. Each case is a
 * line of words, each word fires one signal of the fight, and an ARToggleStateSource listening on
 * the same bus announces the visibility. The last announced value is compared at the end, so the
 * order of the words matters.
 */
using MorvaneWorld.Combat;
using MorvaneWorld.Enviro;

namespace MorvaneWorld.Tests.Game.Enviro;

public sealed class ArToggleTests
{
    /// <summary>
    /// A hit hides the button until the fight has ended and started again. In a nest fight a new
    /// start does not bring it back; only after "leave" does the next fight count as an ordinary
    /// one.
    /// </summary>
    [Theory]
    [InlineData("load start", false, true)]
    [InlineData("load start", true, false)]
    [InlineData("load start hit", false, false)]
    [InlineData("load start hit end start", false, true)]
    [InlineData("load start hit end start hit", false, false)]
    [InlineData("nest load start hit end start", false, false)]
    [InlineData("nest load start hit end leave load start hit end start", false, true)]
    public void Ar_toggle_is_visible_only_while_a_restart_is_possible(string steps, bool isForced, bool isShown)
    {
        using var game = new TestGame();
        using var scope = new Container();
        var signalBus = scope.Signals;
        // Starts as false, so a case that expects a hidden button also passes if nothing is ever
        // announced.
        var shown = false;
        new ARToggleStateSource(new ArState(isForced), signalBus).ToggleButtonVisibilityChange += value => shown = value;
        var actions = new Dictionary<string, Action>
        {
            ["nest"] = () => signalBus.Fire(new NestFightStarted()),
            ["load"] = () => signalBus.Fire(new BackgroundLoaded()),
            ["start"] = () => signalBus.Fire(new EnviroMechanicStarted(EnviroMechanicType.Fight, false, true)),
            ["hit"] = () => signalBus.Fire(new OnHit(null!, default!, false, HitType.Default, SwipeDirection.None)),
            ["end"] = () => signalBus.Fire(new EnviroMechanicEnded(EnviroMechanicType.Fight)),
            ["leave"] = () => signalBus.Fire(new EnviroUnloaded(EnviroMechanicType.Fight)),
        };

        // A word without an entry throws, so a misspelt step cannot be skipped unnoticed.
        foreach (var step in steps.Split(' '))
            actions[step]();

        Assert.Equal(isShown, shown);
    }

    private sealed record ArState(bool ForcedAr) : IARState
    {
        /// <summary>
        /// The mode never changes in these cases, so subscribers are accepted but not kept.
        /// </summary>
        public event Action? ArModeChanged
        {
            add { }
            remove { }
        }

        public bool InAR => ForcedAr;

        public bool ArModeSwitchInProgress => false;

        public bool IsArAvailable => true;
    }
}

using MorvaneWorld.Combat;
using MorvaneWorld.Engine;
using MorvaneWorld.Enviro;
using MorvaneWorld.GlobalSignals;

namespace MorvaneWorld.Tests.Game.Enviro;

public sealed class ArToggleTests
{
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
        var signals = scope.Signals;
        var shown = false;
        new ARToggleStateSource(new ArState(isForced), signals).ToggleButtonVisibilityChange += value => shown = value;
        var actions = new Dictionary<string, Action>
        {
            ["nest"] = () => signals.Fire(new NestFightStarted()),
            ["load"] = () => signals.Fire(new BackgroundLoaded()),
            ["start"] = () => signals.Fire(new EnviroMechanicStarted(EnviroMechanicType.Fight, false, true)),
            ["hit"] = () => signals.Fire(new OnHit(null!, default!, false, HitType.Default, SwipeDirection.None)),
            ["end"] = () => signals.Fire(new EnviroMechanicEnded(EnviroMechanicType.Fight)),
            ["leave"] = () => signals.Fire(new EnviroUnloaded(EnviroMechanicType.Fight)),
        };

        foreach (var step in steps.Split(' '))
            actions[step]();

        Assert.Equal(isShown, shown);
    }

    private sealed record ArState(bool ForcedAr) : IARState
    {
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

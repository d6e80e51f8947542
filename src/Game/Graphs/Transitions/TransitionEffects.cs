using System.Collections;
using MorvaneWorld.Combat;
using MorvaneWorld.Enviro;
using MorvaneWorld.World;

namespace MorvaneWorld.Graphs;

/// <summary>
/// The effects for <c>g.Stage(…)</c>. Durations are in real time, independent of slow motion. Interrupting the graph reverts all effects.
/// </summary>
public static class TransitionEffects
{
    private const float EyesClosedSeconds = 1;

    public static TransitionEffect SequentialEffectRunner(params TransitionEffect[] effects) =>
        new(node => Construct(effects, node).GetEnumerator(), Combined(effects));

    /// <summary>Plays effects in parallel, and ends when all have ended.</summary>
    public static TransitionEffect ConcurrentEffectsRunner(params TransitionEffect[] effects) =>
        new(node => RunAll(node, Construct(effects, node)), Combined(effects));

    public static TransitionEffect DelayEffect(float seconds) => new(_ => Delay(seconds));

    /// <summary>The camera falls to the ground. Has no effect in AR.</summary>
    public static TransitionEffect CameraKnockoutEffect() => AtOnce(graph =>
    {
        if (!graph.Resolve<IARState>().InAR)
            graph.Resolve<CameraModule>().GetEnviroCamera()?.OnDefeated();
    });

    /// <summary>Ends immediately. The screen effect starts when the node is entered, and is removed one second after this step.</summary>
    public static TransitionEffect EyesClosedEffect() => new(node =>
    {
        var user = new object();
        Toggle(true);
        node.Lasting.OnEnd(() => Toggle(false));
        return Call(() => node.Lasting.Run(Delay(EyesClosedSeconds), () => Toggle(false)));

        void Toggle(bool isOn) => node.Graph.Signals.SafeFire(new ToggleSSFXInstanceSignal(user, SSFXPaths.KNOCKOUT_EFFECT_ADDRESS, isOn));
    });

    /// <summary>Fades the location and its weather, but not the actors. Uses game time.</summary>
    public static TransitionEffect FadeFightBackgroundEffect(Color color, Color particleColor, float seconds) =>
        new(node => UntilCalled(done => node.Graph.Resolve<IBackgroundManager>().FadeToBlack(color, particleColor, seconds, done)));

    public static TransitionEffect FadeInEffect() => new(
        node => UntilCalled(done => node.Graph.Resolve<FadeController>().FadeBack(done, FadeDefaultSettings.DEFAULT_FADE_DURATION)),
        new(Clears: StageState.OnBlack));

    /// <param name="disableBrain">Whether the camera stops meanwhile.</param>
    public static TransitionEffect FadeOutEffect(
        float seconds = FadeDefaultSettings.DEFAULT_FADE_DURATION,
        string colorHash = FadeDefaultSettings.DEFAULT_FADE_COLOR,
        bool disableBrain = false) => new(
        node => UntilCalled(done => node.Graph.Resolve<FadeController>().FadeToBlack(done, disableBrain, seconds, colorHash)),
        new(Sets: StageState.OnBlack));

    /// <summary>Sets a trigger of the enemy's animator. Lasts as long as the first clip whose name contains the trigger's name.</summary>
    public static TransitionEffect SetEnemyAnimatorTrigger(Out<Enemy> enemy, string trigger) =>
        new(node => PlayEnemyAnimation(node, enemy, trigger));

    /// <summary>Starts or stops tracking the enemy with the camera.</summary>
    public static TransitionEffect SetPlayerTrackingEffect(bool active) => AtOnce(graph =>
    {
        var cameras = graph.Resolve<CameraModule>();
        if (active)
            cameras.ForceResumeTracking();
        else
            cameras.PauseTracking();
    });

    /// <summary>Changes the time scale towards <paramref name="timeScale"/> for this duration, then withdraws the request.</summary>
    public static TransitionEffect TimescaleChangeEffect(float timeScale, float seconds, int priority = 0) =>
        new(node => ChangeTimescale(node.Graph.Signals, timeScale, seconds, priority));

    private static TransitionEffect AtOnce(Action<TraversableGraph> action) => new(node => Call(() => action(node.Graph)));

    private static IEnumerator[] Construct(TransitionEffect[] effects, TransitionNode node) =>
        [.. effects.Select(effect => effect.ConstructEffect(node))];

    private static StageChange Combined(TransitionEffect[] effects) =>
        effects.Aggregate(default(StageChange), (change, effect) => change.Then(effect.StageChange));

    private static IEnumerator RunAll(TransitionNode node, IEnumerator[] effects)
    {
        var completedEffects = 0;
        foreach (var effect in effects)
            node.Waits.Run(effect, () => completedEffects++);
        yield return Wait.Until(() => completedEffects == effects.Length);
    }

    private static IEnumerator Delay(float seconds)
    {
        yield return Wait.RealSeconds(seconds);
    }

    private static IEnumerator PlayEnemyAnimation(TransitionNode node, Out<Enemy> enemy, string trigger)
    {
        var animation = enemy.Value.AnimationModule;
        node.Graph.Signals.SafeFire(new SilenceAllNonLoopEffects());
        animation.SetTrigger(trigger);
        yield return null;
        yield return Wait.RealSeconds(animation.GetAnimationLength(trigger));
    }

    private static IEnumerator ChangeTimescale(SignalBus signalBus, float timeScale, float seconds, int priority)
    {
        var requester = new object();
        signalBus.SafeFire(new ChangeTimeScale(priority, new TimeScaleRequestData(requester, timeScale, seconds)));
        try
        {
            yield return Wait.RealSeconds(seconds);
        }
        finally
        {
            signalBus.SafeFire(new RemoveTimeScaleEffect(requester));
        }
    }

    private static IEnumerator Call(Action action)
    {
        action();
        yield break;
    }

    private static IEnumerator UntilCalled(Action<Action> start)
    {
        var isDone = false;
        start(() => isDone = true);
        yield return Wait.Until(() => isDone);
    }
}

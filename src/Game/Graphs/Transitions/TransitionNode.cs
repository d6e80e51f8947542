using System.Collections;

namespace MorvaneWorld.Graphs;

/// <summary>An effect of a transition. All are listed in <see cref="TransitionEffects"/>.</summary>
/// <param name="ConstructEffect">Called for all effects when the node is entered. The returned routine runs in the effect's turn.</param>
public sealed record TransitionEffect(Func<TransitionNode, IEnumerator> ConstructEffect, StageChange StageChange = default);

/// <summary>Plays an effect, usually a sequence, and continues when it has ended.</summary>
public sealed class TransitionNode : StepNode, IRestartRedundantNode
{
    private readonly TransitionEffect effect;

    public TransitionNode(TransitionEffect effect)
    {
        this.effect = effect;
        StageChange = effect.StageChange;
    }

    public override void EnterNode() => Waits.Run(effect.ConstructEffect(this), MoveOn);
}

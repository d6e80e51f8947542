using System.Collections;

namespace MorvaneWorld.Graphs;

/// <summary>One piece of staging; <see cref="TransitionEffects"/> has them all.</summary>
/// <param name="ConstructEffect">Called for all effects when their node is entered. The routine it returns runs in the effect's turn.</param>
public sealed record TransitionEffect(Func<TransitionNode, IEnumerator> ConstructEffect, StageChange StageChange = default);

/// <summary>Plays an effect, usually a sequence, and moves on when it has ended.</summary>
public sealed class TransitionNode : StepNode, IRestartRedundantNode
{
    private readonly TransitionEffect effect;

    public TransitionNode(TransitionEffect effect) => (this.effect, StageChange) = (effect, effect.StageChange);

    public override void EnterNode() => Waits.Run(effect.ConstructEffect(this), MoveOn);
}

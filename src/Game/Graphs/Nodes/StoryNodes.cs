/*
 * These nodes hand a behaviour graph over to a dialogue, an investigation, a comic or the server.
 * The first two only build a mechanic in the graph's container and leave running it to their base
 * class. The other two start their work in EnterNode and call MoveOn themselves once it has ended.
 * Handlers that belong to the waiting are registered on Waits, while what must outlive the step is
 * registered on Lasting.
 */
using MorvaneWorld.Dialogues;
using MorvaneWorld.Enviro;
using MorvaneWorld.Investigations;
using MorvaneWorld.Player;
using MorvaneWorld.Story;
using MorvaneWorld.World;

namespace MorvaneWorld.Graphs;

/// <summary>A dialogue with one or two characters.</summary>
public sealed class DialogNode(string npc, string secondNpc, string dialogGraphAddress, PositionOffset? offset)
    : BehaviourGraphEnviroMechanicNode, IInitializableNode
{
    private GraphAsset<DialogGraph> dialog = null!;

    public void Initialize() => Lasting.Load<GraphAsset<DialogGraph>>(dialogGraphAddress, asset => dialog = asset);

    protected override IEnviroMechanic BuildMechanic()
    {
        // Building and subscribing happen on a copy, so the loaded asset stays reusable if the
        // node is entered again.
        var dialogGraph = dialog.Copy();
        dialogGraph.BuildGraph(Graph.Container);
        dialogGraph.Failed += Graph.Abort;
        return Graph.Container.Create<Dialog>(new DialogRequest(npc, secondNpc, dialogGraph, this.Behaviour, offset));
    }
}

public sealed class InvestigationNode(string investigationSlug) : BehaviourGraphEnviroMechanicNode, IInterruptableNode
{
    public void Interrupt() => this.Behaviour.FactSink.SetFact(FactDatabaseKeys.INVESTIGATION_END, 0);

    protected override IEnviroMechanic BuildMechanic() =>
        Graph.Container.Create<Investigation>(new InvestigationRequest(investigationSlug, this.Behaviour));
}

/// <summary>Plays a comic. Its last picture stays visible until a clean-up step or the end of the graph.</summary>
public sealed class CutsceneNode(string settingsAddress) : StepNode
{
    public override void EnterNode()
    {
        var cutscenes = Graph.Resolve<ICutscenePlayer>();
        var states = Graph.Resolve<PlayerStates>();
        // Read before the change, or the clean-up would restore Cutscene itself.
        var before = states.State;
        states.ChangeState(PlayerState.Cutscene);
        // Goes back only if the state is still Cutscene. If something else has changed it
        // meanwhile, that newer state is kept.
        Lasting.OnEnd(() => states.ChangeState(states.State == PlayerState.Cutscene ? before : states.State));
        // Subscribed before the start, so that an end raised during StartCutscene is not missed.
        cutscenes.HasEnded += MoveOn;
        Waits.OnEnd(() => cutscenes.HasEnded -= MoveOn);
        Lasting.OnEnd(cutscenes.CleanUp);
        cutscenes.StartCutscene(settingsAddress);
    }
}

/// <summary>Reports the exit of a quest step to the server, and applies the rewards.</summary>
[TestExclusive]
public sealed class QuestEndRequestNode(string questEndName) : StepNode
{
    public override void EnterNode()
    {
        var request = this.Behaviour.CreateEndBehaviourGraphRequest(questEndName);
        var context = this.Behaviour.Context;
        var rewards = Graph.Resolve<QuestRewards>();
        // A late response still grants the rewards, but neither moves the graph on nor aborts it.
        Waits.Send<EndBehaviourGraphResponse>(request, OnResponse, onLateResponse: response => rewards.Apply(context, request, response));

        void OnResponse(EndBehaviourGraphResponse response)
        {
            rewards.Apply(context, request, response);
            if (response.Success)
                MoveOn();
            else
                Graph.Abort(GraphTexts.QuestEndRefused);
        }
    }
}

using MorvaneWorld.Combat;
using MorvaneWorld.Encounter;
using MorvaneWorld.Poi;

namespace MorvaneWorld.Graphs;

/// <summary>
/// Runs the scripts of encounters, one at a time. While busy, all start requests are refused. Can be injected into constructors.
/// </summary>
public interface IBehaviourGraphModule
{
    /// <summary>
    /// Raised at the end of each graph of a chain, with the exit's and the graph's name. The exit is empty after an interruption.
    /// </summary>
    event Action<string, string>? GraphEnded;

    /// <summary>The current or last encounter.</summary>
    GraphMainEventTracker? MainEventTracker { get; }

    /// <summary>True while a graph is loading or running.</summary>
    bool IsBusy { get; }

    /// <summary>Starts a graph without a quest point, such as the training fight.</summary>
    void StartGraph(string graphPath, Action? onGraphStarted, GraphMainEventTracker? tracker);

    /// <param name="useBiome">Whether the background is chosen by the biomes at the monster's location.</param>
    void StartFightGraph(MonsterInstance monster, Transform? lookAtTransform, bool useBiome);

    void StartSummonedFightGraph(MonsterInstance monster, Transform? lookAtTransform, bool useBiome);

    /// <param name="monsters">In the order of the fights.</param>
    void StartNestGraph(
        NestInstance nestInstance,
        CombatPreparationCompletedSignal combatPrepData,
        IReadOnlyList<ScriptableSign> signs,
        IReadOnlyList<MonsterInstance> monsters,
        Vector3 position);

    /// <param name="onGraphEnded">Called once, in a later frame, unless the graph is interrupted.</param>
    /// <returns>False when the request was refused.</returns>
    bool StartHerbGraph(HerbInstance herbInstance, Transform? lookAtTransform, Action<string, IResult?> onGraphEnded);

    /// <summary>Starts the graph that runs before the senses search for monsters. Otherwise like <see cref="StartHerbGraph"/>.</summary>
    bool StartFalconGraph(Action<string, IResult?> onGraphEnded);

    void StartPresentation(IPresentationData data);

    /// <returns>False when the request was refused.</returns>
    bool StartQuestGraph(
        string graphPath, Vector3 startPosition, int questNodeId, long questNodeInstanceId, Transform? lookAtTransform = null);

    bool StartQuestGraph(
        Script<QuestInputs> graph, Vector3 startPosition, int questNodeId, long questNodeInstanceId, Transform? lookAtTransform = null);

    /// <summary>Interrupts the running graph and its chain, and leaves the enviro.</summary>
    void InterruptGraph();

    void RestartGraph();
}

using MorvaneWorld.Combat;
using MorvaneWorld.Encounter;
using MorvaneWorld.Poi;

namespace MorvaneWorld.Graphs;

/// <summary>
/// Runs the graph that scripts an encounter, one at a time. While it is busy every start is refused. Safe to take in a constructor.
/// </summary>
public interface IBehaviourGraphModule
{
    /// <summary>The exit name and the graph's name, at the end of each graph of a chain. The exit is empty after an interrupt.</summary>
    event Action<string, string>? GraphEnded;

    /// <summary>The current encounter, or the last one.</summary>
    GraphMainEventTracker? MainEventTracker { get; }

    /// <summary>A graph runs or loads.</summary>
    bool IsBusy { get; }

    /// <summary>A graph without a quest point, such as the training fight.</summary>
    void StartGraph(string graphPath, Action? onGraphStarted, GraphMainEventTracker? tracker);

    /// <param name="useBiome">The background follows the biomes of the monster's place.</param>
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
    /// <returns>False when it was refused.</returns>
    bool StartHerbGraph(HerbInstance herbInstance, Transform? lookAtTransform, Action<string, IResult?> onGraphEnded);

    /// <summary>Runs before the senses look for monsters; otherwise like <see cref="StartHerbGraph"/>.</summary>
    bool StartFalconGraph(Action<string, IResult?> onGraphEnded);

    void StartPresentation(IPresentationData data);

    /// <returns>False when it was refused.</returns>
    bool StartQuestGraph(
        string graphPath, Vector3 startPosition, int questNodeId, long questNodeInstanceId, Transform? lookAtTransform = null);

    bool StartQuestGraph(
        Script<QuestInputs> graph, Vector3 startPosition, int questNodeId, long questNodeInstanceId, Transform? lookAtTransform = null);

    /// <summary>Ends the running graph and its chain, and leaves the enviro.</summary>
    void InterruptGraph();

    void RestartGraph();
}

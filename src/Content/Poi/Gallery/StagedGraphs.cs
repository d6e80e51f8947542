using MorvaneWorld.Combat;
using MorvaneWorld.Encounter;
using MorvaneWorld.Enviro;
using MorvaneWorld.Graphs;
using MorvaneWorld.Poi;

namespace MorvaneWorld.Content.Poi;

/// <summary>Runs no graph: a fight is won at once, and everything else ends at once.</summary>
internal sealed class StagedGraphs(IPoiModule pois, SignalBus signalBus) : IBehaviourGraphModule
{
    public event Action<string, string>? GraphEnded;

    public GraphMainEventTracker? MainEventTracker => null;

    public bool IsBusy => false;

    public static void Win(SignalBus signalBus) => signalBus.SafeFire(new MapFightFinished(null, IsWin: true, new CombatDetails(), []));

    public void StartFightGraph(MonsterInstance monster, Transform? lookAtTransform, bool useBiome)
    {
        pois.SetEncounteredInstance(monster.Id);
        Win(signalBus);
    }

    public void StartSummonedFightGraph(MonsterInstance monster, Transform? lookAtTransform, bool useBiome) =>
        StartFightGraph(monster, lookAtTransform, useBiome);

    public bool StartHerbGraph(HerbInstance herbInstance, Transform? lookAtTransform, Action<string, IResult?> onGraphEnded) =>
        StartFalconGraph(onGraphEnded);

    public bool StartFalconGraph(Action<string, IResult?> onGraphEnded)
    {
        onGraphEnded("", null);
        return true;
    }

    public bool StartQuestGraph(string graphPath, Vector3 startPosition, int questNodeId, long questNodeInstanceId, Transform? lookAtTransform = null)
    {
        GraphEnded?.Invoke("", graphPath);
        return true;
    }

    public void StartGraph(string graphPath, Action? onGraphStarted, GraphMainEventTracker? tracker)
    {
    }

    public void StartNestGraph(
        NestInstance nestInstance,
        CombatPreparationCompletedSignal combatPrepData,
        IReadOnlyList<ScriptableSign> signs,
        IReadOnlyList<MonsterInstance> monsters,
        Vector3 position)
    {
    }

    public void StartPresentation(IPresentationData data)
    {
    }

    public void InterruptGraph()
    {
    }

    public void RestartGraph()
    {
    }
}

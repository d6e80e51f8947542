using MorvaneWorld.Combat;
using MorvaneWorld.Data;
using MorvaneWorld.Poi;
using MorvaneWorld.Protocol;
using MorvaneWorld.Ui;

namespace MorvaneWorld.Encounter;

/// <summary>Content of the nest window.</summary>
/// <param name="StandardNest">A nest on the map; otherwise a scripted one, whose graph starts the fights itself.</param>
public sealed record NestData(NestInstance Instance, NestStateResponse Data, bool StandardNest) : IWindowContent
{
    public bool ShowableDuringEnviro => false;
    public bool IgnoreDiscard => true;
    public int Priority => 0;
}

/// <summary>The player confirmed the preparation for a scripted nest.</summary>
public sealed record StartFakeNestSignal(
    NestInstance NestInstance,
    CombatPreparationCompletedSignal CombatPrepData,
    IReadOnlyList<ScriptableSign> Signs,
    IReadOnlyList<MonsterInstance> Monsters);

/// <summary>The player closed the lure list with a lure chosen.</summary>
public sealed record AppliedLureToNestSignal(long NestId, Lure AppliedLure);

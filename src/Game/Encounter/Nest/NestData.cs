using MorvaneWorld.Combat;
using MorvaneWorld.Poi;

namespace MorvaneWorld.Encounter;

/// <summary>Content of the nest window.</summary>
/// <param name="StandardNest">True for a nest on the map; false for a scripted nest, whose graph starts the fights.</param>
/// <param name="TitleTerm">The heading of a scripted nest, so that it is not taken for one on the map.</param>
public sealed record NestData(NestInstance Instance, NestStateResponse Data, bool StandardNest, string TitleTerm = "UI/PANELS/NEST/TITLE")
    : IWindowContent
{
    public bool ShowableDuringEnviro => false;
    public bool IgnoreDiscard => true;
    public int Priority => 0;
}

/// <summary>Fired when the player confirms the preparation for a scripted nest.</summary>
public sealed record StartFakeNestSignal(
    NestInstance NestInstance,
    CombatPreparationCompletedSignal CombatPrepData,
    IReadOnlyList<ScriptableSign> Signs,
    IReadOnlyList<MonsterInstance> Monsters);

/// <summary>Fired when the player closes the lure list after selecting a lure.</summary>
public sealed record AppliedLureToNestSignal(long NestId, Lure AppliedLure);

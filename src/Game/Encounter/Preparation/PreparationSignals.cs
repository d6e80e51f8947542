using MorvaneWorld.Data;
using MorvaneWorld.Items;
using MorvaneWorld.Poi;
using MorvaneWorld.Ui;

namespace MorvaneWorld.Encounter;

/// <summary>Content of the preparation window. An item list that is set replaces the player's own items of that kind.</summary>
/// <param name="Instances">The last one is the monster to prepare for.</param>
/// <param name="LookAtTransform">Target of the preparation camera.</param>
/// <param name="RequiredSlotTypes">Slot kinds that a scripted fight insists on.</param>
public sealed record CombatPreparationStartedSignal(
    IReadOnlyList<MonsterInstance> Instances,
    Transform? LookAtTransform,
    bool ApplyCombatPrepEffects,
    IReadOnlyList<CombatSlotType>? RequiredSlotTypes = null,
    IReadOnlyList<Bomb>? AvailableBombs = null,
    IReadOnlyList<Potion>? AvailablePotions = null,
    IReadOnlyList<Oil>? AvailableOils = null,
    IReadOnlyList<Sword>? AvailableSwords = null) : IWindowContent
{
    public bool ShowableDuringEnviro => false;
    public bool IgnoreDiscard => true;
    public int Priority => 0;
    public bool DimsBackground => LookAtTransform is null;

    public override string ToString() => "CombatPreparationData: Monsters=" + string.Join(", ", Instances.Select(monster => monster.Slug));
}

/// <summary>The player pressed the fight button.</summary>
/// <param name="ServerIdBombs">One id per filled bomb slot, without forced bombs.</param>
public sealed record CombatPreparationCompletedSignal(
    Sword? Sword, Bomb? Bomb, IReadOnlyList<int> ServerIdBombs, IReadOnlyList<int> ServerIdPotions);

/// <summary>The preparation is over. When it is interrupted no fight follows, and its window closes if it is still there.</summary>
public sealed record CombatPreparationEndedSignal(bool IsInterrupted);

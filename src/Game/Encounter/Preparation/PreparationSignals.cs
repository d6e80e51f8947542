using MorvaneWorld.Items;
using MorvaneWorld.Poi;

namespace MorvaneWorld.Encounter;

/// <summary>Content of the preparation window. Item lists that are set replace the player's own items of that type.</summary>
/// <param name="Instances">The preparation shows the last one.</param>
/// <param name="LookAtTransform">Target of the preparation camera.</param>
/// <param name="RequiredSlotTypes">Slot types that must be filled for a scripted fight.</param>
/// <param name="Danger">Replaces the monster's difficulty, for a scripted fight in which it does not have its usual strength.</param>
public sealed record CombatPreparationStartedSignal(
    IReadOnlyList<MonsterInstance> Instances,
    Transform? LookAtTransform,
    bool ApplyCombatPrepEffects,
    IReadOnlyList<CombatSlotType>? RequiredSlotTypes = null,
    IReadOnlyList<Bomb>? AvailableBombs = null,
    IReadOnlyList<Potion>? AvailablePotions = null,
    IReadOnlyList<Oil>? AvailableOils = null,
    IReadOnlyList<Sword>? AvailableSwords = null,
    Difficulty? Danger = null) : IWindowContent
{
    public bool ShowableDuringEnviro => false;
    public bool IgnoreDiscard => true;
    public int Priority => 0;
    public bool DimsBackground => LookAtTransform is null;

    public override string ToString() => "CombatPreparationData: Monsters=" + string.Join(", ", Instances.Select(monster => monster.Slug));
}

/// <summary>Fired when the player presses the fight button.</summary>
/// <param name="ServerIdBombs">One id per filled bomb slot, except forced bombs.</param>
public sealed record CombatPreparationCompletedSignal(
    Sword? Sword, Bomb? Bomb, IReadOnlyList<int> ServerIdBombs, IReadOnlyList<int> ServerIdPotions);

/// <summary>Fired when the preparation is over. If it was interrupted, no fight follows and its window closes.</summary>
public sealed record CombatPreparationEndedSignal(bool IsInterrupted);

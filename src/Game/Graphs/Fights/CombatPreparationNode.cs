using MorvaneWorld.Encounter;
using MorvaneWorld.Items;
using MorvaneWorld.Poi;

namespace MorvaneWorld.Graphs;

/// <summary>Preparation settings of a scripted fight.</summary>
public sealed record PreparationOptions
{
    /// <summary>If bombs, oils or potions are set, the player selects only from these, and using them is free.</summary>
    public Out<IReadOnlyList<Bomb>>? AvailableBombs { get; init; }

    public Out<IReadOnlyList<Oil>>? AvailableOils { get; init; }

    public Out<IReadOnlyList<Potion>>? AvailablePotions { get; init; }

    public Out<IReadOnlyList<Sword>>? AvailableSwords { get; init; }

    /// <summary>Slug of the difficulty to display, for a fight in which the monster does not have its usual strength.</summary>
    public string? Danger { get; init; }

    public bool RequireOil { get; init; }

    public bool RequireBomb { get; init; }

    public bool RequirePotion { get; init; }

    public bool ApplyCombatPrepEffects { get; init; } = true;

    internal bool IsOffered => AvailableBombs is not null || AvailableOils is not null || AvailablePotions is not null;
}

/// <summary>Waits while the player prepares for a fight.</summary>
/// <param name="sendStandardServerRequest">Whether the monster is on the map or was summoned, so that the server must open the fight.</param>
public sealed class CombatPreparationNode(
    Out<MonsterInstance> monster, Transform? lookAt, bool sendStandardServerRequest, PreparationOptions options) : BehaviourGraphPopupNode
{
    public override void EnterNode()
    {
        if (!sendStandardServerRequest)
            Open();
        else if (monster.Value is SummonedMonsterInstance summoned)
            Waits.Send<EncounterSummonedMonsterResponse>(new EncounterSummonedMonsterRequest(summoned.Id), OnEncounter);
        else
            Waits.Send<EncounterMonsterResponse>(new EncounterMonsterRequest(monster.Value.Id), OnEncounter);
    }

    private void OnEncounter(BooleanResponse response)
    {
        if (response.Result)
            Open();
        else
            Graph.Abort(GraphTexts.EncounterRefused);
    }

    private void Open()
    {
        (bool IsRequired, CombatSlotType Slot)[] slots =
        [
            (options.RequireOil, CombatSlotType.Oil),
            (options.RequireBomb, CombatSlotType.Bomb),
            (options.RequirePotion, CombatSlotType.Potion),
        ];
        Waits.Subscribe<CombatPreparationCompletedSignal>(OnChosen);
        OpenWindow(new CombatPreparationStartedSignal(
            [monster.Value],
            // A scene before the fight removes all views of the map. Then the window shows its own picture of the monster.
            lookAt is { Object.IsDestroyed: false } ? lookAt : null,
            options.ApplyCombatPrepEffects,
            [.. slots.Where(slot => slot.IsRequired).Select(slot => slot.Slot)],
            Offered(options.AvailableBombs),
            Offered(options.AvailablePotions),
            Offered(options.AvailableOils),
            options.AvailableSwords?.Value,
            options.Danger is { } slug ? Graph.Resolve<PreparationServices>().DangerOf(slug) : null));
    }

    private IReadOnlyList<T>? Offered<T>(Out<IReadOnlyList<T>>? items) => options.IsOffered ? items?.Value ?? [] : null;

    private void OnChosen(CombatPreparationCompletedSignal choice)
    {
        Waits.Clear();
        if (Offered(options.AvailableBombs) is { } bombs)
            Finish(Equipment.FromOffer(choice, bombs));
        else if (sendStandardServerRequest)
            ConfirmBombs(choice);
        else
            ConfirmPotions(choice);
    }
}

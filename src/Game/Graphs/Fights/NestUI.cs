/*
 * Shows a nest window filled from the script's values and, when the player starts the nest, goes
 * on to confirm the potions.
 */
using MorvaneWorld.Encounter;
using MorvaneWorld.Poi;

namespace MorvaneWorld.Graphs;

/// <summary>Opens the nest window for a scripted nest. The script runs the fights itself.</summary>
public sealed class NestUI(string titleTerm, IReadOnlyList<Out<MonsterInstance>> guardians, int gold, int exp) : BehaviourGraphPopupNode
{
    public override void EnterNode()
    {
        Waits.Subscribe<StartFakeNestSignal>(started =>
        {
            // Ends the subscription first, so a second start signal cannot confirm the potions
            // again.
            Waits.Clear();
            ConfirmPotions(started.CombatPrepData);
        });
        var nest = new EncounterNestResponse
        {
            Result = true,
            State = NestState.Default,
            Gold = gold,
            Exp = exp,
            Monsters = [.. guardians.Select(monster => monster.Value.Type)],
        };
        OpenWindow(new NestData(new NestInstance(), nest, StandardNest: false, titleTerm));
    }
}

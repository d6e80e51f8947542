/*
 * Turns each FightConcluded signal into two analytics events that share the tracker's guid, one
 * about the player's actions and one about health and monster level. Fight fires that signal
 * before its Cleanup drops the characters, so their counters and health can still be read here.
 */
using MorvaneWorld.Analytics;
using MorvaneWorld.Enviro;
using MorvaneWorld.Graphs;
using MorvaneWorld.Player;
using static MorvaneWorld.Analytics.CombatConcludedAnalyticsEventModel;

namespace MorvaneWorld.Combat;

/// <summary>Reports each fight that ends or is interrupted during a tracked encounter.</summary>
public sealed class FightAnalytics(
    IBehaviourGraphModule graphs, IIntStorage<Monster> monsters, IWorldProgress progress, IARState arState, SignalBus signalBus) : IInitializable
{
    public void Initialize() => signalBus.Subscribe<FightConcluded>(Report);

    private void Report(FightConcluded concluded)
    {
        var fight = concluded.Fight;
        // Without a tracker there is no guid to report under, so fights outside a tracked
        // encounter send nothing.
        if (graphs.MainEventTracker is not { } tracker || fight.GetPlayer() is not { } player || fight.GetEnemy() is not { } enemy)
            return;

        var guid = tracker.Guid.ToString();
        var monster = monsters.Find(enemy.GetID());
        var sword = player.SwordModule.Statistics;
        var signs = player.SignsModule;
        // Quest fights send -1 as difficulty instead of the enemy's setting. Parries and critical
        // hits are sums of the normal and perfect counts, so 3 and 2 give 5. A null result comes
        // from Fight.Interrupt and is sent as Abort.
        signalBus.SafeFire(new CombatConcludedAnalyticsEvent(new(
            guid,
            enemy.GetSlug(),
            Ar: arState.InAR ? 1 : 0,
            Difficulty: tracker.MainEventOrigin == MainEventOrigin.Quest ? -1 : enemy.GetDifficultySettings().Id,
            Rarirty: monster?.Rarity ?? 0,
            Type: tracker.MainEventOrigin.ToString(),
            BombUsed: player.BombModule?.GetBombsUsedCount() ?? 0,
            ParryingUsed: sword.GetParriesCount() + sword.GetPerfectParriesCount(),
            CryticsUsed: sword.GetPerfectCriticalHitsCount() + sword.GetCriticalAttacksCount(),
            SignUsed: signs.GetVorthCastsCount() + signs.GetPyrraCastsCount() + signs.GetTesselCastsCount(),
            fight.Duration,
            concluded.Result switch { null => ResultType.Abort, Win => ResultType.Win, _ => ResultType.Lose },
            EnemyInstanceId: enemy.GetID())));

        var rank = progress.CurrentMorvaneRank?.Type ?? default;
        // The level depends on the player's current rank; it is 0 if the monster is unknown or has
        // no difficulty for that rank.
        var level = monster is not null && monster.TryGetMonsterDifficulty(rank, out var strength) ? strength.Level : 0;
        // The casts drop any fraction of the health values, so 120.9 is sent as 120.
        signalBus.SafeFire(new CombatInfoConcludedAnalyticsEvent(new(
            guid, (long)player.HealthModule.MaxHp, (long)player.HealthModule.CurrentHP, level, player.FightEquipment.Bomb?.Slug)));
    }
}

using MorvaneWorld.Combat;
using MorvaneWorld.Content.Sounds;
using MorvaneWorld.World;

namespace MorvaneWorld.Content.Combat;

/// <summary>Fights between the player and a monster.</summary>
public sealed class CombatFeature : Feature
{
    public static FightSettings Settings { get; } = new()
    {
        SwordSettings = SwordAssets.Settings,
        SignsSettings = SignAssets.Settings,
        BombSettings = BombAssets.Settings,
        WarmUp =
        [
            SwordAssets.Settings.Rig(null, null), SwordAssets.Sample, BombAssets.Sample,
            SignEffects.Push, SignEffects.Fire, SignEffects.ShieldRises, SignEffects.ShieldBreaks,
        ],
        Patches = [new AdrenalinePatch()],
        Impacts = new() { PlayerHurtSound = SoundAssets.Get("player_hit"), PlayerDefeatedSound = SoundAssets.Get("player_defeated") },
        // The finisher interrupts the monster with its upswing. The delay plays the hit reaction when the blade comes down.
        EnemySettings = new() { FinisherAnimationDelay = 0.3f },
        // Colour grading is defined by the locations.
        ColorGradingSettings = new ColorGradingSettings(new ColorGradingSet()),
        DefaultMonsterDifficulties = new DefaultMonsterDifficulties(
            Plain: new(Health: 2400, Defense: 0, Attack: 54, MinAttackCooldown: 3.4f, MaxAttackCooldown: 4.8f),
            Seasoned: new(3350, 0, 77, 3.4f, 4.8f),
            Expert: new(4330, 0, 96, 3.4f, 4.8f),
            Master: new(5180, 0, 117, 3.4f, 4.8f)),
    };

    public override void Assets(AssetTable table)
    {
        SwordAssets.AddTo(table);
        SignAssets.AddTo(table);
        BombAssets.AddTo(table);
    }

    public override IEnumerable<Installer> Game(GameSetup setup) => [new FightInstaller(Settings), new FightAnalyticsInstaller()];
}

using MorvaneWorld.Analytics;
using MorvaneWorld.GameplayAnalytics;

namespace MorvaneWorld.Content.Analytics;

/// <summary>Gameplay events, and the two event files in the player's folder.</summary>
public sealed class AnalyticsFeature : Feature
{
    public override IEnumerable<Installer> Project(GameSetup setup) => [new AnalyticsModuleInstaller()];

    public override IEnumerable<Installer> Game(GameSetup setup) => [new GameplayAnalyticsInstaller()];
}

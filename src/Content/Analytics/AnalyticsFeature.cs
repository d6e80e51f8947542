using MorvaneWorld.Analytics;
using MorvaneWorld.GameplayAnalytics;

namespace MorvaneWorld.Content.Analytics;

/// <summary>The two files of events in the player's folder, and the gameplay events that go into them.</summary>
public sealed class AnalyticsFeature : Feature
{
    public override IEnumerable<Installer> Project(GameSetup setup) => [new AnalyticsModuleInstaller()];

    public override IEnumerable<Installer> Game(GameSetup setup) => [new GameplayAnalyticsInstaller()];
}

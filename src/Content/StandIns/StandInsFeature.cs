using MorvaneWorld.StandIns;

namespace MorvaneWorld.Content.StandIns;

/// <summary>Fallbacks for features that are not built yet.</summary>
public sealed class StandInsFeature : Feature
{
    public override FeatureOrder Order => FeatureOrder.Last;

    public override IEnumerable<Installer> Game(GameSetup setup) => [new GameStandInsInstaller()];
}

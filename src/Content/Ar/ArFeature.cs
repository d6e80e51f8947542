using MorvaneWorld.Ar;

namespace MorvaneWorld.Content.Ar;

/// <summary>Encounters in the picture of a phone's camera; at a desk the phone is simulated.</summary>
public sealed class ArFeature : Feature
{
    public override IEnumerable<Installer> Game(GameSetup setup) => [new ArInstaller()];
}

/*
 * Registers the commands, the installer and the background scene of the AR encounters, with the
 * scene as a slow asset.
 */
using MorvaneWorld.Ar;
using MorvaneWorld.Enviro;

namespace MorvaneWorld.Content.Ar;

/// <summary>Encounters in augmented reality. Only simulated devices have it.</summary>
public sealed class ArFeature : Feature
{
    public override IEnumerable<Type> Commands => [typeof(ArCommands)];

    public override IEnumerable<Installer> Game(GameSetup setup) => [new ArInstaller(setup.SimulatesAr)];

    public override void Assets(AssetTable table) =>
        table.AddSlow<Template>(AssetsPaths.GetPathForBackgroundScene(EnviroModule.ArSceneName), () =>
        {
            // Built once in the outer function, so the returned one can reuse the yard each time
            // it builds the scene.
            var yard = YardModel.Build();
            return () => ArScene.Build(yard);
        });
}

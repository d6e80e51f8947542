using MorvaneWorld.Data;
using MorvaneWorld.Ui;

namespace MorvaneWorld.Content.Data;

/// <summary>The game data that the server provides.</summary>
public sealed class DataFeature : Feature
{
    public override IEnumerable<Type> Commands => [typeof(CatalogueCommands)];

    public override IEnumerable<Installer> Game(GameSetup setup) => [Installer];

    public override void Assets(AssetTable table) => CatalogueAssets.AddTo(table);

    /// <summary>Values in descriptions are highlighted.</summary>
    public static Installer Installer => new DataManagerInstaller(new BracketFormatter(0, Palette.EmberLit));
}

/*
 * Connects the game data to the feature system: it offers the catalogue commands, registers the
 * catalogue assets and supplies one installer that combines those for data, effects, shop and
 * story.
 */
using MorvaneWorld.Combat;
using MorvaneWorld.Shop;
using MorvaneWorld.Story;

namespace MorvaneWorld.Content.Data;

/// <summary>The game data that the server provides.</summary>
public sealed class DataFeature : Feature
{
    public override IEnumerable<Type> Commands => [typeof(CatalogueCommands)];

    /// <summary>
    /// The setup is not used. Every game gets the same static installer object, which the gallery's
    /// catalogue pages also install, so it should hold no state of a single container.
    /// </summary>
    public override IEnumerable<Installer> Game(GameSetup setup) => [Installer];

    public override void Assets(AssetTable table) => CatalogueAssets.AddTo(table);

    /// <summary>All catalogues, with those of the features.</summary>
    public static Installer Installer { get; } = new CatalogueInstaller();

    private sealed class CatalogueInstaller : Installer
    {
        public override void Install(Container container)
        {
            // Values in descriptions are highlighted.
            container.Install(new DataManagerInstaller(new BracketFormatter(0, Palette.EmberLit)));
            container.Install(new EffectsInstaller());
            container.Install(new ShopCatalogueInstaller());
            container.Install(new StoryGraphInstaller());
        }
    }
}

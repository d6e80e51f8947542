namespace MorvaneWorld.Content;

/// <summary>
/// Everything that one feature adds to the game. Subclasses are found by reflection, so there is no list of features to edit.
/// </summary>
public abstract class Feature
{
    /// <summary>By <see cref="Order"/>, then by name. Services are bound, and therefore ticked, in this order.</summary>
    public static IReadOnlyList<Feature> All { get; } =
    [
        .. typeof(Feature).Assembly.CreateImplementations<Feature>()
            .OrderBy(feature => feature.Order)
            .ThenBy(feature => feature.GetType().Name, StringComparer.Ordinal),
    ];

    public static IReadOnlyList<WindowKind> AllWindows => [.. All.SelectMany(feature => feature.Windows)];

    /// <summary>If two panels have the same identifier, the first one is used.</summary>
    public static IReadOnlyList<PanelKind> AllPanels =>
        [.. All.SelectMany(feature => feature.Panels).DistinctBy(panel => panel.Identifier)];

    public virtual FeatureOrder Order => FeatureOrder.ByName;

    public virtual IEnumerable<WindowKind> Windows => [];

    public virtual IEnumerable<PanelKind> Panels => [];

    /// <summary>Classes with console commands that nothing else binds. They exist only with <see cref="GameSetup.Developer"/>.</summary>
    public virtual IEnumerable<Type> Commands => [];

    /// <summary>The assets, windows and panels of all features, by address.</summary>
    public static AssetTable AllAssets()
    {
        var table = new AssetTable();
        foreach (var feature in All)
            feature.Assets(table);
        foreach (var window in AllWindows)
            table.AddTemplate(window.Address, window.Template);
        foreach (var panel in AllPanels)
            table.AddTemplate(panel.Address, panel.Template);
        return table;
    }

    /// <summary>Installers of the project scope, which exists before sign-in and is the parent of the game scope.</summary>
    public virtual IEnumerable<Installer> Project(GameSetup setup) => [];

    /// <summary>Installers of the game scope.</summary>
    public virtual IEnumerable<Installer> Game(GameSetup setup) => [];

    /// <summary>Registers what the feature loads by address. Its windows and panels are registered for it.</summary>
    public virtual void Assets(AssetTable table)
    {
    }
}

public enum FeatureOrder
{
    /// <summary>For services that must tick before all others, such as pointer input.</summary>
    First,
    ByName,
}

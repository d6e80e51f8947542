/*
 * Searches the source text of the base layer for references to feature code and fails with a list
 * of file names and matches. Features are found by reflection: the second part of a namespace
 * names the feature, unless it belongs to the base layer. The search is purely textual, so a
 * mention in a comment or string counts as well.
 */
using System.Runtime.CompilerServices;
using System.Text.RegularExpressions;

namespace MorvaneWorld.Tests.Game;

public sealed class LayeringTests
{
    /// <summary>
    /// The names serve both as folders below src/Game and as second namespace parts, so the two
    /// have to agree.
    /// </summary>
    private static readonly string[] BaseLayer = ["Core", "Platform", "Backend", "Audio", "Analytics", "GlobalSignals", "Ui", "Data"];

    [Fact]
    public void The_base_layer_names_no_feature()
    {
        // A feature's type is reached either through a using line or through a qualified name.
        var features = typeof(IModule).Assembly.GetTypes()
            .Where(type => !type.IsNested && type.Namespace?.StartsWith("MorvaneWorld.", StringComparison.Ordinal) == true)
            .GroupBy(type => type.Namespace!.Split('.')[1], type => Regex.Escape(type.Name.Split('`')[0]))
            .Where(feature => !BaseLayer.Contains(feature.Key));
        // Two alternatives for each feature: its full namespace, or its name followed by one of
        // its types. For a feature Hud, "Hud.PanelSwitcher" matches, but "Other.Hud.PanelSwitcher"
        // does not because of the preceding dot.
        var reference = new Regex(string.Join('|', features.Select(feature =>
            $@"\bMorvaneWorld\.{feature.Key}\b|(?<![.\w]){feature.Key}\.(?:{string.Join('|', feature)})\b")));

        var violations =
            from file in BaseLayer.SelectMany(folder => Directory.GetFiles(Source(folder), "*.cs", SearchOption.AllDirectories))
                .Append(Source("GlobalUsings.cs"))
            from match in reference.Matches(File.ReadAllText(file))
            select $"{Path.GetFileName(file)}: {match.Value}";

        Assert.Empty(violations);
    }

    /// <summary>
    /// The compiler fills in the path of this source file, so the test needs the source tree at the
    /// place where it was compiled.
    /// </summary>
    private static string Source(string path, [CallerFilePath] string thisFile = "") =>
        Path.Combine(Path.GetDirectoryName(thisFile)!, "../../src/Game", path);
}

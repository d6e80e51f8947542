/*
 * Checks that the third-party notices name each package listed in the program's deps.json, and
 * that the licence texts lie beside them. It reads the build output, so a new package without a
 * notice fails here.
 */
using System.Text.Json;

namespace MorvaneWorld.Tests.Desktop;

public class LicenceTests
{
    [Fact]
    public void Notices_name_every_library_that_comes_with_the_game()
    {
        var folder = AppContext.BaseDirectory;
        var notices = File.ReadAllText(Path.Combine(folder, "licences", "third-party.txt"));
        using var dependencies = JsonDocument.Parse(File.ReadAllText(Path.Combine(folder, "MorvaneWorld.Desktop.deps.json")));
        // Keys have the form name/version, and the project's own entries have another type than
        // "package". SkiaSharp.NativeAssets.Linux, for example, is reduced to SkiaSharp.
        var packages = dependencies.RootElement.GetProperty("libraries").EnumerateObject()
            .Where(library => library.Value.GetProperty("type").GetString() == "package")
            .Select(library => library.Name.Split('/')[0])
            // The native parts of a library have one package for each system.
            .Select(name => name.Split(".NativeAssets")[0]).Distinct().ToList();

        Assert.NotEmpty(packages);
        Assert.All(packages, name => Assert.Contains(name, notices, StringComparison.Ordinal));
        Assert.All(["Apache-2.0", "OFL-1.1", "Polly", "SkiaSharp", "Skia-and-HarfBuzz"], file =>
            Assert.True(File.Exists(Path.Combine(folder, "licences", file + ".txt")), file));
    }
}

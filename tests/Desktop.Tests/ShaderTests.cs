/*
 * Compiles every surface shader embedded in the content assembly with a real OpenGL context, once
 * with no features, once with a usual set and once with all bits set.
 */
using MorvaneWorld.Content.Shaders;
using MorvaneWorld.Desktop.Drawing;
using MorvaneWorld.Desktop.Window;

namespace MorvaneWorld.Tests.Desktop;

[Collection(nameof(TestScreen))]
public class ShaderTests
{
    /// <summary>The game shows a surface in plain colours if its shader does not compile.</summary>
    [Theory]
    [InlineData(ShaderFeatures.None)]
    [InlineData(ShaderFeatures.Full | ShaderFeatures.Graded)]
    [InlineData((ShaderFeatures)~0)]
    internal void All_surfaces_compile(ShaderFeatures features)
    {
        Assert.SkipUnless(OperatingSystem.IsLinux(), "A test can open a window only on Linux.");
        TestScreen.Require();
        const string folder = "shaders/Surfaces/";
        using var window = new GameWindow("Shaders", (300, 300));
        var names = typeof(ShaderLibrary).Assembly.GetManifestResourceNames().Where(name => name.StartsWith(folder, StringComparison.Ordinal)).ToList();
        // Assert.All passes for an empty list, so a renamed folder would otherwise go unnoticed.
        Assert.NotEmpty(names);
        Assert.All(names, name =>
        {
            // The skinned variant is compiled in each case, whatever the features. A surface that
            // is not found gives null, and Value then throws.
            var (vertex, fragment) = ShaderLibrary.Surface(name[folder.Length..], [.. features.Switches(), "SKINNED"])!.Value;
            _ = new GlProgram(window.Gl, vertex, fragment);
        });
    }
}

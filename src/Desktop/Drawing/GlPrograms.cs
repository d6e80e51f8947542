/*
 * Turns a material, a kind of drawing and the wanted features into a compiled program, made on
 * first request and then kept. Surface first reduces requests that need the same code to one key,
 * by calling itself with a simpler one, and only then lets Make compile. Screen does the same by
 * name for passes over a whole picture. A shader that fails is logged and replaced by a plain one,
 * stored under the key of the failed one, so that it is not tried again in each frame.
 */
using MorvaneWorld.Content.Shaders;
using Silk.NET.OpenGL;

namespace MorvaneWorld.Desktop.Drawing;

/// <summary>Compiles and caches the variants of each shader.</summary>
internal sealed class GlPrograms(GL gl)
{
    private readonly Dictionary<Use, GlProgram> surfaces = [];
    private readonly Dictionary<string, GlProgram> screens = [];

    /// <summary>
    /// The key of a variant, compared by value. Each member changes the shader's text or its
    /// switches, so whatever selects other code must be part of it.
    /// </summary>
    private readonly record struct Use(
        string Shader, string Keywords, DrawKind Kind, bool Cutout, bool DoubleSided, bool Shadow, ShaderFeatures Features);

    /// <summary>The number of compiled programs.</summary>
    public int Count { get; private set; }

    public GlProgram Surface(Material material, DrawKind kind, bool shadow, ShaderFeatures features)
    {
        var use = new Use(
            material.Shader, material.Keywords, kind, material.Blending == Blending.Cutout, material.DoubleSided, shadow, features);
        if (surfaces.TryGetValue(use, out var known))
            return known;
        // All opaque shaders that do not move vertices share one shadow program.
        if (shadow && !use.Cutout && use.Shader != "Lit" && !ShaderLibrary.MovesVertices(use.Shader))
            return surfaces[use] = Surface(new Material("Lit"), kind, shadow: true, features);
        // Features that the shader does not use must not create another variant.
        var wanted = features;
        // Unused features are switched on rather than off, so that requests with and without them
        // meet in one key. For an unlit shader, a request without Lights is passed on with it, and
        // one that has it already goes straight to Make.
        if (shadow || !ShaderLibrary.IsLit(use.Shader))
            wanted |= ShaderFeatures.Lights;
        if (shadow || !ShaderLibrary.HasEffects(use.Shader))
            wanted |= ShaderFeatures.Effects;
        if (shadow || !ShaderLibrary.HasLamps(use.Shader))
            wanted |= ShaderFeatures.Lamps;
        // The inner call adds nothing more, as its features already contain these, so it reaches
        // Make.
        if (wanted != features)
            return surfaces[use] = Surface(material, kind, shadow, wanted);
        return surfaces[use] = Make(use);
    }

    public GlProgram Screen(string name)
    {
        if (screens.TryGetValue(name, out var known))
            return known;
        try
        {
            var (vertex, fragment) = ShaderLibrary.Screen(name) ?? throw new InvalidOperationException("Unknown shader.");
            Count++;
            return screens[name] = new(gl, vertex, fragment);
        }
        catch (InvalidOperationException exception) when (name != "Copy")
        {
            // If "Copy" itself fails, the filter lets the exception through, since falling back to
            // it again would never end.
            Log.Exception(exception, $"shader \"{name}\"");
            return screens[name] = Screen("Copy");
        }
    }

    /// <summary>
    /// Does not store the program; Surface does, under the key it was asked for.
    /// </summary>
    private GlProgram Make(Use use)
    {
        try
        {
            var (vertex, fragment) = ShaderLibrary.Surface(use.Shader, Switches(use))
                ?? throw new InvalidOperationException("Unknown shader.");
            Count++;
            return new(gl, vertex, fragment) { IsParticle = ShaderLibrary.IsParticle(use.Shader) };
        }
        catch (InvalidOperationException exception) when (use.Shader != "Unlit")
        {
            // If a shader does not compile, show its objects in plain colours.
            Log.Exception(exception, $"shader \"{use.Shader}\"");
            // Keeps kind, cutout and shadow, so that the replacement still fits the mesh and the
            // pass. The keywords belong to the failed shader and are dropped.
            return Make(use with { Shader = "Unlit", Keywords = "" });
        }
    }

    /// <summary>
    /// The words that select a variant in the shader's text. Empty keywords yield none, and a kind
    /// other than the three below adds no word.
    /// </summary>
    private static IEnumerable<string> Switches(Use use)
    {
        foreach (var word in use.Keywords.Split(' ', StringSplitOptions.RemoveEmptyEntries))
            yield return word;
        foreach (var word in use.Features.Switches())
            yield return word;
        if (use.Kind == DrawKind.Skinned)
            yield return "SKINNED";
        if (use.Kind == DrawKind.Instanced)
            yield return "INSTANCED";
        if (use.Kind == DrawKind.Particles)
            yield return "PARTICLES";
        if (use.Cutout)
            yield return "CUTOUT";
        if (use.DoubleSided)
            yield return "DOUBLE_SIDED";
        if (use.Shadow)
            yield return "SHADOW";
    }
}

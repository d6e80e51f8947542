using System.Collections.Concurrent;
using System.Text;
using System.Text.RegularExpressions;

namespace MorvaneWorld.Content.Shaders;

/// <summary>
/// The source code of all shaders. Files in "Surfaces" define materials and may move vertices. Files in "Screen" are full-screen
/// effects. Shared code is in "Include" and is added here.
/// </summary>
public static partial class ShaderLibrary
{
    private static readonly ConcurrentDictionary<string, string?> Texts = new(StringComparer.Ordinal);

    /// <summary>Answers of <see cref="IsCreature"/>, which is called for everything in each frame.</summary>
    private static readonly ConcurrentDictionary<string, bool> Creatures = new(StringComparer.Ordinal);

    /// <summary>Whether a surface shader moves vertices, so that its shadow needs its own program.</summary>
    public static bool MovesVertices(string name) => Defines(name, "HAS_VERTEX");

    /// <summary>Whether a surface shader uses the common lighting, so that it needs a program per combination of lights.</summary>
    public static bool IsLit(string name) => !Defines(name, "UNLIT");

    /// <summary>Whether a surface shader has optional code for burning, dissolving and curses.</summary>
    public static bool HasEffects(string name) => Defines(name, "HAS_EFFECTS");

    /// <summary>Whether a surface shader adds the light of a location's lamps and fires.</summary>
    public static bool HasLamps(string name) => Defines(name, "HAS_LAMPS");

    /// <summary>Whether a surface shader draws particles, which are too small and fast to be compared with those in another frame.</summary>
    public static bool IsParticle(string name) => Defines(name, "IS_PARTICLE");

    /// <summary>Whether a surface shader draws monsters, animals or people, which move by themselves.</summary>
    public static bool IsCreature(string name) => Creatures.GetOrAdd(name, static known => Defines(known, "IS_CREATURE"));

    /// <summary>Returns vertex and fragment shader of a surface. The switches are defined for the preprocessor.</summary>
    public static (string Vertex, string Fragment)? Surface(string name, IEnumerable<string> switches)
    {
        if (Read($"Surfaces/{Plain(name)}") is not { } surface)
            return null;
        var words = switches.ToArray();
        return (Join([.. words, "VERTEX_STAGE"], "Include/Frame", "Include/Vertex", MovesVertices(name) ? surface : "", "Include/VertexMain"),
            Join([.. words, "FRAGMENT_STAGE"], "Include/Frame", "Include/Fragment", surface, "Include/FragmentMain"));
    }

    /// <summary>Returns vertex and fragment shader of a full-screen effect. Its name can be followed by switches.</summary>
    public static (string Vertex, string Fragment)? Screen(string name)
    {
        var words = Plain(name).Split(' ');
        return Read($"Screen/{words[0]}") is not { } picture
            ? null
            : (Join(words[1..], "Include/ScreenVertex"), Join(words[1..], "Include/Frame", "Include/ScreenFragment", picture, "Include/ScreenMain"));
    }

    /// <summary>Removes folders from a name: "Morvane/Map/Water" becomes "Water".</summary>
    private static string Plain(string name) => name[(name.LastIndexOf('/') + 1)..];

    /// <summary>Surface shaders say with "#define" at the top of their file what they have.</summary>
    private static bool Defines(string name, string symbol) =>
        Read($"Surfaces/{Plain(name)}")?.Contains($"#define {symbol}", StringComparison.Ordinal) ?? false;

    private static string Join(string[] switches, params ReadOnlySpan<string> parts)
    {
        var text = new StringBuilder("#version 330 core\n");
        foreach (var word in switches)
            text.Append("#define ").Append(word).Append('\n');
        foreach (var part in parts)
            text.Append("#line 1\n").Append(part.StartsWith("Include/", StringComparison.Ordinal) ? Read(part) : part).Append('\n');
        return text.ToString();
    }

    private static string? Read(string path) => Texts.GetOrAdd(path, static at =>
    {
        using var stream = typeof(ShaderLibrary).Assembly.GetManifestResourceStream($"shaders/{at}");
        if (stream is null)
            return null;
        using var reader = new StreamReader(stream);
        return SharedParts().Replace(reader.ReadToEnd(), static part => Read($"Include/{part.Groups[1].Value}")!);
    });

    /// <summary>A line "#include Name" inserts shared code.</summary>
    [GeneratedRegex(@"^#include (\w+)\r?$", RegexOptions.Multiline)]
    private static partial Regex SharedParts();
}

namespace MorvaneWorld.Engine.Drawing;

/// <summary>How a surface blends with what is behind it.</summary>
public enum Blending
{
    Opaque,
    /// <summary>Texels with low alpha are discarded, the others are opaque.</summary>
    Cutout,
    Alpha,
    Additive,
}

/// <summary>What a material shows on the map.</summary>
public enum MapPart
{
    /// <summary>What stands still, and whatever has no part of its own.</summary>
    Scenery,
    /// <summary>What moves with the player. The shaders of monsters and people tell by themselves that these belong here.</summary>
    Figure,
    /// <summary>Icons over the map, which only clouds and the player hide.</summary>
    Icon,
    Cloud,
}

/// <summary>
/// A shader with its values. Several renderers may share a material; to change it for a single renderer use
/// <see cref="Renderer.Material"/>, which clones it.
/// </summary>
public sealed class Material : ShaderValues
{
    private readonly SortedSet<string> keywords = new(StringComparer.Ordinal);
    private int? renderQueue;

    private static readonly int ColorId = ShaderProperty.Id("_Color");

    public Material(string shader, Color? color = null)
    {
        Name = shader;
        Shader = shader;
        if (color is { } given)
            Color = given;
    }

    public string Name { get; set; }

    /// <summary>Name of the shader. It can be changed at any time and keeps the values.</summary>
    public string Shader { get; set; }

    public Blending Blending { get; set; }

    /// <summary>Whether what is behind it remains visible. Such a material casts no shadow.</summary>
    public bool IsTransparent => Blending is Blending.Alpha or Blending.Additive;

    public bool DoubleSided { get; set; }
    public bool DepthTest { get; set; } = true;

    /// <summary>Whether it writes depth. Null for the default: all materials except transparent ones do.</summary>
    public bool? DepthWrite { get; set; }

    /// <summary>Where the processor draws the map, some things are drawn apart from it.</summary>
    public MapPart MapPart { get; set; }

    /// <summary>Materials are drawn in ascending order; from 2500 on, objects are sorted from far to near.</summary>
    public int RenderQueue
    {
        get => renderQueue ?? Blending switch { Blending.Opaque => 2000, Blending.Cutout => 2450, _ => 3000 };
        set => renderQueue = value;
    }

    public Color Color
    {
        get => TryGet(ColorId, out var value) ? (Color)value : Color.White;
        set => Set(ColorId, value);
    }

    public Texture? MainTexture
    {
        get => GetTexture("_MainTex");
        set => SetTexture("_MainTex", value);
    }

    /// <summary>The enabled shader keywords, which select the shader variant.</summary>
    public string Keywords { get; private set; } = "";

    public void SetKeyword(string keyword, bool on)
    {
        if (on ? keywords.Add(keyword) : keywords.Remove(keyword))
            Keywords = string.Join(' ', keywords);
    }

    public void EnableKeyword(string keyword) => SetKeyword(keyword, true);

    public Material Clone()
    {
        var copy = new Material(Shader)
        {
            Name = Name,
            Blending = Blending,
            DoubleSided = DoubleSided,
            DepthTest = DepthTest,
            DepthWrite = DepthWrite,
            MapPart = MapPart,
            renderQueue = renderQueue,
        };
        copy.CopyFrom(this);
        foreach (var keyword in keywords)
            copy.EnableKeyword(keyword);
        return copy;
    }
}

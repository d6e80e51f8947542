namespace MorvaneWorld.Engine.Drawing;

/// <summary>How a surface blends with what is behind it.</summary>
public enum Blending
{
    Opaque,
    /// <summary>Holes where the texture is clear; otherwise opaque.</summary>
    Cutout,
    Alpha,
    Additive,
}

/// <summary>
/// A shader with its values. Renderers may share a material; to change a single renderer use a <see cref="Clone"/>, which <see
/// cref="Renderer.Material"/> makes by itself.
/// </summary>
public sealed class Material : ShaderValues
{
    private readonly SortedSet<string> keywords = new(StringComparer.Ordinal);
    private int? renderQueue;

    public Material(string shader, Color? color = null)
    {
        Name = shader;
        Shader = shader;
        if (color is { } given)
            Color = given;
    }

    public string Name { get; set; }

    /// <summary>Name of the shader; may be swapped at any time, the values stay.</summary>
    public string Shader { get; set; }

    public Blending Blending { get; set; }
    public bool DoubleSided { get; set; }
    public bool DepthTest { get; set; } = true;

    /// <summary>Transparent surfaces leave the depth as it was, unless told otherwise.</summary>
    public bool? DepthWrite { get; set; }

    /// <summary>Lower is drawn earlier. From 2500 on surfaces are drawn from far to near.</summary>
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

    /// <summary>Keywords switch parts of a shader on. The text is what the renderer finds the right program by.</summary>
    public string Keywords { get; private set; } = "";

    public bool IsKeywordEnabled(string keyword) => keywords.Contains(keyword);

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
            renderQueue = renderQueue,
        };
        copy.CopyFrom(this);
        foreach (var keyword in keywords)
            copy.EnableKeyword(keyword);
        return copy;
    }

    private static readonly int ColorId = ShaderProperty.Id("_Color");
}

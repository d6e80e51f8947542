/*
 * Holds vectors and textures in two pairs of parallel arrays, in which an id and its value share
 * an index. Names become ids through ShaderProperty, and floats, ints and colours are all stored
 * as a Vector4 by Set. Setters overwrite an existing entry or append one, and raise Revision
 * unless the stored value is already equal. Entries are not removed, so an id stays known once it
 * is set.
 */
namespace MorvaneWorld.Engine.Drawing;

/// <summary>Values that shaders read by name: those of one material, or the globals of the whole picture.</summary>
public class ShaderValues
{
    // Materials have few values, for which searching an array is faster than a dictionary.
    private int[] ids = [];
    private Vector4[] values = [];
    private int[] textureIds = [];
    private Texture?[] textures = [];

    /// <summary>Incremented on every change, so that the renderer uploads only new values.</summary>
    public int Revision { get; private set; }

    public bool HasProperty(string name) => HasProperty(ShaderProperty.Id(name));
    /// <summary>
    /// Also true for a texture that was set to null, because its id stays in the list.
    /// </summary>
    public bool HasProperty(int id) => Array.IndexOf(ids, id) >= 0 || Array.IndexOf(textureIds, id) >= 0;

    public void SetFloat(string name, float value) => Set(ShaderProperty.Id(name), new(value, 0, 0, 0));
    public void SetFloat(int id, float value) => Set(id, new(value, 0, 0, 0));
    /// <summary>
    /// Stored as a float, so integers are exact only up to 16,777,216 in magnitude.
    /// </summary>
    public void SetInt(string name, int value) => SetFloat(name, value);
    public void SetVector(string name, Vector4 value) => Set(ShaderProperty.Id(name), value);
    public void SetColor(string name, Color value) => Set(ShaderProperty.Id(name), value);
    public void SetColor(int id, Color value) => Set(id, value);

    public float GetFloat(string name) => Get(ShaderProperty.Id(name)).X;
    public float GetFloat(int id) => Get(id).X;
    public Vector4 GetVector(string name) => Get(ShaderProperty.Id(name));

    public void SetTexture(string name, Texture? texture) => SetTexture(ShaderProperty.Id(name), texture);

    public void SetTexture(int id, Texture? texture)
    {
        var at = Array.IndexOf(textureIds, id);
        if (at < 0)
        {
            at = textureIds.Length;
            textureIds = [.. textureIds, id];
            Array.Resize(ref textures, at + 1);
        }
        else if (textures[at] == texture)
            return;
        textures[at] = texture;
        Revision++;
    }

    public Texture? GetTexture(string name) => TryGetTexture(ShaderProperty.Id(name), out var texture) ? texture : null;

    /// <summary>Scale (x, y) and offset (z, w) of a texture share one vector, named after the texture with the suffix "Area".</summary>
    public void SetTextureScale(string name, Vector2 scale) => SetVector(name + "Area", Area(name) with { X = scale.X, Y = scale.Y });
    /// <summary>
    /// Keeps the scale in X and Y. With nothing set before, an offset of (0.5, 0) stores (1, 1,
    /// 0.5, 0).
    /// </summary>
    public void SetTextureOffset(string name, Vector2 offset) => SetVector(name + "Area", Area(name) with { Z = offset.X, W = offset.Y });

    public void Set(int id, Vector4 value)
    {
        var at = Array.IndexOf(ids, id);
        if (at < 0)
        {
            at = ids.Length;
            ids = [.. ids, id];
            Array.Resize(ref values, at + 1);
        }
        else if (values[at] == value)
            return;
        // A new id gets here even with a zero value, so Revision rises because HasProperty now
        // answers differently.
        values[at] = value;
        Revision++;
    }

    /// <summary>
    /// An unknown id gives zeros, like a stored zero. TryGet tells them apart.
    /// </summary>
    public Vector4 Get(int id) => TryGet(id, out var value) ? value : default;

    public bool TryGet(int id, out Vector4 value)
    {
        var at = Array.IndexOf(ids, id);
        value = at < 0 ? default : values[at];
        return at >= 0;
    }

    public bool TryGetTexture(int id, out Texture? texture)
    {
        var at = Array.IndexOf(textureIds, id);
        texture = at < 0 ? null : textures[at];
        return at >= 0;
    }

    /// <summary>
    /// Replaces all entries. The arrays are copied, so later changes to one object do not reach the
    /// other, but both refer to the same textures.
    /// </summary>
    public void CopyFrom(ShaderValues other)
    {
        ids = [.. other.ids];
        values = [.. other.values];
        textureIds = [.. other.textureIds];
        textures = [.. other.textures];
        Revision++;
    }

    /// <summary>
    /// Falls back to scale 1 and offset 0, since the zeros of Get would make the scale 0 when only
    /// an offset is set.
    /// </summary>
    private Vector4 Area(string name) => TryGet(ShaderProperty.Id(name + "Area"), out var area) ? area : new(1, 1, 0, 0);
}

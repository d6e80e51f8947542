using System.Numerics;

namespace MorvaneWorld.Engine.Drawing;

/// <summary>Values that shaders read by name: those of one material, or the globals of the whole picture.</summary>
public class ShaderValues
{
    // A material has a handful of values: walking two short arrays beats any table.
    private int[] _ids = [];
    private Vector4[] _values = [];
    private int[] _textureIds = [];
    private Texture?[] _textures = [];

    /// <summary>Counts changes, so that the renderer sends only what is new.</summary>
    public int Revision { get; private set; }

    public bool HasProperty(string name) => HasProperty(ShaderProperty.Id(name));
    public bool HasProperty(int id) => Array.IndexOf(_ids, id) >= 0 || Array.IndexOf(_textureIds, id) >= 0;

    public void SetFloat(string name, float value) => Set(ShaderProperty.Id(name), new(value, 0, 0, 0));
    public void SetInt(string name, int value) => SetFloat(name, value);
    public void SetVector(string name, Vector4 value) => Set(ShaderProperty.Id(name), value);
    public void SetColor(string name, Color value) => Set(ShaderProperty.Id(name), value);

    public float GetFloat(string name) => Get(ShaderProperty.Id(name)).X;
    public int GetInt(string name) => (int)GetFloat(name);
    public Vector4 GetVector(string name) => Get(ShaderProperty.Id(name));
    public Color GetColor(string name) => Get(ShaderProperty.Id(name));

    public void SetTexture(string name, Texture? texture)
    {
        int id = ShaderProperty.Id(name);
        int at = Array.IndexOf(_textureIds, id);
        if (at < 0)
        {
            at = _textureIds.Length;
            _textureIds = [.. _textureIds, id];
            Array.Resize(ref _textures, at + 1);
        }
        else if (_textures[at] == texture)
            return;
        _textures[at] = texture;
        Revision++;
    }

    public Texture? GetTexture(string name) => TryGetTexture(ShaderProperty.Id(name), out var texture) ? texture : null;

    /// <summary>Scale and offset of a texture are one value beside it, named like it with "Area" behind: scale in x and y, offset in z and w.</summary>
    public void SetTextureScale(string name, Vector2 scale) => SetVector(name + "Area", Area(name) with { X = scale.X, Y = scale.Y });
    public void SetTextureOffset(string name, Vector2 offset) => SetVector(name + "Area", Area(name) with { Z = offset.X, W = offset.Y });
    public Vector2 GetTextureScale(string name) => new(Area(name).X, Area(name).Y);
    public Vector2 GetTextureOffset(string name) => new(Area(name).Z, Area(name).W);

    private Vector4 Area(string name) => TryGet(ShaderProperty.Id(name + "Area"), out var area) ? area : new(1, 1, 0, 0);

    public void Set(int id, Vector4 value)
    {
        int at = Array.IndexOf(_ids, id);
        if (at < 0)
        {
            at = _ids.Length;
            _ids = [.. _ids, id];
            Array.Resize(ref _values, at + 1);
        }
        else if (_values[at] == value)
            return;
        _values[at] = value;
        Revision++;
    }

    public Vector4 Get(int id) => TryGet(id, out var value) ? value : default;

    public bool TryGet(int id, out Vector4 value)
    {
        int at = Array.IndexOf(_ids, id);
        value = at < 0 ? default : _values[at];
        return at >= 0;
    }

    public bool TryGetTexture(int id, out Texture? texture)
    {
        int at = Array.IndexOf(_textureIds, id);
        texture = at < 0 ? null : _textures[at];
        return at >= 0;
    }

    public void CopyFrom(ShaderValues other)
    {
        _ids = [.. other._ids];
        _values = [.. other._values];
        _textureIds = [.. other._textureIds];
        _textures = [.. other._textures];
        Revision++;
    }
}

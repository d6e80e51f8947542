/*
 * Resolves a shader property to a texture name and binds it to a unit, skipping calls that would
 * change nothing. Names given to Provide take precedence over the material's texture until
 * Withdraw. Other images are uploaded when first needed or when their version changes. The cached
 * bindings hold only while all binding goes through here; after other code has bound textures,
 * ResetBindings must be called.
 */
using Silk.NET.OpenGL;
using Texture = MorvaneWorld.Engine.Drawing.Texture;

namespace MorvaneWorld.Desktop.Drawing;

/// <summary>Uploads textures on first use, and tracks which texture is bound to which unit.</summary>
internal sealed class GlTextures(GL gl, GlDeletionQueue deletions)
{
    private readonly uint[] bound = new uint[16];
    private readonly Dictionary<int, (uint Name, TextureTarget Target)> fixedNames = [];
    private readonly Texture2D white = new("white", 1, 1, [255, 255, 255, 255]) { HasMipmaps = false };
    private int active = -1;

    /// <summary>Provides a texture of the renderer under a name, such as the shadow map.</summary>
    public void Provide(string name, uint texture, TextureTarget target = TextureTarget.Texture2D) =>
        fixedNames[ShaderProperty.Id(name)] = (texture, target);

    public void Withdraw(string name) => fixedNames.Remove(ShaderProperty.Id(name));

    /// <summary>Forgets the bound textures, because other code may have changed them.</summary>
    public void ResetBindings()
    {
        // Stands for an unknown binding that matches no real name, so the next Bind of each unit
        // reaches OpenGL.
        Array.Fill(bound, uint.MaxValue);
        active = -1;
    }

    public void Bind(int unit, int property, Texture? texture)
    {
        var (name, target) = fixedNames.TryGetValue(property, out var provided) ? provided : (NameOf(texture, unit), TextureTarget.Texture2D);
        // NameOf may have bound the texture already while uploading. The name alone suffices, as
        // OpenGL ties a texture to the target of its first binding.
        if (bound[unit] == name)
            return;
        Activate(unit);
        gl.BindTexture(target, name);
        bound[unit] = name;
    }

    private uint NameOf(Texture? texture, int unit)
    {
        if (texture is RenderTexture { Backing: GlPicture picture })
            return picture.Color;
        // Null, destroyed or unsupported textures become one white pixel, which leaves colours
        // unchanged where a shader multiplies by it.
        var image = texture is Texture2D { IsDestroyed: false } given ? given : white;
        if (image.Backing is not GlTexture made)
            image.Backing = made = new GlTexture(gl, deletions);
        if (made.Version != image.Version)
        {
            // Upload binds to the active unit, so the right one must be chosen first and the cache
            // updated afterwards.
            Activate(unit);
            made.Upload(image);
            bound[unit] = made.Name;
        }

        return made.Name;
    }

    private void Activate(int unit)
    {
        if (active == unit)
            return;
        gl.ActiveTexture(TextureUnit.Texture0 + unit);
        active = unit;
    }
}

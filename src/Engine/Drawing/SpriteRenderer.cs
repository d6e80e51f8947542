namespace MorvaneWorld.Engine.Drawing;

/// <summary>Draws a sprite in the 3D world, facing −z.</summary>
public sealed class SpriteRenderer : Renderer
{
    public SpriteRenderer()
    {
        SharedMaterial = new("Unlit") { Blending = Blending.Alpha, DoubleSided = true };
        CastsShadow = false;
    }

    public Texture? Sprite
    {
        get => SharedMaterial.MainTexture;
        set
        {
            Material.MainTexture = value;
            // Bitmaps start with the top row, texture coordinates of the quad at the bottom.
            Material.SetVector("_MainTexArea", value is Texture2D ? new(1, -1, 0, 1) : new(1, 1, 0, 0));
        }
    }

    public Color Color
    {
        get => SharedMaterial.Color;
        set => Material.Color = value;
    }

    /// <summary>Number of sprite pixels per metre.</summary>
    public float PixelsPerUnit { get; set; } = 100;

    public override Bounds Bounds => Shapes.Quad.Bounds.Transform(Place);

    private Matrix4x4 Place => Sprite is { } sprite
        ? Matrix4x4.CreateScale(sprite.Width / PixelsPerUnit, sprite.Height / PixelsPerUnit, 1) * Transform.World
        : Transform.World;

    protected internal override void Draw(DrawList list)
    {
        if (Sprite is not null)
            list.Draw(Shapes.Quad, SharedMaterial, Place, Object.Layer, CastsShadow, ReceivesShadow);
    }
}

namespace MorvaneWorld.Engine.Drawing;

/// <summary>A component that is visible in the 3D picture.</summary>
public abstract class Renderer : Component
{
    private Material? ownMaterial;
    private Material sharedMaterial = new("Lit");

    /// <summary>The shared material. Changing it affects all renderers that use it.</summary>
    public Material SharedMaterial
    {
        get => ownMaterial ?? sharedMaterial;
        set
        {
            sharedMaterial = value;
            ownMaterial = null;
        }
    }

    /// <summary>The renderer's own material, cloned from the shared one on first access.</summary>
    public Material Material
    {
        get => ownMaterial ??= sharedMaterial.Clone();
        set
        {
            sharedMaterial = value;
            ownMaterial = value;
        }
    }

    /// <summary>Additional passes, drawn with the mesh of a <see cref="MeshRenderer"/> or <see cref="SkinnedMeshRenderer"/>.</summary>
    public RenderPass[] Passes { get; set; } = [];

    public bool CastsShadow { get; set; } = true;
    public bool ReceivesShadow { get; set; } = true;

    /// <summary>Bounding box in world space, for culling.</summary>
    public abstract Bounds Bounds { get; }

    protected internal abstract void Draw(DrawList list);

    /// <summary>Draws something with each of its materials, even if it is currently invisible. See <see cref="RenderScene.WarmUp"/>.</summary>
    protected internal virtual void DrawSample(DrawList list)
    {
        var before = list.Commands.Length;
        Draw(list);
        if (list.Commands.Length == before)
            list.Draw(Shapes.Quad, SharedMaterial, Matrix4x4.Identity);
    }

    protected internal override void OnEnabled() => Host.Current.RenderScene.Add(this);
    protected internal override void OnDisabled() => Host.Current.RenderScene.Remove(this);
}

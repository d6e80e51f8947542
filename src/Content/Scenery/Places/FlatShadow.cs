namespace MorvaneWorld.Content.Scenery;

/// <summary>Draws an actor's skinned meshes once more, laid flat at the height of this object: a shadow without a shadow map.</summary>
public sealed class FlatShadow : Renderer
{
    private List<SkinnedMeshRenderer> skins = [];

    public Transform? Target
    {
        get;
        set => (field, skins) = (value, value?.Object.GetComponentsInChildren<SkinnedMeshRenderer>(includeInactive: true) ?? []);
    }

    /// <summary>Metres along x and z for each metre of height.</summary>
    public Vector2 Direction { get; set; } = new(0.05f, -0.26f);

    public override Bounds Bounds => skins.Count > 0 && skins[0].IsActiveAndEnabled ? skins[0].Bounds.Grow(1) : Bounds.Empty;

    /// <summary>A value of the target's material; 0 without a target.</summary>
    public float TargetValue(string name) => skins.Count > 0 && skins[0].IsActiveAndEnabled ? skins[0].SharedMaterial.GetFloat(name) : 0;

    protected override void Draw(DrawList list)
    {
        SharedMaterial.SetVector("_ShadowWay", new(Direction.X, Transform.Position.Y, Direction.Y, 0));
        SharedMaterial.SetFloat("_ShadowLoss", TargetValue("_Amount"));
        foreach (var skin in skins)
            if (skin is { IsActiveAndEnabled: true, CastsShadow: true, Mesh: { } mesh, Bones.Length: > 0 })
                list.DrawSkinned(skin.ShadowMesh ?? mesh, SharedMaterial, skin.CurrentPose(), skin.Bounds.Grow(1), Object.Layer,
                    castsShadow: false);
    }
}

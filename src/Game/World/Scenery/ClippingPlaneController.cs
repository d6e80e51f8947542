namespace MorvaneWorld.World;

/// <summary>Clips everything above a plane. The plane goes through this object, with its up axis as normal.</summary>
public sealed class ClippingPlaneController(params IReadOnlyList<Renderer> targetRenderers) : Component
{
    /// <summary>Shaders that support clipping. Others are not changed.</summary>
    public static readonly IReadOnlyList<string> CompatibleShaders = ["Creature", "CreatureOutline", "CreatureEyes", "Lit"];

    private Matrix4x4 lastPlace;

    /// <summary>Shows the inside of the clipped model.</summary>
    public bool DisableBackfaceCulling { get; init; }

    /// <summary>Draws the inside in one colour.</summary>
    public bool DrawSolidOnBackfaces { get; init; }

    public Color BackfaceColor { get; init; } = Color.Black;

    protected override void OnEnabled()
    {
        foreach (var material in Materials)
        {
            material.EnableKeyword("PLANE_CLIPPING");
            material.EnableKeyword("ALPHA_TEST_ON");
            if (!DisableBackfaceCulling)
                continue;
            material.SetInt("_Cull", 0);
            material.SetFloat("_BackfaceTexInfluence", DrawSolidOnBackfaces ? 0 : 1);
            material.SetColor("_BackfaceColor", DrawSolidOnBackfaces ? BackfaceColor : Color.Black);
        }
    }

    protected override void OnUpdate()
    {
        if (Transform.World == lastPlace)
            return;
        lastPlace = Transform.World;
        var plane = new Vector4(Transform.Up, -Vector3.Dot(Transform.Up, Transform.Position));
        foreach (var material in Materials)
            material.SetVector("_Plane", plane);
    }

    private IEnumerable<Material> Materials =>
        targetRenderers.SelectMany(renderer => renderer.Passes.Select(pass => pass.Material).Prepend(renderer.Material))
            .Where(material => CompatibleShaders.Contains(material.Shader));
}

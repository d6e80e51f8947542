using MorvaneWorld.Enviro;

namespace MorvaneWorld.Content.Scenery;

/// <summary>Draws an actor's skinned meshes again, flattened at the height of this object, as a shadow that needs no shadow map.</summary>
public sealed class FlatShadow : Renderer
{
    /// <summary>Minimum height of the light's direction, to avoid extremely long shadows.</summary>
    private const float MinLightHeight = 0.2f;

    private static readonly Vector2 TowardsViewer = new(0.05f, -0.26f);

    private List<SkinnedMeshRenderer> skins = [];

    /// <summary>Where the shadow of each skin ends.</summary>
    private List<ShaderValues> ends = [];

    public Transform? Target
    {
        get;
        set
        {
            field = value;
            skins = [.. SkinsOf(value), .. SkinsOf(value?.Object.GetComponent<ShadowCompanion>()?.Other)];
            ends = [.. skins.Select(_ => new ShaderValues())];
        }
    }

    /// <summary>Distance from the actor at which its shadow has faded, in metres.</summary>
    public float Size { get; set; } = float.PositiveInfinity;

    /// <summary>From 0 to 1. Clouds and fog weaken it.</summary>
    public float Strength { get; private set; } = 1;

    /// <summary>Its forward axis is the light's direction. Without one, the shadow points towards the viewer.</summary>
    public Transform? LightSource { get; set; }

    public override Bounds Bounds => skins.Count > 0 && skins[0].IsActiveAndEnabled ? WithShadow(skins[0].Bounds) : Bounds.Empty;

    /// <summary>Offset of the shadow along x and z per metre of height.</summary>
    private Vector2 Direction =>
        LightSource?.Forward is { } way ? new Vector2(way.X, way.Z) / Math.Max(-way.Y, MinLightHeight) : TowardsViewer;

    public void SetWeather(PlaceWeather weather) => Strength = 1 - 0.6f * Math.Max(weather.Overcast, 0.7f * weather.Fog);

    /// <summary>Returns a material property of the target, or 0 without a target.</summary>
    public float TargetValue(string name) => skins.Count > 0 && skins[0].IsActiveAndEnabled ? skins[0].SharedMaterial.GetFloat(name) : 0;

    private static List<SkinnedMeshRenderer> SkinsOf(Transform? actor) =>
        actor?.Object.GetComponentsInChildren<SkinnedMeshRenderer>(includeInactive: true) ?? [];

    protected override void Draw(DrawList list)
    {
        var direction = Direction;
        SharedMaterial.SetVector("_ShadowWay", new(direction.X, Transform.Position.Y, direction.Y, 0));
        SharedMaterial.SetFloat("_ShadowLoss", TargetValue("_Amount"));
        for (var i = 0; i < skins.Count; i++)
        {
            if (skins[i] is not { IsActiveAndEnabled: true, CastsShadow: true, Mesh: { } mesh, Bones.Length: > 0 } skin)
                continue;
            var body = skin.Bones[0].Position;
            ends[i].SetVector("_ShadowEnd", new(body.X, body.Z, 1 / Size, Strength));
            list.DrawSkinned(skin.ShadowMesh ?? mesh, SharedMaterial, skin.CurrentPose(), WithShadow(skin.Bounds), Object.Layer,
                castsShadow: false, overrides: ends[i]);
        }
    }

    private Bounds WithShadow(Bounds actor) => actor.Grow(1 + actor.Size.Y * Direction.Length());
}

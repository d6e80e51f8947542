/*
 * Turns a table of bomb kinds into templates that can be thrown. AddTo registers one template per
 * row, whose mesh is modelled first and then shared by the objects that Build assembles: body,
 * collider, model, fuse, effects and behaviour. Explosion derives the burst from the row's colours
 * and counts, and serves both Build and the gallery's Explosions.
 */
using MorvaneWorld.Combat;
using MorvaneWorld.Content.Sounds;
using MorvaneWorld.Items;
using static MorvaneWorld.Content.Combat.Bursts;

namespace MorvaneWorld.Content.Combat;

/// <summary>The templates of the catalogue's bombs.</summary>
public static class BombAssets
{
    /// <summary>
    /// Models have a radius of about 1, so this is both their scale and the radius of the collider.
    /// Using one value keeps the visible size and the collision in step.
    /// </summary>
    private const float Radius = 0.1f;

    /// <summary>
    /// Sample builds the first row, so keep a bomb with flames there: with a count of 0, Tongues
    /// emits nothing. A burst holds at most 120 particles, the limit set in Bursts, so more sparks
    /// than that would have no effect.
    /// </summary>
    private static readonly Kind[] Kinds =
    [
        new("bomb_tar_pot", BombModels.TarPot, "FF9A3C", ["FFD060", "E86018", "6A4444", "4A3C44", "3A343C"], Flames: 16),
        new("bomb_saints_sneeze", BombModels.SaintsSneeze, "D8E8FF", ["FFFFFF", "E4EEFA", "B4C4DC", "8494B4"], Sparks: 110),
        new("bomb_tinkers_goodbye", BombModels.TinkersGoodbye, "FFD070", ["FFF2C0", "F0A040", "8A8078", "55525A"], Sparks: 120),
        new("bomb_doorstopper", BombModels.Doorstopper, "E8DCC0", ["FFFFFF", "DCCCA8", "B09C78", "84745C"], Sparks: 25),
        new("bomb_nothing_in_particular", BombModels.NothingInParticular, "B080FF", ["F0E0FF", "A068F0", "502C90", "14101C"], IsNullsteel: true),
    ];

    /// <summary>Thrown from the left hand near the camera. Explodes while it is still close to the object that it has hit.</summary>
    public static BombSettings Settings => new() { BombPosition = new(260, 380, 0.7f), ExplosionDelay = 0.25f, MinimumBombAngle = 48 };

    public static void AddTo(AssetTable table)
    {
        foreach (var kind in Kinds)
        {
            // Works in two steps. The outer function does the costly modelling, and the template
            // it returns only assembles objects around that mesh.
            table.Add<Template>(AssetsPaths.GetPathForCustomizationElement(typeof(Bomb), kind.Slug), () =>
            {
                var builder = new MeshBuilder();
                kind.Model(builder);
                var mesh = builder.Build(kind.Slug);
                return () => Build(kind, mesh);
            });
        }
    }

    /// <summary>A bomb with all materials that bombs use, for compiling shaders.</summary>
    public static SceneObject Sample() => Build(Kinds[0], Shapes.Sphere);

    /// <summary>The explosions of all bombs, for the gallery.</summary>
    public static IEnumerable<SceneObject> Explosions() =>
        Kinds.Select(kind => Group(kind.Slug, null, playsAtOnce: false, Explosion(kind)).Object);

    private static SceneObject Build(Kind kind, Mesh mesh)
    {
        var root = new SceneObject(kind.Slug);
        var model = new SceneObject("Model", root).Add(new MeshRenderer { Mesh = mesh, SharedMaterial = new("Thrown"), CastsShadow = false });
        // Only the model is scaled. The collider and the explosion belong to the root and keep
        // their real sizes.
        model.Transform.LocalScale = new(Radius);
        // Turns one-shot sparks into a steady stream: no burst, but 140 per second in a loop. With
        // a life of at most 0.55 s, about 77 are alive at once, below the limit of 120.
        var fuse = Group("Fuse", model.Object, playsAtOnce: false, Sparks(kind.Light, 0, 1.1f, 0.03f) with { Rate = 140, Loops = true });
        // In the model's units, so 1.5 is 0.15 above the bomb's centre after scaling.
        fuse.Transform.LocalPosition = new(0, 1.5f, 0);

        var parts = new BombParts(
            root.Add(new ThrownBody { Bounciness = 0.15f, Friction = 0.5f }),
            root.Add(new SphereCollider { Radius = Radius }),
            model,
            fuse,
            OnExplodeVFX: Group("Explosion", root, playsAtOnce: false, Explosion(kind)),
            DecalVFX: Group("Contact", root, playsAtOnce: false, Flash(kind.Light, 0.5f), Sparks(kind.Light, 16, 2.5f, 0.025f)),
            OnThrowSFX: SoundAssets.Get("bomb_throw"),
            OnDestroySFX: SoundAssets.Get("bomb_explosion"));
        // The type argument is needed, because the two behaviours have no common type that the
        // compiler could infer from the choice.
        var bomb = root.Add<BombBehaviour>(kind.IsNullsteel ? new NullsteelBombBehaviour(parts) : new DamageBombBehaviour(parts));
        root.Add(new UITagBasedBomb()).Setup(bomb, model.Object, UITagsManager.Bomb);
        return root;
    }

    /// <summary>
    /// The first plan becomes the root of the group and the others its children.
    /// </summary>
    private static ParticlePlan[] Explosion(Kind kind) =>
    [
        Billows(22, 3.6f, 0.7f, 0.85f, kind.Cloud),
        Tongues(kind.Flames, 3.2f, 0.9f, 0.6f),
        Ring(kind.Light, 3.2f, 0.4f),
        Sparks(kind.Light, kind.Sparks, 8, 0.03f),
        Flash(kind.Light, 2.4f, 0.2f),
    ];

    /// <param name="Light">Colour of fuse, flash and sparks.</param>
    /// <param name="Cloud">Colours of the cloud over its lifetime.</param>
    private sealed record Kind(
        string Slug, Action<MeshBuilder> Model, string Light, string[] Cloud, int Sparks = 60, int Flames = 0, bool IsNullsteel = false);
}

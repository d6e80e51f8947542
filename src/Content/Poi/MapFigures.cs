using MorvaneWorld.Content.Character;
using MorvaneWorld.Content.Creatures;
using MorvaneWorld.Content.Sounds;
using MorvaneWorld.Encounter;
using MorvaneWorld.Enviro;
using MorvaneWorld.Poi;

namespace MorvaneWorld.Content.Poi;

/// <summary>Adds the components and scale that a life-sized model needs as a view on the map.</summary>
public static class MapFigures
{
    public const string SignpostAddress = AssetsPaths.MAP_ASSETS_PATH + "/quest/prefab_signpost.prefab";

    /// <summary>Size in metres, in range and at the initial zoom.</summary>
    public const float IconSize = 9.5f;

    /// <summary>
    /// Minimum and maximum mean of height and width, in life-sized metres. Smaller monsters are enlarged, so that they are visible between
    /// houses, and larger ones reduced, so that they do not cover a whole block.
    /// </summary>
    private const float MinMonsterSize = 1.9f, MaxMonsterSize = 2.4f;

    /// <summary>Effect id in the taunt's animation event.</summary>
    private const int TauntEffect = 1;

    public static Template Monster(string slug) => () =>
    {
        var monster = Creature(slug);
        var taunt = SoundAssets.Find(MonsterVoices.NameOf(slug, MonsterSound.Taunt));
        monster.Add(new FxController { Effects = taunt is null ? [] : [new(TauntEffect, [], [taunt])] });
        monster.Add(new PlayAudioPOIControllerBehaviourMono(SoundAssets.AddressOf(slug, MonsterSound.Idle)));
        monster.Add(new DissolveChanger(new DissolveSettings
        {
            AnimationCurve = Curve.Linear((0, 0), (1.3f, 0), (2.9f, 1)),
            AudioEvent = SoundAssets.Get("monster_vanishes"),
            AudioTriggerThreshold = 1.3f,
        }));
        return monster;
    };

    /// <summary>The view of all monsters while the player is cursed: a black shape in green smoke.</summary>
    public static Template CursedForm()
    {
        const string body = "toll_keeper";
        CreatureTemplate.Prepare(body, coarse: true);
        return () =>
        {
            var form = Creature(body);
            var skin = form.GetComponentInChildren<SkinnedMeshRenderer>(includeInactive: true)!.SharedMaterial;
            skin.SetColor("_FadeColor", Color.FromHex("07140E").WithAlpha(0.92f));
            skin.SetFloat("_diffuseBlendAmount", 1);
            PoiEffects.CurseSmoke(form);
            return form;
        };
    }

    public static Template Herb(Template plant) => () =>
    {
        var herb = plant();
        herb.Add(new IconPOIControllerBehaviourMono(
            new("icon_marker_herb", default, IconSize * 0.75f / PoiFeature.Settings.HerbsOnMapScaleFactor)));
        return herb;
    };

    /// <summary>Converts the model of a person or prop into a clickable quest point.</summary>
    /// <param name="height">Height of the model, in life-sized metres.</param>
    /// <param name="sound">The address of a sound that it makes while the player is in range.</param>
    public static Template QuestPoint(Template model, float height = 1.85f, float radius = 0.5f, string? sound = null) => () =>
    {
        var point = model();
        if (sound is not null)
            point.Add(new PlayAudioPOIControllerBehaviourMono(sound));
        point.Add(new CapsuleCollider { Center = new(0, height / 2, 0), Height = height, Radius = radius });
        foreach (var renderer in point.GetComponentsInChildren<Renderer>(includeInactive: true))
        {
            if (renderer.SharedMaterial.RenderQueue is >= CreatureTemplate.BodyQueue and < Visibility.AfterSilhouette)
                renderer.Material.RenderQueue += Visibility.AfterSilhouette - CreatureTemplate.BodyQueue;
        }

        return point;
    };

    /// <summary>The default view of quest points.</summary>
    public static SceneObject Signpost()
    {
        var builder = new MeshBuilder { Color = Color.FromHex("8A857A") };
        builder.Lathe([new(0.34f, 0), new(0.3f, 0.14f), new(0.16f, 0.22f), new(0, 0.22f)], 7);
        builder.Color = Color.FromHex("6E4E32");
        builder.Slab([(0, 0.07f), (1.55f, 0.06f), (1.66f, 0.01f)], 1, 1);
        foreach (var (height, turn, tilt) in (ReadOnlySpan<(float, float, float)>)[(1.38f, 0.25f, 0.07f), (1.1f, 2.7f, -0.05f)])
        {
            builder.Transform = Matrix4x4.CreateRotationZ(tilt - MathF.PI / 2) * Matrix4x4.CreateRotationY(
                turn) * Matrix4x4.CreateTranslation(0, height, 0);
            builder.Color = Color.FromHex("C79A5E");
            builder.Slab([(-0.22f, 0.11f), (0.5f, 0.11f), (0.68f, 0.005f)], 1, 0.75f);
        }

        builder.Transform = Matrix4x4.Identity;
        builder.Color = Palette.Bone;
        builder.Box(new(0, 0.72f, 0.08f), new(0.26f, 0.34f, 0.02f));
        var post = new SceneObject("Signpost");
        post.Add(new MeshRenderer { Mesh = builder.Build("Signpost") });
        return QuestPoint(() => post, 1.66f)();
    }

    /// <summary>The model alone, in the size relative to other figures.</summary>
    internal static SceneObject Creature(string slug)
    {
        var creature = CreatureTemplate.Build(slug, coarse: true);
        var bounds = CreatureLibrary.Mesh(slug, coarse: true).Bounds;
        var width = Math.Max(bounds.Size.X, bounds.Size.Z);
        var height = bounds.Size.Y;
        var size = (width + height) / 2;
        creature.Transform.LocalScale = new(Math.Clamp(size, MinMonsterSize, MaxMonsterSize) / size * CreatureLibrary.Find(slug).MapScale);
        creature.Add(new CapsuleCollider { Center = bounds.Center, Radius = width * 0.4f, Height = height });
        // A dying monster has none of the behaviours that turn the others.
        creature.Add(new LookAtPlayerPOIControllerBehaviourMono(POIInvokeTime.OnViewCreated));
        return creature;
    }
}

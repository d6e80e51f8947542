using MorvaneWorld.Combat;
using MorvaneWorld.Content.Creatures;
using MorvaneWorld.Encounter;
using MorvaneWorld.Enviro;
using MorvaneWorld.World;

namespace MorvaneWorld.Content.Combat;

/// <summary>
/// A monster's high-quality model with all components for fights. The fight positions the root and rotates it towards the camera. Size and
/// stance are defined by its <see cref="Framing"/>, and applied to a child object.
/// </summary>
public static class FightingMonster
{
    /// <summary>Slow. Can be called from any thread.</summary>
    public static Template Of(string slug)
    {
        var framing = Framing.Of(slug);
        MonsterEffects.Prepare(slug);
        SwordAssets.PrepareSample();
        return () => Build(slug, framing);
    }

    private static SceneObject Build(string slug, Framing framing)
    {
        var monster = CreatureTemplate.Build(slug);
        var parts = monster.Transform.Children.ToList();
        var recoil = new SceneObject("Recoil", monster).Add(new BodyRecoil());
        var stance = new SceneObject("Stance", recoil.Object).Transform;
        parts.ForEach(part => part.SetParent(stance, keepWorldPose: false));
        stance.LocalPosition = new(-framing.Position.X, 0, 0);
        stance.LocalEulerAngles = new(0, framing.Turn - 180, 0);
        stance.LocalScale = new(framing.Scale);

        var reach = framing.Position.Z - framing.Face.Z;
        var wound = Point("Look point", new(0, framing.ChestHeight, reach * 0.8f + 0.15f));
        wound.Object.Tag = LookAtHelper.LOOK_AT_BONE_TAG;

        monster.Add(new CapsuleCollider { Center = new(0, framing.Top / 2, reach / 2), Radius = 0.6f, Height = framing.Top });
        monster.Add(new CameraTrackingHelper
        {
            // The camera is level while idle, and follows the head slightly during attacks.
            CameraIdleTarget = Point("Eye level", new(-Framing.LookAside * framing.Position.Z, Framing.EyeHeight, 0)),
            CameraAttackTarget = monster.Find("head")!.Transform,
            SimpleAttack = true,
            AttackWeight = 0.22f,
        });
        monster.Add(new EnemyAnimationEvents());
        var effects = monster.Add(MonsterEffects.For(slug, wound));
        MonsterEffects.AddClods(slug, monster, framing.ChestHeight);
        GhostEffects.AddTo(monster, slug);
        if (CreatureLibrary.Find(slug).RiseSeconds is > 0 and var seconds)
            AddRising(monster, stance, framing.Top, seconds, effects);
        if (CreatureLibrary.Find(slug).Mist > 0)
            monster.Add(new DissolveChanger(new() { AnimationCurve = Curve.Linear((0, 0), (0.8f, 0), (2.1f, 1)) }));
        return monster;

        Transform Point(string name, Vector3 position)
        {
            var point = new SceneObject(name, monster).Transform;
            point.LocalPosition = position;
            return point;
        }
    }

    /// <summary>Cuts the buried part at the ground, because a camera picture has no ground that would hide it.</summary>
    private static void AddRising(SceneObject monster, Transform body, float height, float seconds, EncounterSpecialFxController effects)
    {
        monster.Add(new RisingBody(monster.Require<Animator>(), body, height, seconds) { Started = () => MonsterEffects.PlayRising(effects) });
        var ground = new SceneObject("Ground", monster);
        ground.Transform.LocalEulerAngles = new(180, 0, 0);
        ground.Add(new ClippingPlaneController(monster.GetComponentInChildren<SkinnedMeshRenderer>()!));
    }
}

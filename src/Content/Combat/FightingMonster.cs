using MorvaneWorld.Combat;
using MorvaneWorld.Content.Creatures;
using MorvaneWorld.Core;
using MorvaneWorld.World;

namespace MorvaneWorld.Content.Combat;

/// <summary>A monster's fine model with all that a fight needs on it.</summary>
public static class FightingMonster
{
    public static Template Of(string slug) => () =>
    {
        var monster = CreatureTemplate.Build(slug);
        var bounds = CreatureLibrary.Mesh(slug).Bounds;
        monster.Add(new CapsuleCollider { Center = bounds.Center, Radius = Math.Max(bounds.Size.X, bounds.Size.Z) * 0.35f, Height = bounds.Size.Y });
        var chest = new SceneObject("Look point", monster) { Tag = LookAtHelper.LOOK_AT_BONE_TAG };
        chest.Transform.LocalPosition = new(0, bounds.Size.Y * 0.6f, 0);
        monster.Add(new CameraTrackingHelper { CameraIdleTarget = chest.Transform });
        monster.Add(new EnemyAnimationEvents());
        return monster;
    };
}

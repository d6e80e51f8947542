using MorvaneWorld.Content.Creatures;
using MorvaneWorld.Content.Effects;
using MorvaneWorld.Content.Scenery;
using static MorvaneWorld.Content.Combat.Bursts;

namespace MorvaneWorld.Content.Combat;

/// <summary>What surrounds a ghost in a fight: light on the ground, and rain below the cloud of the widow.</summary>
internal static class GhostEffects
{
    /// <summary>In the units of the widow's body.</summary>
    private static readonly Vector3 BelowCloud = new(0, 1.14f, -0.02f);

    private static readonly ParticlePlan Rain = new()
    {
        Material = ParticleEffects.Blots,
        Shape = EmitterShape.Box,
        Area = new(0.62f, 0.04f, 0.36f),
        Rate = 26,
        MaxParticles = 40,
        Life = (0.55f, 0.8f),
        Speed = (0, 0.1f),
        Size = (0.014f, 0.026f),
        Gravity = new(0, -6.5f, 0),
        Stretch = 0.035f,
        Color = ParticleEffects.Fade(("C8F6FF", 0.9f), ("90E8FF", 0.9f), ("60B8E0", 0)),
    };

    public static void AddTo(SceneObject monster, string slug)
    {
        if (CreatureLibrary.Find(slug).Mist <= 0)
            return;
        monster.Add(new GhostLight(monster.GetComponentInChildren<SkinnedMeshRenderer>()!));
        if (slug == "rain_widow")
            Group("Rain", monster.Find("hips"), playsAtOnce: true, Rain).Transform.LocalPosition = BelowCloud;
    }
}

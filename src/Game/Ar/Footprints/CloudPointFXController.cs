/*
 * Plays a reusable effect that Spawn places and activates. OnUpdate then ages it, shrinks it and
 * deactivates its object, which frees it for the next Spawn.
 */
using MorvaneWorld.Items;

namespace MorvaneWorld.Ar;

/// <summary>The particle effect at a feature point. It shrinks and deactivates itself.</summary>
public sealed class CloudPointFXController(ParticleSystem particles) : UITagBasedObject
{
    private const float DESPAWN_TIME = 0.7f;
    private const float ShrinkTime = 0.5f;

    private float age;

    public void Spawn(Vector3 position)
    {
        age = 0;
        Transform.Position = position;
        Object.ActiveSelf = true;
        // The last use left the particles shrunk, so they need their full size again.
        particles.ScaleAll(1);
        Refresh();
    }

    public override void Refresh()
    {
        if (ShouldBeVisible())
            particles.Restart();
        else
            particles.StopAndClear();
    }

    protected override void OnUpdate()
    {
        age += Host.Current.Clock.FrameTime;
        // The scale is 1 until 0.7 s, 0.5 at 0.95 s and 0 at 1.2 s, when the object is
        // deactivated.
        if (age > DESPAWN_TIME)
            particles.ScaleAll(Math.Max(0, 1 - (age - DESPAWN_TIME) / ShrinkTime));
        Object.ActiveSelf = age < DESPAWN_TIME + ShrinkTime;
    }
}

/*
 * Plays the bomb explosions and then the sign effects in an endless loop, in front of a fight
 * camera in the churchyard. Show creates each effect when its turn comes, and Play places, starts
 * and later removes it.
 */
using System.Collections;
using MorvaneWorld.Combat;
using MorvaneWorld.Content.Creatures;
using MorvaneWorld.Content.Gallery;
using MorvaneWorld.Content.Scenery;
using MorvaneWorld.World;

namespace MorvaneWorld.Content.Combat;

public sealed class BurstPage : GalleryEntry
{
    private const float SecondsPerBurst = 1.2f;
    private static readonly Vector3 Wound = new(-0.1f, 0.9f, 3.2f);

    public override string Name => "bursts";

    public override string About => "The effects of all bombs and signs, one after the other";

    public override void Open()
    {
        Places.All["churchyard"].Copy().Require<PlaceLook>().Set(TimeOfDay.Day, WeatherControl.SelWeather.Default);
        RoutineRunner.PlayRoutine(Show(Framing.CreateCamera().Transform));
    }

    private static IEnumerator Show(Transform camera)
    {
        while (true)
        {
            // The sequence is lazy, so each explosion is built just before it plays, and anew in
            // every round.
            foreach (var explosion in BombAssets.Explosions())
                yield return Play(explosion, Wound);
            foreach (var sign in (Template[])[SignEffects.Push, SignEffects.Fire, SignEffects.ShieldRises, SignEffects.ShieldBreaks])
            {
                var effect = sign.Copy(camera);
                yield return Play(effect, camera.Position + effect.Require<SignVfx>().Position);
            }
        }
    }

    private static object Play(SceneObject effect, Vector3 position)
    {
        effect.Transform.Position = position;
        // Explosions do not start by themselves. The loop already visits nested systems, so
        // playing children too would start them twice.
        foreach (var particles in effect.GetComponentsInChildren<ParticleSystem>())
            particles.Play(withChildren: false);
        // Removal and wait take equally long, so effects do not pile up.
        effect.Destroy(SecondsPerBurst);
        return Wait.Seconds(SecondsPerBurst);
    }
}

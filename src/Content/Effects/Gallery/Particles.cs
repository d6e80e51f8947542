/*
 * Builds a night scene once, with a point light, five logs and two placed effects, then leaves a
 * component on the camera object to spawn bursts in an endless routine.
 */
using System.Collections;
using MorvaneWorld.Content.Gallery;
using MorvaneWorld.World;

namespace MorvaneWorld.Content.Effects;

public sealed class Particles : GalleryEntry
{
    public override string Name => "particles";

    public override string About => "A fire at night, fireflies, and every burst of the game in turn";

    public override void Open()
    {
        var camera = Stage.Build(5.2f, 0.9f, TimeOfDay.Night);
        Host.Current.RenderScene.Lighting.PointLights.Add(new(new(0, 0.7f, 0), Color.FromHex("FF9A48"), 5, 3));

        var wood = new Material("Lit", Color.FromHex("4A3424"));
        for (var i = 0; i < 5; i++)
        {
            var log = new SceneObject("Log").Add(new MeshRenderer { Mesh = Shapes.Box, SharedMaterial = wood });
            log.Transform.LocalScale = new(0.09f, 0.09f, 0.62f);
            // Heading and offset share the 72 degree step, so five logs close the circle; i = 2
            // sits at 144 degrees.
            log.Transform.EulerAngles = new(-24, i * 72, 0);
            log.Transform.Position = Vector3.Transform(new(0, 0.12f, -0.16f), Rotation.Euler(0, i * 72, 0));
        }

        ParticleEffects.Campfire.Copy().Transform.Position = new(0, 0.12f, 0);
        ParticleEffects.Fireflies.Copy().Transform.Position = new(0, 0.9f, 2);
        camera.Object.Add(new Bursts());
    }

    private sealed class Bursts : Component
    {
        private static readonly Template[] Shown =
            [ParticleEffects.Appearing, ParticleEffects.Sign, ParticleEffects.Explosion, ParticleEffects.Blood, ParticleEffects.Dust];

        protected override void OnStarted() => StartRoutine(Show());

        private IEnumerator Show()
        {
            for (var i = 0; ; i++)
            {
                var burst = Shown[i % Shown.Length].Copy();
                // Sides alternate while the five templates cycle, so each one swaps sides every
                // round: the first appears at 1.1 for i = 0 and at -1.1 for i = 5.
                burst.Transform.Position = new(i % 2 == 0 ? 1.1f : -1.1f, 0.5f, 0.8f);
                burst.Destroy(4);
                // The loop has no end condition; without this yield it would never hand control
                // back.
                yield return Wait.Seconds(1.6f);
            }
        }
    }
}

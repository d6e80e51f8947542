/*
 * Shows CubicLookAtWireframe with eyes as its points. Open creates a flying ball and 27 eyes under
 * one parent, then hands the eyes to the wireframe. In each frame Flying moves the ball and
 * Breathing changes the size of the cube, and afterwards Looking turns the eyes to the ball.
 */
using MorvaneWorld.Content.Gallery;
using MorvaneWorld.World;

namespace MorvaneWorld.Content.World;

/// <summary>Shows the points of a cubic lattice, which grows and shrinks, as eyes.</summary>
public sealed class LatticePage : GalleryEntry
{
    public override string Name => "lattice";

    public override string About => "A cube of 27 eyes that look at a flying point";

    public override void Open()
    {
        var fly = new SceneObject("Fly");
        fly.Transform.LocalScale = Vector3.One * 0.07f;
        fly.Add(new MeshRenderer { Mesh = Shapes.Sphere, SharedMaterial = new("Unlit", Color.FromHex("FFE08A")) });
        fly.Add(new Flying());

        var middle = new SceneObject("Lattice");
        middle.Transform.Position = new(0, 1.3f, 0);
        // 27 eyes fill a cube of 3 by 3 by 3. ToList matters because Select is lazy: each further
        // pass over the query would create the eyes again.
        var eyes = Enumerable.Range(0, 27).Select(_ => Eye(middle, fly.Transform)).ToList();
        middle.Add(new Breathing(middle.Add(new CubicLookAtWireframe(0.5f, eyes))));
        Stage.Build(distance: 5.5f, height: 1.3f);
    }

    private static Transform Eye(SceneObject lattice, Transform seen)
    {
        var eye = new SceneObject("Eye", lattice);
        eye.Add(new Looking(seen));
        // Each smaller ball sits further forward so that it shows through the one before. With a
        // sphere mesh one unit across, the fronts lie at 0.1, 0.117 and 0.124 from the eye's
        // centre.
        Ball("White", "F4ECDC", 0, 0.2f);
        Ball("Iris", "C8842C", 0.052f, 0.13f);
        Ball("Pupil", "14100C", 0.084f, 0.08f);
        return eye.Transform;

        void Ball(string name, string color, float forward, float size)
        {
            var ball = new SceneObject(name, eye);
            ball.Transform.LocalPosition = Vector3.UnitZ * forward;
            ball.Transform.LocalScale = Vector3.One * size;
            ball.Add(new MeshRenderer { Mesh = Shapes.Sphere, SharedMaterial = new("Lit", Color.FromHex(color)) });
        }
    }

    private sealed class Looking(Transform seen) : Component
    {
        /// <summary>
        /// Runs in the late update, so the ball and the lattice already have their places for this
        /// frame.
        /// </summary>
        protected override void OnLateUpdate() => Transform.LookAt(seen.Position);
    }

    private sealed class Flying : Component
    {
        protected override void OnUpdate()
        {
            var time = (float)Host.Current.Clock.GameTime;
            Transform.Position = new(MathF.Sin(time * 0.9f) * 1.6f, 1.5f + MathF.Sin(time * 1.7f) * 0.7f, -1.6f + MathF.Cos(time * 0.9f) * 0.5f);
        }
    }

    private sealed class Breathing(CubicLookAtWireframe lattice) : Component
    {
        protected override void OnUpdate()
        {
            // Swings between 0.4 and 0.6, around the size that Open gave the wireframe.
            lattice.CubeSize = 0.5f + 0.1f * MathF.Sin((float)Host.Current.Clock.GameTime);
            lattice.ResizeCube();
        }
    }
}

/*
 * Carries one cast result by value; Object is looked up through the collider.
 */
namespace MorvaneWorld.Engine.Physics;

public readonly record struct RayHit(Collider Collider, float Distance, Vector3 Point, Vector3 Normal)
{
    public SceneObject Object => Collider.Object;
}

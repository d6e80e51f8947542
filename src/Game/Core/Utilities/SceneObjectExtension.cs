using System.Collections;

namespace MorvaneWorld.Core;

public static class SceneObjectExtension
{
    /// <summary>Switches the object off after some seconds of game time.</summary>
    public static void Disable(this SceneObject? sceneObject, float delay)
    {
        if (sceneObject is not null)
            RoutineRunner.PlayRoutine(Steps());

        IEnumerator Steps()
        {
            yield return Wait.Seconds(delay);
            sceneObject.ActiveSelf = false;
        }
    }

    /// <summary>Stands exactly as its parent does.</summary>
    public static void Reset(this Transform transform)
    {
        transform.LocalPosition = Vector3.Zero;
        transform.LocalRotation = Quaternion.Identity;
        transform.LocalScale = Vector3.One;
    }

    public static void SetParentAndResetScale(this SceneObject sceneObject, Transform parent)
    {
        sceneObject.Transform.SetParent(parent);
        sceneObject.Transform.LocalScale = Vector3.One;
    }

    /// <summary>Turns to the target without looking up or down.</summary>
    public static void LookAtYRotation(this Transform transform, Transform target) =>
        transform.LookAt(target.Position with { Y = transform.Position.Y });

    public static void SetLayersRecursive(this SceneObject sceneObject, int layer)
    {
        foreach (var each in sceneObject.SelfAndDescendants(includeInactive: true))
            each.Layer = layer;
    }

    /// <summary>Whether the other object stands somewhere above this one.</summary>
    public static bool CheckParentRecursive(this SceneObject sceneObject, SceneObject search)
    {
        for (var at = sceneObject.Parent; at is not null; at = at.Parent)
        {
            if (at == search)
                return true;
        }

        return false;
    }

    public static void ReverseChildren(this Transform transform)
    {
        for (var i = 1; i < transform.Children.Count; i++)
            transform.Children[i].SiblingIndex = 0;
    }

    /// <summary>
    /// Where a mark for something stands on the screen, from 0 to 1. What lies behind the camera counts as just before
    /// it, so that the mark points the right way.
    /// </summary>
    public static Vector2 WorldToScreenPointProjected(this Camera camera, Vector3 worldPos)
    {
        var (eye, forward) = (camera.Transform.Position, camera.Transform.Forward);
        var depth = Vector3.Dot(forward, worldPos - eye);
        if (depth <= 0)
            worldPos -= forward * depth * 1.01f;
        var seen = camera.WorldToViewport(worldPos);
        return new Vector2(seen.X, seen.Y);
    }
}

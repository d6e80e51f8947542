using System.Collections;

namespace MorvaneWorld.Core;

public static class SceneObjectExtension
{
    /// <summary>Deactivates the object after some seconds of game time.</summary>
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

    /// <summary>Resets the local position, rotation and scale.</summary>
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

    /// <summary>Turns horizontally to face the target.</summary>
    public static void LookAtYRotation(this Transform transform, Transform target) =>
        transform.LookAt(target.Position with { Y = transform.Position.Y });

    public static void SetLayersRecursive(this SceneObject sceneObject, int layer)
    {
        foreach (var each in sceneObject.SelfAndDescendants(includeInactive: true))
            each.Layer = layer;
    }

    /// <summary>Whether the other object is an ancestor of this one.</summary>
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
    /// Screen position from 0 to 1 for a marker. Points behind the camera are projected as if just in front of it, so that the marker is on
    /// the correct side.
    /// </summary>
    public static Vector2 WorldToScreenPointProjected(this Camera camera, Vector3 worldPos)
    {
        var eye = camera.Transform.Position;
        var forward = camera.Transform.Forward;
        var depth = Vector3.Dot(forward, worldPos - eye);
        if (depth <= 0)
            worldPos -= forward * depth * 1.01f;
        var seen = camera.WorldToViewport(worldPos);
        return new Vector2(seen.X, seen.Y);
    }
}

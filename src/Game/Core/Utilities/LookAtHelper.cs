namespace MorvaneWorld.Core;

/// <summary>A model that provides its own look-at target.</summary>
public interface ITrackingTarget
{
    void Initialize();

    Transform GetTrackingTarget();
}

/// <summary>Finds the point of a model that cameras and characters look at.</summary>
public static class LookAtHelper
{
    public const string LOOK_AT_BONE_TAG = "Camera Tracking";

    public static Transform? GetModelBoneToLookAt(SceneObject model)
    {
        if (model.GetComponentInChildren<ITrackingTarget>() is not { } helper)
            return GetTaggedLookAt(model);
        helper.Initialize();
        return helper.GetTrackingTarget();
    }

    public static Transform? GetTaggedLookAt(SceneObject model) =>
        model.FindByTag(LOOK_AT_BONE_TAG, includeInactive: true)?.Transform;
}

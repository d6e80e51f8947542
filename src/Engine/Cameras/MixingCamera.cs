/*
 * Folds the states of the weighted child cameras into one running average, which becomes this
 * camera's state; with nothing to blend it refreshes like an ordinary virtual camera.
 */
namespace MorvaneWorld.Engine.Cameras;

/// <summary>Blends the virtual cameras below its object by their weights.</summary>
public sealed class MixingCamera : VirtualCamera
{
    public const int MaxCameras = 8;

    private readonly float[] weights = new float[MaxCameras];

    /// <summary>By the index of the child.</summary>
    public float GetWeight(int camera) => weights[camera];

    public void SetWeight(int camera, float weight) => weights[camera] = MathF.Max(0f, weight);

    internal override void Refresh(float frameTime)
    {
        var sum = 0f;
        var index = 0;
        CameraState mixed = default;
        for (var i = 0; i < Transform.Children.Count; i++)
        {
            if (Transform.Children[i].Object.GetComponent<VirtualCamera>() is not { } camera)
                continue;
            if (index == MaxCameras)
                break;
            // The index advances for disabled and weightless cameras too, so each keeps its slot.
            // Children without a virtual camera take none.
            var weight = weights[index++];
            if (weight <= 0f || !camera.IsActiveAndEnabled)
                continue;
            camera.Refresh(frameTime);
            sum += weight;
            // Weights 1, 1 and 2 mix in at shares 1, 1/2 and 1/2, which leaves 1/4, 1/4 and 1/2.
            mixed = sum == weight ? camera.State : CameraState.Mix(mixed, camera.State, weight / sum);
        }

        if (sum > 0f)
            SetState(mixed);
        else
            base.Refresh(frameTime);
    }
}

namespace MorvaneWorld.World;

/// <summary>Adds a slight idle movement to a camera without a target.</summary>
public sealed class CameraBounce(NoiseProfile noise) : CameraExtension
{
    /// <summary>0 disables the movement, 1 applies the full profile.</summary>
    public float Scale { get; set; }

    public NoiseProfile Noise { get; set; } = noise;

    protected override void AfterBody(ref CameraState state, float frameTime)
    {
        if (Scale > 0)
            state.Jolt *= Quaternion.Slerp(Quaternion.Identity, Noise.At(Host.Current.Clock.GameTime), Scale);
    }
}

namespace MorvaneWorld.World;

/// <summary>Always turns to the player's camera.</summary>
public sealed class FxLookAtCamera : Component
{
    private Transform? eye;

    /// <summary>Degrees added to the turn.</summary>
    public Vector3 RotationOffset { get; init; }

    protected override void OnStarted() => eye = Host.Current.Scenes.FindByTag(CameraTags.World)?.Transform;

    protected override void OnUpdate()
    {
        if (eye is { Object.IsDestroyed: false })
            Transform.EulerAngles = Rotation.Look(eye.Position - Transform.Position).ToEuler() + RotationOffset;
    }
}

/// <summary>Plays its particles when the object falls through a height.</summary>
public sealed class TriggerFxOnHeight(float triggerHeight) : Component
{
    private float lastHeight;

    protected override void OnUpdate()
    {
        var height = Transform.Position.Y;
        if (height < triggerHeight && lastHeight >= triggerHeight)
            GetComponent<ParticleSystem>()?.Play();
        lastHeight = height;
    }
}

/// <summary>Draws this one thing earlier or later than others of its kind.</summary>
public sealed class SetRenderQueue(int renderQueue) : Component
{
    protected override void OnStarted() => Object.Require<Renderer>().Material.RenderQueue = renderQueue;
}

/// <summary>Lets the camera beside it draw everything with one shader.</summary>
public sealed class ReplacementShaderSwitch(string replacementShader) : Component
{
    protected override void OnStarted() => Object.Require<Camera>().ReplacementMaterial = new(replacementShader);
}

/// <summary>Says what shaders read as the light around them while no camera feeds them.</summary>
public sealed class TexSetter(Texture defaultIllumination) : Component
{
    protected override void OnStarted() => Host.Current.Picture.Globals.SetTexture("_CameraFeed", defaultIllumination);
}

namespace MorvaneWorld.World;

/// <summary>Always faces the player's camera.</summary>
public sealed class FxLookAtCamera : Component
{
    private Transform? eye;

    /// <summary>Additional rotation in degrees.</summary>
    public Vector3 RotationOffset { get; init; }

    protected override void OnStarted() => eye = Host.Current.Scenes.FindByTag(CameraTags.World)?.Transform;

    protected override void OnUpdate()
    {
        if (eye is { Object.IsDestroyed: false })
            Transform.EulerAngles = Rotation.Look(eye.Position - Transform.Position).ToEuler() + RotationOffset;
    }
}

/// <summary>Plays its particles when the object falls below a height.</summary>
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

/// <summary>Overrides the render queue of one object.</summary>
public sealed class SetRenderQueue(int renderQueue) : Component
{
    protected override void OnStarted() => Object.Require<Renderer>().Material.RenderQueue = renderQueue;
}

/// <summary>Makes its camera render everything with one shader.</summary>
public sealed class ReplacementShaderSwitch(string replacementShader) : Component
{
    protected override void OnStarted() => Object.Require<Camera>().ReplacementMaterial = new(replacementShader);
}

/// <summary>Sets the default of the shaders' illumination texture, used without a camera feed.</summary>
public sealed class TexSetter(Texture defaultIllumination) : Component
{
    protected override void OnStarted() => Host.Current.RenderScene.Globals.SetTexture(ShaderHashes.CameraFeed, defaultIllumination);
}

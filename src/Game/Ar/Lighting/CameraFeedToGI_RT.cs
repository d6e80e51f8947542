namespace MorvaneWorld.Ar;

/// <summary>Provides a small copy of its camera's picture to shaders, so that actors reflect their real surroundings.</summary>
public sealed class CameraFeedToGI_RT : Component
{
    private readonly TexturePass copy = new(new Material("CameraFeed"), new RenderTexture("Camera feed", 32, 64, depthBits: 0));

    protected override void OnEnabled()
    {
        Object.Require<Camera>().PostPasses.Add(copy);
        Host.Current.RenderScene.Globals.SetTexture(ShaderHashes.CameraFeed, copy.Target);
    }

    protected override void OnDisabled() => Object.GetComponent<Camera>()?.PostPasses.Remove(copy);

    protected override void OnDestroyed() => copy.Target.Destroy();
}

namespace MorvaneWorld.Startup;

/// <summary>The only component of the first scene. Sets the frame rate and loads the main scene.</summary>
public sealed class GameLoader(int sceneIndex) : Component
{
    private const int FramesPerSecond = 60;

    protected override void OnStarted()
    {
        Host.Current.TargetFrameRate = FramesPerSecond;
        Host.Current.Scenes.Load(sceneIndex);
    }
}

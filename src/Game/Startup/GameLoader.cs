namespace MorvaneWorld.Startup;

/// <summary>The whole of the first scene: sets the pace and goes on to the main scene.</summary>
public sealed class GameLoader(int sceneIndex) : Component
{
    private const int FramesPerSecond = 60;

    protected override void OnStarted()
    {
        Host.Current.TargetFrameRate = FramesPerSecond;
        Host.Current.Scenes.Load(sceneIndex);
    }
}

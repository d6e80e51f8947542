namespace MorvaneWorld.Content.Story;

/// <summary>When the prologue may begin.</summary>
/// <param name="MapFrames">
/// Frames for which the map is shown before, 80 unless nobody looks at it. In frames instead of seconds, because the reminder at the start
/// opens after some frames, and "--at playing" takes its screenshot after 60, regardless of their duration.
/// </param>
public sealed record StoryStart(int MapFrames = 80);

public sealed class StoryStartInstaller(StoryStart start) : Installer
{
    public override void Install(Container container) => container.BindInstance(start);
}

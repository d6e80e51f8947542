namespace MorvaneWorld.Story;

public sealed record QuestCompletedSignal(StoryGraph.Quest Quest);

/// <summary>Plays comics for the graph nodes and the journal.</summary>
public interface ICutscenePlayer
{
    event Action? HasEnded;

    /// <summary>Loads the settings and the director, and starts. A comic that cannot be played ends at once.</summary>
    void StartCutscene(string settingsAddress);

    /// <summary>Hides the comic and unloads its director. Does nothing without one.</summary>
    void CleanUp();
}

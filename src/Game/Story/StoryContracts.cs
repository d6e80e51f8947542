namespace MorvaneWorld.Story;

public sealed record QuestCompletedSignal(StoryGraph.Quest Quest);

/// <summary>Plays comics. Used by graph nodes and the journal.</summary>
public interface ICutscenePlayer
{
    event Action? HasEnded;

    /// <summary>Loads the comic and plays it. If an asset is missing, the comic ends immediately.</summary>
    void StartCutscene(string settingsAddress);

    /// <summary>Hides the comic and unloads its director. Does nothing if no comic is loaded.</summary>
    void CleanUp();
}

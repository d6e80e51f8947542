namespace MorvaneWorld.Ui;

public readonly record struct AudioEventTagPair(AudioEventTag AudioEventTag, BaseAudioEvent AudioEvent);

/// <summary>The interface sounds by name, and the sound sets by group of widgets.</summary>
public sealed class GuiSfxManager(IReadOnlyList<GuiSfxBase> guiSfxHelpersList, IReadOnlyList<AudioEventTagPair> audioEventsList)
{
    private readonly Dictionary<int, GuiSfxBase> guiSfxHelpers = [];
    private readonly Dictionary<AudioEventTag, BaseAudioEvent> audioEvents = [];

    /// <summary>Null if no sound is registered under the name.</summary>
    public BaseAudioEvent? GetAudioEvent(AudioEventTag audioEventTag) => audioEvents.GetValueOrDefault(audioEventTag);

    public GuiSfxBase? GetHelper(int groupId) => guiSfxHelpers.GetValueOrDefault(groupId);

    /// <summary>Synthesises all sounds in advance, so that the first one is not delayed.</summary>
    public void MakeReady()
    {
        foreach (var (_, audio) in audioEventsList)
            audio.MakeReady();
    }

    /// <summary>For duplicate groups or names, the first entry is used.</summary>
    internal void Register()
    {
        foreach (var helper in guiSfxHelpersList)
            guiSfxHelpers.TryAdd(helper.GroupId, helper);
        foreach (var (tag, audio) in audioEventsList)
            audioEvents.TryAdd(tag, audio);
    }
}

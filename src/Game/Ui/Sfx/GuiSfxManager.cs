using MorvaneWorld.Audio;

namespace MorvaneWorld.Ui;

public readonly record struct AudioEventTagPair(AudioEventTag AudioEventTag, BaseAudioEvent AudioEvent);

/// <summary>The sounds by name, and the sound sets of the widgets.</summary>
public sealed class GuiSfxManager(IReadOnlyList<GuiSfxBase> guiSfxHelpersList, IReadOnlyList<AudioEventTagPair> audioEventsList)
{
    private readonly Dictionary<int, GuiSfxBase> guiSfxHelpers = [];
    private readonly Dictionary<AudioEventTag, BaseAudioEvent> audioEvents = [];

    /// <summary>None while no sound is registered under the name.</summary>
    public BaseAudioEvent? GetAudioEvent(AudioEventTag audioEventTag) => audioEvents.GetValueOrDefault(audioEventTag);

    public GuiSfxBase? GetHelper(int groupId) => guiSfxHelpers.GetValueOrDefault(groupId);

    /// <summary>Has every sound made, so that the first click is heard as the others are.</summary>
    public void MakeReady()
    {
        foreach (var (_, audio) in audioEventsList)
            audio.MakeReady();
    }

    /// <summary>The first of a group or name counts.</summary>
    internal void Register()
    {
        foreach (var helper in guiSfxHelpersList)
            guiSfxHelpers.TryAdd(helper.GroupId, helper);
        foreach (var (tag, audio) in audioEventsList)
            audioEvents.TryAdd(tag, audio);
    }
}

using MorvaneWorld.Player;
using MorvaneWorld.Story;
using MorvaneWorld.World;

namespace MorvaneWorld.Journal;

public interface ICutsceneReplay
{
    /// <summary>Plays a comic in full screen, then opens the quest's page in the journal.</summary>
    /// <param name="onCovered">Called when the screen is black, to close the window that started the replay.</param>
    void Play(string settingsAddress, QuestLog quest, Action onCovered);
}

/// <summary>A comic that cannot be loaded ends immediately, which also restores UI, picture and music.</summary>
public sealed class CutsceneReplay(ICutscenePlayer cutscenes, PlayerStates states, FadeController fade, SignalBus signalBus) : ICutsceneReplay
{
    private const float MUTE_MUSIC_DURATION = 4;

    private QuestLog? returnTo;

    public void Play(string settingsAddress, QuestLog quest, Action onCovered)
    {
        if (returnTo is not null || settingsAddress.Length == 0)
            return;
        returnTo = quest;
        FadeMusicTo(0);
        signalBus.SafeFire(new BlockInput(this));
        fade.FadeToBlack(() =>
        {
            signalBus.SafeFire(new UnblockInput(this));
            signalBus.SafeFire(new ToggleGUISignal(false));
            onCovered();
            // The picture is frozen while a panel is open.
            states.ChangeState(PlayerState.Cutscene);
            cutscenes.HasEnded += OnEnded;
            cutscenes.StartCutscene(settingsAddress);
        });
    }

    private void OnEnded()
    {
        cutscenes.HasEnded -= OnEnded;
        cutscenes.CleanUp();
        states.ChangeState(PlayerState.GUIPanel);
        signalBus.SafeFire(new ToggleGUISignal(true));
        signalBus.SafeFire(new OpenPanelSignal(GUIPanelIdentifier.Journal, new JournalPanelData(returnTo!)));
        returnTo = null;
        fade.FadeBack(null, FadeDefaultSettings.DEFAULT_FADE_DURATION);
        FadeMusicTo(1);
    }

    private void FadeMusicTo(float volume) => signalBus.SafeFire(
        new GroupVolumeChangedSignal([SettingsProperty.Audio.Groups.AMBIENT_MUSIC_VOLUME], volume, Smooth: true, MUTE_MUSIC_DURATION));
}

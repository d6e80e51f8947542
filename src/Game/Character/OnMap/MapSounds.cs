/*
 * Translates player states and windows over the map into volume signals. The constructor builds
 * one table of fades for the state being left and one for the state being entered; Leave and Enter
 * look them up, while CoverMap and UncoverMap handle windows. Set then fires one signal per fade.
 * No current volume is remembered here, so undoing a change takes the matching call, such as
 * ToggleMenu(false) after ToggleMenu(true).
 */
using MorvaneWorld.Player;
using static MorvaneWorld.Core.SettingsProperty.Audio;

namespace MorvaneWorld.Character;

/// <summary>Volumes of the map's sound groups for each player state and under windows. A duration of 0 changes them immediately.</summary>
internal sealed class MapSounds
{
    private readonly record struct Fade(string[] GroupNames, float Volume, float Duration);

    private static readonly string[] Ambience = [Groups.AMBIENT_ENVIRONMENT, Groups.AMBIENT_AFFAIR];
    private static readonly string[] Music = [Groups.AMBIENT_MUSIC_VOLUME];
    private static readonly string[] Affair = [Groups.AMBIENT_AFFAIR];
    private static readonly string[] Curse = [Groups.S01MQ04_CURSE_VOLUME];

    private readonly PlayerSettings settings;
    private readonly SignalBus signalBus;
    private readonly Dictionary<PlayerState, Fade[]> leaving;
    private readonly Dictionary<PlayerState, Fade[]> entering;
    private readonly Fade[] underWindow;
    private readonly Fade[] underFullWindow;

    public MapSounds(PlayerSettings settings, SignalBus signalBus)
    {
        this.settings = settings;
        this.signalBus = signalBus;
        // The tables take their volumes and durations from the settings once, here. Methods such
        // as ToggleMenu read the settings at each call instead.
        var ambience = settings.AmbienceMuteDuration;
        var music = settings.MusicMuteDuration;
        var things = settings.MapInteractionsMuteDuration;
        leaving = new()
        {
            [PlayerState.GUIPanel] = [new(Ambience, 1, ambience), new(Music, settings.DefaultAmbientMusicVolume, music)],
        };
        entering = new()
        {
            [PlayerState.Map] = [new(Groups.MapInteractions, 1, things)],
            [PlayerState.Cutscene] = [new(Groups.MapInteractionsMuteForWindows, 0, things)],
            [PlayerState.Enviro] = [new(Groups.MapInteractionsMuteForEnviro, 0, things), new(Affair, 1, music)],
            [PlayerState.Fight] = [new(Groups.MapInteractionsMuteForEnviro, 0, things), new(Affair, 1, ambience)],
            [PlayerState.GUIPanel] =
                [new(Groups.MapInteractions, 0, things), new(Ambience, 0, ambience), new(Music, settings.MutedAmbientMusicVolume, music)],
        };
        // Shares the panel's array, so a window that covers the map completely sounds like the
        // GUIPanel state. The table must therefore be filled first.
        underFullWindow = entering[PlayerState.GUIPanel];
        // Interactions are silenced at once, while affair, environment and curse sounds fade to
        // the muted music volume rather than to 0. The music itself is not in the list and keeps
        // its volume.
        underWindow =
        [
            new(Groups.MapInteractionsMuteForWindows, 0, 0),
            .. new[] { Affair, [Groups.AMBIENT_ENVIRONMENT], Curse }.Select(group =>
                new Fade(group, settings.MutedAmbientMusicVolume, ambience)),
        ];
    }

    public void Leave(PlayerState state) => Set(leaving.GetValueOrDefault(state));

    /// <summary>
    /// A window over the map takes precedence: entering Map beneath one applies the window's fades
    /// instead of raising the interactions to 1.
    /// </summary>
    public void Enter(PlayerState state, bool isCursed, bool isUnderWindow)
    {
        AllowMusicPauses(state != PlayerState.GUIPanel);
        Set(state == PlayerState.Map && isUnderWindow ? underWindow : entering.GetValueOrDefault(state));
        // The curse volume depends on an argument, so it cannot be part of the prepared table.
        if (state is PlayerState.Enviro or PlayerState.Fight)
            Set(new Fade(Curse, isCursed ? 1 : 0, settings.AmbienceMuteDuration));
    }

    public void CoverMap(bool completely)
    {
        AllowMusicPauses(!completely);
        Set(completely ? underFullWindow : underWindow);
    }

    public void UncoverMap()
    {
        AllowMusicPauses(true);
        Set(
            new Fade(Groups.MapInteractions, 1, settings.MapInteractionsMuteDuration),
            new Fade(Music, settings.DefaultAmbientMusicVolume, settings.MusicMuteDuration));
    }

    /// <summary>Lowers the music so that reward sounds are audible.</summary>
    public void LowerMusicForRewards() =>
        Set(new Fade(Music, settings.ExtraMuteAmbientMusicVolume, settings.ExtraMuteAmbientMusicDuration));

    /// <summary>
    /// Undoes LowerMusicForRewards, but only up to the volume used in the GUIPanel state, not to
    /// the default one.
    /// </summary>
    public void ReturnToPanel() => Set(new Fade(Music, settings.MutedAmbientMusicVolume, settings.MusicMuteDuration));

    public void ToggleMenu(bool isOpen) =>
        Set(new Fade(Groups.MapInteractions, isOpen ? settings.BottomMenuOpenVolume : 1, settings.BottomMenuVolumeChangeDuration));

    /// <summary>In senses mode only monsters are audible.</summary>
    public void ToggleSenses(bool areOpen)
    {
        signalBus.Fire(new TransitionSnapshotSignal(areOpen ? "Morvane Senses" : "Base", 1, settings.MorvaneSensesSnapshotTransitionDuration));
        // Sent on opening and closing alike, whereas the groups below are muted on opening and
        // released on closing.
        signalBus.Fire(new UnmuteAudioGroupSignal(Groups.MAP_MONSTERS_VOLUME));
        foreach (var group in (string[])[Groups.MAP_NPC_VOLUME, Groups.MAP_EFFECT_VOLUME])
        {
            if (areOpen)
                signalBus.Fire(new MuteAudioGroupSignal(group));
            else
                signalBus.Fire(new UnmuteAudioGroupSignal(group));
        }
    }

    /// <summary>Where the weather is muted, a pause of the music would be silent.</summary>
    private void AllowMusicPauses(bool areAllowed) => signalBus.Fire(new AllowMusicPausesSignal(areAllowed));

    /// <summary>
    /// The lookups yield null for a state without an entry, such as leaving Fight; nothing is fired
    /// then.
    /// </summary>
    private void Set(params Fade[]? fades)
    {
        foreach (var (groups, volume, duration) in fades ?? [])
            signalBus.Fire(new GroupVolumeChangedSignal(groups, volume, Smooth: duration > 0, duration));
    }
}

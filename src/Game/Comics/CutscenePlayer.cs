/*
 * Starting a comic first cleans up the previous one, then runs a routine that loads the settings
 * and the director's object side by side and hands over to the director. A set settings link marks
 * that there is something to clean up, even after the comic has ended.
 */
using System.Collections;
using MorvaneWorld.Story;
using MorvaneWorld.World;

namespace MorvaneWorld.Comics;

/// <summary>Loads and plays comics. Used by graphs and the journal.</summary>
public sealed class CutscenePlayer(
    [Id(GUIObjectIds.CUTSCENE_DIRECTOR_ID)] GUIObjectLoader loader, UnifiedLinkFactory links, IAddressablesManager assets, FadeController fade)
    : ICutscenePlayer
{
    private UnifiedAddressableLink<CutsceneSettings>? settingsLink;
    private CutsceneDirector? director;
    private Routine? starting;

    /// <summary>
    /// Unlike the director's event, this one keeps its subscribers from one comic to the next.
    /// </summary>
    public event Action? HasEnded;

    public void StartCutscene(string settingsAddress)
    {
        CleanUp();
        settingsLink = links.Create<CutsceneSettings>(this, settingsAddress);
        starting = RoutineRunner.PlayRoutine(Start(settingsLink));
    }

    public void CleanUp()
    {
        if (settingsLink is null)
            return;
        starting?.Stop();
        // The director must be hidden and cleaned up before its object is unloaded. Its clean-up
        // drops its subscribers, so stopping a comic here does not raise HasEnded.
        director?.Hide();
        director?.CleanUp();
        loader.UnloadObject();
        settingsLink.ReleaseAsset();
        director = null;
        settingsLink = null;
    }

    private IEnumerator Start(UnifiedAddressableLink<CutsceneSettings> link)
    {
        CutsceneSettings? settings = null;
        link.LoadAsset(loaded => settings = loaded);
        loader.LoadObject(() => director = loader.GUIObject!.Require<CutsceneDirector>(), null);
        // Waits at least one frame, then until both are there or loading has stopped without them.
        do
            yield return null;
        while ((settings is null || director is null) && assets.IsBusy);

        if (settings is null || director is null)
        {
            fade.FadeBack(null, FadeDefaultSettings.DEFAULT_FADE_DURATION);
            // Raised on failure too, so that a caller waiting for the end can go on.
            HasEnded?.Invoke();
            yield break;
        }

        director.LoadCutscene(settings);
        // Subscribed anew for each comic, because the director removes its subscribers when it
        // ends.
        director.HasEnded += () => HasEnded?.Invoke();
        director.StartCutscene();
    }
}

/// <summary>
/// The loader is bound under the id that the player's constructor asks for.
/// </summary>
public sealed class CutsceneModuleInstaller(string cutsceneDirectorPath) : Installer
{
    public override void Install(Container container)
    {
        container.BindGUIObjectLoader(GUIObjectIds.CUTSCENE_DIRECTOR_ID, cutsceneDirectorPath);
        container.Bind<ICutscenePlayer, CutscenePlayer>();
    }
}

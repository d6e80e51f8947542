namespace MorvaneWorld.Combat;

/// <summary>The subject of a tutorial fight.</summary>
public enum TutorialMode
{
    None = 0,
    Fast = 1,
    Strong = 2,
    Parry = 3,
}

/// <summary>The fight's interface to the HUD. Everything else is sent to the HUD as signals.</summary>
public interface IEncounterUI
{
    /// <summary>Called when both characters exist and have their targets.</summary>
    void OnStart(PlayerCharacter player, Enemy enemy);

    void ShowTutorial(bool showFightTutorialOnStart, bool enableTutorial, TutorialMode tutorialMode);

    void ShowHelp();

    /// <summary>Warnings and lessons wait during a pause. The player may not be looking at them.</summary>
    void SetPaused(bool isPaused);

    /// <summary>Called when the fight is over but still visible.</summary>
    void PreCleanup();

    /// <summary>May be called without <see cref="OnStart"/>.</summary>
    void CleanUp();
}

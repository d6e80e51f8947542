namespace MorvaneWorld.Combat;

/// <summary>What a tutorial fight teaches.</summary>
public enum TutorialMode
{
    None = 0,
    Fast = 1,
    Strong = 2,
    Parry = 3,
}

/// <summary>The HUD as the fight drives it. Everything else reaches the HUD as signals.</summary>
public interface IEncounterUI
{
    /// <summary>Both characters exist and target each other.</summary>
    void OnStart(PlayerCharacter player, Enemy enemy);

    void ShowTutorial(bool showFightTutorialOnStart, bool enableTutorial, TutorialMode tutorialMode);

    void ShowHelp();

    /// <summary>The fight is over, but still on screen.</summary>
    void PreCleanup();

    /// <summary>May come without a start.</summary>
    void CleanUp();
}

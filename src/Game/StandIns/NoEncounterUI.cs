/*
 * Implements the fight's user interface with empty methods, so a fight can go through its calls
 * from start to clean-up without anything being displayed here.
 */
namespace MorvaneWorld.Combat;

/// <summary>A fight without a HUD.</summary>
public sealed class NoEncounterUI : IEncounterUI
{
    public void OnStart(PlayerCharacter player, Enemy enemy)
    {
    }

    public void ShowTutorial(bool showFightTutorialOnStart, bool enableTutorial, TutorialMode tutorialMode)
    {
    }

    public void ShowHelp()
    {
    }

    public void PreCleanup()
    {
    }

    public void CleanUp()
    {
    }
}

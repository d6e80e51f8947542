/*
 * Fires window signals for two commands; showing and hiding pass the same data instance, so both
 * refer to the same window content.
 */
namespace MorvaneWorld.Character;

public sealed class CharacterCommands(SignalBus signalBus)
{
    private readonly TutorialCharacterPanelData creation = new();

    [Command("showCustomization", "Shows customization window")]
    public void ShowCustomization() => signalBus.Fire(new ShowWindow(creation));

    [Command("hideCustomization", "Hides customization window")]
    public void HideCustomization() => signalBus.Fire(new CloseWindow(creation));
}

/*
 * Shows the window of character creation for a new player of level 1 without a name, either as it
 * opens or, through a press of the continue button, at the choice of a name.
 */
using System.Collections;
using MorvaneWorld.Character;

namespace MorvaneWorld.Content.Character;

public class CreationPage : AvatarPage
{
    public override string Name => "creation";

    public override string About => "A new player chooses a face";

    protected override int Level => 1;

    protected override string PlayerName => "";

    protected override void Show(Catalogues all) => Services.Signals.Fire(new ShowWindow(new TutorialCharacterPanelData()));
}

public sealed class CreationNamePage : CreationPage
{
    public override string Name => "creation-name";

    public override string About => "A new player chooses a name";

    protected override void Show(Catalogues all)
    {
        // Subscribed before the window is requested, so that its signal is not missed.
        Services.Signals.Subscribe<WindowShownSignal>(shown => RoutineRunner.PlayRoutine(Continue(shown)));
        base.Show(all);
    }

    private static IEnumerator Continue(WindowShownSignal shown)
    {
        // Leaves the window one frame before the button is pressed.
        yield return null;
        ((TutorialCharacterPanelController)shown.Window).CharacterCustomizationController.ContinueButton.Press();
    }
}

/*
 * Binds the HUD settings as a given instance and EncounterUI, copied from the template, to
 * IEncounterUI.
 */
using MorvaneWorld.Combat;

namespace MorvaneWorld.Encounter;

public sealed class EncounterUIInstaller(EncounterUISettings settings, Template hud) : Installer
{
    public override void Install(Container container)
    {
        container.BindInstance(settings);
        container.Bind<EncounterUI>().FromCopyOf(hud).As<IEncounterUI>();
    }
}

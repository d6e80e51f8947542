namespace MorvaneWorld.Encounter;

/// <summary>Bindings of the preparation screen. Its windows are bound by their window types.</summary>
public sealed class CombatPreparationInstaller : Installer
{
    public override void Install(Container container)
    {
        container.Bind<AutoEquipController>();
        container.Bind<BestOwnedAutoPicker>();
        container.Bind<RecommendedAutoPicker>();
        container.Bind<PreparationServices>();
    }
}

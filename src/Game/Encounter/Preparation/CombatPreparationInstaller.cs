namespace MorvaneWorld.Encounter;

/// <summary>What the preparation screen needs. The windows bind themselves through their kinds.</summary>
public sealed class CombatPreparationInstaller : Installer
{
    public override void Install(Container container)
    {
        container.Bind<AutoEquipController>();
        container.Bind<AutoPicker>();
        container.Bind<PreparationServices>();
    }
}

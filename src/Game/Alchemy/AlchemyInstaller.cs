namespace MorvaneWorld.Alchemy;

/// <summary>Bindings of the item windows: details, sale and disposal of items.</summary>
public sealed class AlchemyInstaller(AlchemySlotSettings slots) : Installer
{
    public override void Install(Container container)
    {
        container.BindInstance(slots);
        container.Bind<ISalesController, AlchemySalesController>();
        container.Bind<RetrofittingLegacyBrewers>();
        container.Bind<ItemDisposal>().AtOnce();
    }
}

namespace MorvaneWorld.Alchemy;

/// <summary>What can be done with the things in the bag.</summary>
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

namespace MorvaneWorld.Platform;

/// <summary>Bindings of the project scope.</summary>
/// <param name="delivery">Address of the delivery service. Null if the program includes all assets.</param>
public sealed class DOXAInstaller(DOXASettings settings, Uri? delivery) : Installer
{
    public override void Install(Container container)
    {
        if (delivery is null)
        {
            container.Bind<IDOXAAssetsRequestFactory, FakeDOXAAssetsRequestFactory>();
        }
        else
        {
            container.Bind<PackDelivery>().With(delivery);
            container.Bind<PackContents>();
            container.Bind<PADAddressables>();
            container.Bind<MobileDataConsent>().With(settings);
            container.Bind<IDOXAAssetsRequestFactory, PADAssetsRequestFactory>();
        }

        container.BindModule<DOXAModule>().With(settings);
    }
}

using MorvaneWorld.Core;

namespace MorvaneWorld.Platform;

/// <summary>For the project's scope.</summary>
/// <param name="delivery">Who delivers packs. Nobody, when the program has brought everything along.</param>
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
            container.Bind<PackAddressables>();
            container.Bind<MobileDataConsent>().With(settings);
            container.Bind<IDOXAAssetsRequestFactory, DeliveredAssetsRequestFactory>();
        }

        container.BindModule<DOXAModule>().With(settings);
    }
}

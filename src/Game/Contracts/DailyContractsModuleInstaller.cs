/*
 * Registers the event source, the banners and the daily, weekly and season modules with the
 * container, so that they can be injected into each other and into the panel.
 */
namespace MorvaneWorld.Contracts;

/// <summary>Daily contracts, the stamp card and seasons.</summary>
public sealed class DailyContractsModuleInstaller : Installer
{
    public override void Install(Container container)
    {
        container.Bind<ContractEventSource>().AtOnce();
        container.Bind<ContractBanners>().AtOnce();
        container.BindModule<DailyContractsModule>().AndInterfaces();
        container.BindModule<WeeklyContractsModule>().AndInterfaces();
        container.BindModule<SeasonContractsModule>().AndInterfaces();
    }
}

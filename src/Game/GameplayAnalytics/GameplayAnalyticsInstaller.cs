/*
 * Binds the sender with its source of core parameters, and the classes that turn signals into
 * events; the distance and benchmark logic also receive the host's clock, which their constructors
 * ask for.
 */
namespace MorvaneWorld.GameplayAnalytics;

public sealed class GameplayAnalyticsInstaller : Installer
{
    public override void Install(Container container)
    {
        var clock = Host.Current.Clock;
        container.Bind<ICoreParameters, PlayerCoreParameters>();
        container.Bind<EventSender>();
        container.Bind<GameplayEvents>().AndInterfaces();
        container.Bind<ContractReports>().AndInterfaces();
        container.Bind<TimedTasksStatusAnalyticsEventLogic>().AndInterfaces();
        container.Bind<DistanceTraveledAnalyticsEventLogic>().AndInterfaces().With(clock);
        container.Bind<BenchmarkAnalyticsEventLogic>().AndInterfaces().With(clock);
    }
}

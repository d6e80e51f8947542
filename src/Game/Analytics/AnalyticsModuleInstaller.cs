/*
 * Binds the analytics module with its two file-backed systems, and the two classes that report
 * loading and performance. The files and both reporters share the host's clock, so their times
 * agree.
 */
namespace MorvaneWorld.Analytics;

public sealed class AnalyticsModuleInstaller : Installer
{
    public const string EventsFile = "analytics/events.jsonl";
    public const string AttributionFile = "analytics/attribution.jsonl";

    public override void Install(Container container)
    {
        var clock = Host.Current.Clock;
        container.BindModule<AnalyticsModule>().As<ITickable>().From(scope =>
        {
            var folder = scope.Resolve<DataFolder>();
            IAnalyticsSystem[] systems =
            [
                new AttributionAnalyticsSystem(new AnalyticsFile(folder.File(AttributionFile), clock)),
                new EventAnalyticsSystem(new AnalyticsFile(folder.File(EventsFile), clock)),
            ];
            // The extra brackets pass the array as one argument, for the parameter systems, not as
            // two arguments.
            return scope.Create<AnalyticsModule>([systems]);
        });
        container.Bind<PerformanceReport>().AndInterfaces().With(clock);
        container.Bind<GameInitializingLoadingBarAnalyticsEventLogic>().AndInterfaces().With(clock);
    }
}

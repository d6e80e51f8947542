namespace MorvaneWorld.Combat;

/// <summary>Bindings that every fight needs. Fights and their characters are created by factories and need no binding.</summary>
public sealed class FightInstaller(FightSettings settings) : Installer
{
    public override void Install(Container container)
    {
        container.BindInstance(settings);
        container.Bind<FightWeather>().AtOnce();
        container.BindModule<TimeScaleController>();
    }
}

/// <summary>Bindings that report fights to analytics.</summary>
public sealed class FightAnalyticsInstaller : Installer
{
    public override void Install(Container container)
    {
        container.Bind<FightAnalytics>().AndInterfaces();
        container.Bind<FirstDayFightCounter>().AndInterfaces();
    }
}

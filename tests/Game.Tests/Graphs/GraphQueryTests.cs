/*
 * Evaluates ready-made graph conditions directly with HasDesiredValue, without ever starting a
 * graph. The sky queries get their data from a real weather module, which UnderSky feeds from a
 * fake provider and binds in the container the graph is built with. The encounter queries read the
 * context of a behaviour graph, which the test fills by hand.
 */
using MorvaneWorld.Graphs;
using MorvaneWorld.Poi;
using MorvaneWorld.World;
using static MorvaneWorld.Graphs.EncounterQueries;
using static MorvaneWorld.Graphs.GraphQueries;
using static MorvaneWorld.Protocol.GetWeatherResponse;

namespace MorvaneWorld.Tests.Graphs;

public sealed class GraphQueryTests : IDisposable
{
    private readonly Container container = new();

    public GraphQueryTests() => container.Bind<INodeSwitcher, NodeSwitcher>();

    public void Dispose() => container.Dispose();

    /// <summary>
    /// At -6 it is night even with a rising sun, while at -5.9 the direction decides between
    /// sunrise and sunset. Day already holds at -0.2.
    /// </summary>
    [Theory]
    [InlineData(-6f, true, "night")]
    [InlineData(-5.9f, true, "sunrise")]
    [InlineData(-5.9f, false, "sunset")]
    [InlineData(-0.3f, true, "")]
    [InlineData(-0.2f, false, "day")]
    public void Sun_altitude_determines_the_time_of_day(float altitude, bool isRising, string expected)
    {
        // The provider reports TimeOfDay.Day in all rows, so a result such as night shows that the
        // altitude decides and not this field.
        var graph = UnderSky(new WeatherConditions(WeatherCode.Clear, TimeOfDay.Day, MoonPhase.FullMoon, altitude, isRising));
        (string Name, GraphCondition Holds)[] times = [("night", IsNight), ("sunrise", IsSunrise), ("sunset", IsSunset), ("day", IsDay)];

        // Joins the names of all conditions that hold, so two overlapping times of day would fail
        // the comparison too.
        Assert.Equal(expected, string.Join(' ', times.Where(time => time.Holds.HasDesiredValue(graph)).Select(time => time.Name)));
        Assert.True(IsFullMoon.HasDesiredValue(graph));
    }

    [Fact]
    public void Encounters_counts_monsters_of_one_type()
    {
        var graph = new BehaviourGraph
        {
            Context = new()
            {
                InjectedPOIs = [new MonsterInstance { Slug = "mossjaw" }, new MonsterInstance { Slug = "gravegnaw" }, new MonsterInstance { Slug = "mossjaw" }],
                PreviousResult = new Lose(),
            },
        };

        Assert.True((Encounters("mossjaw", 2) & !Encounters("gravegnaw", 2) & !Encounters("kilnback") & !PreviousFightWon).HasDesiredValue(graph));
        // A count of zero holds even for a graph whose context was never set.
        Assert.True(Encounters("kilnback", 0).HasDesiredValue(new BehaviourGraph()));
    }

    /// <summary>
    /// Returns a graph that is built but not started, which is enough to evaluate conditions on it.
    /// The module is initialized and bound before the graph is built.
    /// </summary>
    private EventGraph UnderSky(WeatherConditions conditions)
    {
        var sky = new Sky(conditions);
        var weather = new WeatherModule(sky, new WeatherSettings { TimeBasedLight = new(), TimeBasedEnviroColor = new() }, container.Signals);
        weather.InitializeModule();
        container.BindInstance(weather);
        var graph = new GraphAsset<EventGraph>("test", g => g.End("Done")).Copy();
        graph.BuildGraph(container);
        return graph;
    }

    private sealed class Sky(WeatherConditions conditions) : IWeatherProvider
    {
        public event Action<WeatherConditions>? ConditionsUpdated;

        /// <summary>
        /// Conditions reach the module through this event alone, and nothing happens while nobody
        /// has subscribed.
        /// </summary>
        public void UpdateWeather() => ConditionsUpdated?.Invoke(conditions);
    }
}

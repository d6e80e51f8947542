/*
 * Checks how a signal bus picks and calls its handlers, and when a subscription ends. Handlers
 * append to a shared list, so one comparison shows both which of them ran and in what order. Most
 * tests use a bare bus; those on logging and component lifetime also need a running game.
 */
namespace MorvaneWorld.Tests.Engine;

public class SignalBusTests
{
    private readonly SignalBus signalBus = new();
    private readonly List<string> heard = [];

    private record Greeting(string Text);

    private sealed record LoudGreeting(string Text) : Greeting(Text);

    /// <summary>
    /// Without an id only handlers without an id are called, and with one only those of the same
    /// id. Handlers that match run in the order in which they subscribed.
    /// </summary>
    [Fact]
    public void Signals_are_delivered_in_order_by_exact_type_and_id()
    {
        signalBus.Subscribe<Greeting>(g => heard.Add("first " + g.Text));
        signalBus.Subscribe<Greeting>(() => heard.Add("second"));
        signalBus.Subscribe<Greeting>(g => heard.Add("door " + g.Text), "door");
        signalBus.Subscribe<LoudGreeting>(g => heard.Add("loud " + g.Text));

        signalBus.Fire(new Greeting("a"));
        signalBus.Fire(new Greeting("b"), "door");
        // The type argument says Greeting, but the object's own type decides: only the
        // LoudGreeting handler runs, and handlers of the base type do not.
        signalBus.Fire<Greeting>(new LoudGreeting("c"));

        Assert.Equal(["first a", "second", "door b", "loud c"], heard);
    }

    /// <summary>
    /// The outer signal calls "once", which changes the subscriptions and fires the inner signal.
    /// That one already sees the changes and reaches "stays" and "late". Back in the outer signal,
    /// "stays" still runs, the removed handler is skipped, and "late" is not called because it
    /// joined after the signal began.
    /// </summary>
    [Fact]
    public void Handlers_can_subscribe_and_unsubscribe_during_a_signal()
    {
        IDisposable? third = null;
        // Declared before it is assigned because the handler refers to itself in order to
        // unsubscribe.
        Action<Greeting> once = null!;
        once = g =>
        {
            heard.Add("once");
            signalBus.Unsubscribe(once);
            third!.Dispose();
            signalBus.Subscribe<Greeting>(() => heard.Add("late"));
            if (g.Text == "outer")
                signalBus.Fire(new Greeting("inner"));
        };
        signalBus.Subscribe(once);
        signalBus.Subscribe<Greeting>(g => heard.Add("stays " + g.Text));
        third = signalBus.Subscribe<Greeting>(() => heard.Add("removed"));

        signalBus.Fire(new Greeting("outer"));

        Assert.Equal(["once", "stays inner", "late", "stays outer"], heard);
    }

    /// <summary>
    /// Each use of the method name makes a new delegate, but delegates of the same method and
    /// target are equal, and the bus goes by that equality.
    /// </summary>
    [Fact]
    public void Repeated_subscription_of_a_method_counts_once()
    {
        signalBus.Subscribe<Greeting>(Hear);
        signalBus.Subscribe<Greeting>(Hear);
        signalBus.Fire(new Greeting("x"));
        Assert.Single(heard);

        void Hear(Greeting g) => heard.Add(g.Text);
    }

    /// <summary>
    /// Both ways of firing stop at the handler that throws, so "behind" is never heard. Fire passes
    /// the exception on without logging it; SafeFire returns normally and leaves a single log
    /// entry.
    /// </summary>
    [Fact]
    public void Exception_of_a_handler_reaches_the_sender_only_on_request()
    {
        using var game = new TestGame();
        signalBus.Subscribe<Greeting>(() => throw new InvalidOperationException("no"));
        signalBus.Subscribe<Greeting>(() => heard.Add("behind"));

        Assert.Throws<InvalidOperationException>(() => signalBus.Fire(new Greeting("x")));
        signalBus.SafeFire(new Greeting("x"));

        Assert.Empty(heard);
        Assert.Equal(LogLevel.Exception, Assert.Single(game.Log).Level);
    }

    /// <summary>
    /// Signals fired at the root also reach handlers that subscribed through the child container.
    /// Destroying the component or disposing the child ends the subscription without an
    /// Unsubscribe, so the second signal reaches neither.
    /// </summary>
    [Fact]
    public void Subscription_ends_with_its_component_or_scope()
    {
        using var game = new TestGame();
        var root = new Container();
        var scope = new Container(root);
        var listener = new SceneObject("listener").Add<Listener>();
        // The bus can only link this handler to the component through the delegate's target, which
        // is the listener itself.
        root.Signals.Subscribe<Greeting>(listener.Hear);
        scope.Signals.Subscribe<Greeting>(() => heard.Add("scope"));

        root.Signals.Fire(new Greeting("1"));
        listener.Object.DestroyNow();
        scope.Dispose();
        root.Signals.Fire(new Greeting("2"));

        Assert.Equal(["1"], listener.Heard);
        Assert.Equal(["scope"], heard);
    }

    private sealed class Listener : Component
    {
        public List<string> Heard { get; } = [];

        public void Hear(Greeting greeting) => Heard.Add(greeting.Text);
    }
}

/*
 * Checks how a Container creates objects and supplies what they need through constructors,
 * Construct methods and marked fields. Small nested classes stand for the kinds of dependency:
 * lists, factories, values with an id, optional services and circular references. Tests bind some
 * of them, resolve or create an object and examine what it received, or which missing service the
 * error names. Tests with components or ticking also step a TestGame, since callbacks, ticks and
 * destruction happen in frames.
 */
namespace MorvaneWorld.Tests.Engine;

public class ContainerTests : IDisposable
{
    private readonly TestGame game = new();

    public void Dispose() => game.Dispose();

    private interface IModule
    {
        string Name { get; }
    }

    private sealed class Sword(string name, int sharpness) : IModule, ITickable
    {
        public string Name => name;

        public int Sharpness => sharpness;

        public int Ticks { get; private set; }

        public void Tick() => Ticks++;
    }

    /// <summary>
    /// Needs a Purse, which needs a Bag in turn. The circle can be closed because both take the
    /// other in Construct, when the objects themselves already exist.
    /// </summary>
    private sealed class Bag
    {
        public Purse Purse { get; private set; } = null!;

        public void Construct(Purse purse) => Purse = purse;
    }

    private sealed class Purse
    {
        public Bag Bag { get; private set; } = null!;

        public void Construct(Bag bag) => Bag = bag;
    }

    /// <summary>
    /// Asks for four kinds of dependency at once: a list of services, a factory that takes an
    /// argument, a value with an id and an optional service.
    /// </summary>
    private sealed class Smith(IReadOnlyList<IModule> tools, Func<string, Sword> forge, [Id("town")] string town, Bag? bag = null)
    {
        public IReadOnlyList<IModule> Tools => tools;

        public Sword Forge(string name) => forge(name);

        public string Town => town;

        public Bag? Bag => bag;
    }

    [Fact]
    public void Singleton_bound_to_several_types_is_ticked_once()
    {
        var container = new Container();
        // Three ways to reach one object: by its class, by its interfaces and as IModule with the
        // id "start". With supplies the constructor's arguments.
        container.Bind<Sword>().AndInterfaces().As<IModule>("start").With("Edge", 7);
        container.Complete();
        game.Frame();

        var sword = container.Resolve<Sword>();
        Assert.Same(sword, container.Resolve<IModule>());
        Assert.Same(sword, Assert.Single(container.ResolveAll<IModule>("start")));
        // One tick after one frame shows that the object is not ticked again for each type it is
        // bound to.
        Assert.Equal((7, 1), (sword.Sharpness, sword.Ticks));

        container.Dispose();
        game.Frame();
        // Disposing of the container ends the ticking, so the second frame adds nothing.
        Assert.Equal(1, sword.Ticks);
    }

    [Fact]
    public void Circular_dependencies_are_resolved()
    {
        var container = new Container();
        container.Bind<Bag>();
        container.Bind<Purse>();
        var bag = container.Resolve<Bag>();
        Assert.Same(bag, bag.Purse.Bag);
    }

    private sealed class Miller(Baker baker)
    {
        public Baker Baker => baker;
    }

    /// <summary>
    /// Lazy puts off the creation of the Miller, who needs a finished Baker in his constructor, and
    /// so breaks the circle.
    /// </summary>
    private sealed class Baker(Lazy<Miller> miller)
    {
        public Miller Miller => miller.Value;
    }

    private sealed class Hen(Egg egg)
    {
        public Egg Egg => egg;
    }

    private sealed class Egg(Hen hen)
    {
        public Hen Hen => hen;
    }

    [Fact]
    public void Lazy_is_the_bound_service_and_a_missing_one_is_named_at_once()
    {
        var container = new Container();
        container.Bind<Baker>();
        // The Baker does not read the lazy value while being created, yet the missing Miller is
        // reported here and not at the first use.
        var error = Assert.Throws<UnboundException>(() => container.Resolve<Baker>());
        Assert.Contains($"{nameof(Miller)}, which {nameof(Baker)} needs", error.Message);

        container.Bind<Miller>();
        // The same container works once the Miller is bound, so the failed attempt left nothing
        // behind that stands in the way.
        var miller = container.Resolve<Miller>();
        Assert.Same(miller, miller.Baker.Miller);
    }

    [Fact]
    public void Constructors_that_need_each_other_are_an_error()
    {
        // Neither constructor can run before the other has finished, so an error has to take the
        // place of endless recursion.
        var container = new Container();
        container.Bind<Hen>();
        container.Bind<Egg>();
        Assert.Contains(nameof(Hen), Assert.Throws<InvalidOperationException>(() => container.Resolve<Hen>()).Message);
    }

    [Fact]
    public void Lists_are_in_binding_order_with_parents_first()
    {
        var parent = new Container();
        parent.Bind<IModule, Sword>().With("old", 1);
        var child = new Container(parent);
        child.Bind<IModule, Sword>().With("new", 2);
        // The factory's caller gives the name alone; the sharpness of the forged sword comes from
        // this number.
        child.BindInstance(3);
        child.BindInstance("Grey Ford", "town");

        var smith = child.Create<Smith>();

        Assert.Equal(["old", "new"], smith.Tools.Select(tool => tool.Name));
        // A single service comes from the nearest container, although the list starts with the
        // parent's.
        Assert.Equal("new", child.Resolve<IModule>().Name);
        Assert.Equal(3, smith.Forge("third").Sharpness);
        Assert.Equal("Grey Ford", smith.Town);
        // An unbound service with a default value is left at null and is no error.
        Assert.Null(smith.Bag);
    }

    [Fact]
    public void Missing_dependency_is_named_in_the_error()
    {
        var container = new Container();
        var error = Assert.Throws<UnboundException>(() => container.Create<Smith>());
        Assert.Contains("town", error.Message);
        // TryResolve answers null where Resolve would throw.
        Assert.Null(container.TryResolve<Sword>());
    }

    private class Stall : Component
    {
        /// <summary>
        /// Private in a base class: reflection on Bakery does not return this field, so the
        /// container has to look through the base classes one by one.
        /// </summary>
        [Inject] private Bag bag = null!;

        public Bag Bag => bag;

        /// <summary>
        /// The field target puts the attributes on the property's backing field, so it is filled
        /// like any other marked field.
        /// </summary>
        [field: Inject, Id("town")] protected string Town { get; private set; } = null!;
    }

    private sealed class Bakery : Stall
    {
        [Inject] private SignalBus signalBus = null!;

        public string Sign { get; private set; } = "";

        public int Customers { get; private set; }

        /// <summary>
        /// Uses both the inherited town and the signal bus, so it fails unless the fields are
        /// filled first.
        /// </summary>
        private void Construct()
        {
            Sign = $"Bread of {Town}";
            signalBus.Subscribe<int>(count => Customers += count);
        }
    }

    [Fact]
    public void Marked_fields_of_all_base_classes_are_filled_before_Construct_runs()
    {
        var container = new Container();
        container.Bind<Bag>();
        container.Bind<Purse>();
        container.BindInstance("Grey Ford", "town");
        var bakery = container.AddComponent<Bakery>(new SceneObject("Bakery"));

        // The bus in Bakery is the container's own, although the test binds none. Destruction
        // takes effect in the next frame and also ends the subscription, so the 3 is not counted.
        container.Signals.Fire(2);
        bakery.Destroy();
        game.Frame();
        container.Signals.Fire(3);

        Assert.Same(container.Resolve<Bag>(), bakery.Bag);
        Assert.Equal(("Bread of Grey Ford", 2), (bakery.Sign, bakery.Customers));
    }

    [Fact]
    public void Missing_service_of_a_marked_field_is_named_with_its_component()
    {
        var container = new Container();
        var error = Assert.Throws<UnboundException>(() => container.AddComponent<Bakery>(new SceneObject("Bakery")));
        // Names the service as well as the component that asked for it, without which the fault
        // would be hard to find.
        Assert.Contains(nameof(Bag), error.Message);
        Assert.Contains(nameof(Bakery), error.Message);
    }

    /// <summary>
    /// Records the order in which its injection and its callbacks run.
    /// </summary>
    private sealed class Visitor : Component
    {
        public List<string> Calls { get; } = [];

        public void Construct(Bag bag) => Calls.Add("injected");

        protected override void OnCreated() => Calls.Add("created");

        protected override void OnEnabled() => Calls.Add("enabled");

        protected override void OnStarted() => Calls.Add("started");

        protected override void OnUpdate() => Calls.Add("update");

        protected override void OnDisabled() => Calls.Add("disabled");

        protected override void OnDestroyed() => Calls.Add("destroyed");
    }

    [Fact]
    public void Copy_is_injected_before_its_callbacks_run_in_order()
    {
        var container = new Container();
        container.Bind<Bag>();
        container.Bind<Purse>();
        Template inn = () =>
        {
            var root = new SceneObject("Inn");
            new SceneObject("Guest", root).Add<Visitor>();
            // Inactive before the component is added, so the Visitor in the cellar is injected but
            // gets no callbacks, not even on destruction.
            new SceneObject("Cellar", root) { ActiveSelf = false }.Add<Visitor>();
            return root;
        };

        var copy = inn.Copy(container: container);
        var guest = copy.Find("Guest")!.Require<Visitor>();
        var hidden = copy.Find("Cellar")!.Require<Visitor>();
        game.Frame();
        copy.Destroy();
        game.Frame();

        Assert.Equal("Inn(Clone)", copy.Name);
        // The second update belongs to the frame after Destroy: the object still takes part in it
        // and is disabled and destroyed afterwards.
        Assert.Equal(["injected", "created", "enabled", "started", "update", "update", "disabled", "destroyed"], guest.Calls);
        Assert.Equal(["injected"], hidden.Calls);
        Assert.True(guest.IsDestroyed);
    }
}

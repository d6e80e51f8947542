/*
 * Checks an ObjectPool that a container creates from a PoolPlan. The pool makes inactive rows in
 * advance, hands them out with Spawn and takes them back with Despawn, telling each row through
 * OnSpawned and OnDespawned. The test follows rows through reuse, a double return and the
 * destruction of their parent.
 */
namespace MorvaneWorld.Tests.Engine;

public sealed class ObjectPoolTests : IDisposable
{
    private readonly TestGame game = new();

    public void Dispose() => game.Dispose();

    private sealed class Row : Component, IPooled<string>
    {
        private IPool? pool;

        public string Text { get; private set; } = "";

        [field: Inject] public Container? Scope { get; private set; }

        public void OnSpawned(string values, IPool pool)
        {
            Text = values;
            this.pool = pool;
        }

        public void OnDespawned() => Text = "";

        /// <summary>
        /// Works only after the first spawn, which supplies the pool.
        /// </summary>
        public void GoBack() => pool!.Despawn(this);
    }

    [Fact]
    public void Pooled_objects_are_reused()
    {
        var container = new Container();
        var root = new SceneObject("rows").Transform;
        container.Bind<ObjectPool<Row, string>>().With(new PoolPlan(Template, 2, "row", root));
        var pool = container.Resolve<ObjectPool<Row, string>>();
        Assert.Equal(["row", "row"], root.Children.Select(child => child.Object.Name));
        Assert.All(root.Children, child => Assert.False(child.Object.ActiveSelf));

        // Two rows were prepared, so the third is made on demand. It must get its injected Scope
        // as well.
        var rows = new[] { pool.Spawn("a"), pool.Spawn("b"), pool.Spawn("c") };
        Assert.Equal(["a", "b", "c"], rows.Select(row => row.Text));
        Assert.All(rows, row => Assert.Same(container, row.Scope));

        rows[1].GoBack();
        // The second return has to be ignored, or the count would fall to 1 and the row could be
        // handed out twice.
        rows[1].GoBack();
        Assert.Equal((2, "", false), (pool.SpawnedCount, rows[1].Text, rows[1].Object.ActiveSelf));
        Assert.Same(rows[1], pool.Spawn("d"));

        pool.DespawnAll();
        // This destroys the waiting rows along with their parent, so the pool has to notice that
        // and make a new one.
        root.Object.DestroyNow();
        Assert.False(pool.Spawn("e").IsDestroyed);

        static SceneObject Template()
        {
            var row = new SceneObject("template");
            row.Add<Row>();
            return row;
        }
    }
}

/*
 * Checks how an AssetStore loads, shares, delivers and releases what an AssetTable can make. A
 * test registers a factory in the table, asks the store for an address and looks at the handle it
 * gets back. Where a load has to stay unfinished, a TaskCompletionSource lets the test choose the
 * moment it ends, and FrameUntil then runs frames until the result has arrived.
 */
using MorvaneWorld.Engine.Assets;

namespace MorvaneWorld.Tests.Engine.Assets;

public sealed class AssetStoreTests : IDisposable
{
    private readonly TestGame game = new();
    private readonly AssetTable table = new();
    private readonly AssetStore store;

    public AssetStoreTests() => store = new AssetStore(table);

    public void Dispose() => game.Dispose();

    [Fact]
    public void Available_asset_is_loaded_synchronously_and_addresses_ignore_case()
    {
        // Counts the runs of the factory. Both loads give "sword 1", so the second one shares the
        // first result despite the different spelling.
        var made = 0;
        table.Add("assets/Sword.asset", () => $"sword {++made}");

        var handle = store.Load<string>("ASSETS/sword.ASSET");
        string? delivered = null;
        // The handle is already done, so the callback runs within this call and no frame is
        // needed.
        handle.WhenDone(done => delivered = done.Result);

        Assert.Equal("sword 1", delivered);
        Assert.Equal("sword 1", store.Load<string>("assets/sword.asset").Result);
        Assert.False(store.IsBusy);
    }

    [Fact]
    public void Slow_load_keeps_the_store_busy_until_delivered_on_the_main_thread()
    {
        var making = new TaskCompletionSource<string>();
        table.AddAsync("slow", () => making.Task);
        var thread = 0;
        var handle = store.Load<string>("slow");
        // Records the thread of the delivery, which must be the one that runs the frames, wherever
        // the task was completed.
        handle.WhenDone(_ => thread = Environment.CurrentManagedThreadId);
        Assert.Equal((AssetStatus.None, false, true), (handle.Status, handle.IsDone, store.IsBusy));

        making.SetResult("there");
        FrameUntil(() => handle.IsDone);

        Assert.Equal((AssetStatus.Succeeded, "there", false), (handle.Status, handle.Result, store.IsBusy));
        Assert.Equal(Environment.CurrentManagedThreadId, thread);
    }

    [Fact]
    public void Asset_released_while_loading_is_not_delivered()
    {
        var making = new TaskCompletionSource<string>();
        table.AddAsync("slow", () => making.Task);
        var released = store.Load<string>("slow");
        // A second handle on the same address gives the test something to wait for: once it is
        // done, a delivery to the released one would have happened too.
        var kept = store.Load<string>("slow");
        var calls = 0;
        released.WhenDone(_ => calls++);

        store.Release(released);
        // A released handle counts as done, so code that waits for it does not wait for ever.
        Assert.Equal((false, true), (released.IsValid, released.IsDone));
        making.SetResult("there");
        FrameUntil(() => kept.IsDone);

        Assert.Equal(0, calls);
        Assert.False(store.IsBusy);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Asset_made_for_one_load_is_destroyed_with_its_release(bool isLoading)
    {
        var making = new TaskCompletionSource<Texture>();
        var kept = new RenderTexture("kept", 1, 1);
        // The name in brackets selects the part. "kept" is ready at once, while "released" waits
        // for the test.
        table.AddPartsPerLoad("picture", name => name == "kept" ? Task.FromResult<Texture>(kept) : making.Task);
        var made = new RenderTexture("released", 1, 1);
        var handle = store.Load<Texture>("picture[released]");
        store.Load<Texture>("picture[kept]");

        if (isLoading)
            store.Release(handle);
        making.SetResult(made);
        // Released during loading, the texture is destroyed when it arrives, as no handle is left
        // to own it. Otherwise it must outlive the load until the release below.
        FrameUntil(() => isLoading ? made.IsDestroyed : handle.IsDone);
        Assert.Equal(isLoading, made.IsDestroyed);
        // In the loading case this is a second release of the same handle, which must do no harm.
        store.Release(handle);

        Assert.Equal((true, false), (made.IsDestroyed, kept.IsDestroyed));
    }

    [Theory]
    [InlineData("missing", "There is no asset at \"missing\".")]
    [InlineData("../sword", "There is no asset at \"../sword\".")]
    [InlineData("broken", "no steel")]
    [InlineData("number", "\"number\" is a Version, not a String.")]
    [InlineData("atlas[none]", "There is no asset at \"atlas[none]\".")]
    public void Failed_load_completes_with_the_reason(string address, string why)
    {
        // The lambda states its return type because a throw expression gives the compiler nothing
        // to infer it from.
        table.Add("broken", string () => throw new InvalidOperationException("no steel"));
        table.Add("number", new Version(1, 0));
        table.AddParts("atlas", _ => null);

        var handle = store.Load<string>(address);
        var told = 0;
        handle.WhenDone(_ => told++);

        Assert.Equal((AssetStatus.Failed, true, 1), (handle.Status, handle.IsDone, told));
        Assert.Equal(why, handle.Failure!.Message);
        Assert.False(store.IsBusy);
        Assert.Single(game.Log);
    }

    [Fact]
    public void Log_begins_with_the_reason_why_an_asset_is_missing()
    {
        // The reason is registered for an ending, so it applies to "Harbour.map" without an entry
        // for that address.
        table.Explain(".map", "nobody has drawn it");
        store.Load<string>("Harbour.map");
        Assert.Equal("nobody has drawn it, loading \"Harbour.map\"", Assert.Single(game.Log).Message);
    }

    [Fact]
    public void Elements_of_a_collection_are_found_by_name()
    {
        // The collection is found regardless of case, and the function receives the name between
        // the brackets.
        table.AddParts("items.spriteatlas", name => name == "owl_tea" ? "a potion" : null);
        Assert.Equal("a potion", store.Load<string>("Items.spriteatlas[owl_tea]").Result);
    }

    /// <summary>
    /// Results are delivered on the thread that runs the frames, so a blocking wait here would hold
    /// up the delivery it waits for.
    /// </summary>
    private void FrameUntil(Func<bool> done) =>
        TestWait.Until(done, () => game.Frame());
}

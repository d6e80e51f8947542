/*
 * Checks how links load, share and release assets, and how asset addresses are formed. The manager
 * reads from an in-memory table with one asset that is ready and one that waits for the task in
 * slow, so a test can act while a load is under way. Link gives each call its own owner, and
 * Arrive ends the slow load and runs frames until the manager is idle. Tests that need one owner
 * for several links pass the fixture itself.
 */
namespace MorvaneWorld.Tests.Game.Platform;

public sealed class AssetLinksTests : IDisposable
{
    private sealed class Thing;

    private readonly Host host = new(new ManualTime());
    private readonly AssetTable table = new();
    private readonly AddressablesManager manager;
    /// <summary>
    /// Can be completed only once, so a test may call Arrive a single time.
    /// </summary>
    private readonly TaskCompletionSource<Thing> slow = new();
    private readonly Thing thing = new();

    public AssetLinksTests()
    {
        manager = new AddressablesManager(new AssetStore(table));
        table.Add("things/quick.asset", thing);
        table.AddAsync("things/slow.asset", () => slow.Task);
    }

    public void Dispose() => host.Dispose();

    [Fact]
    public void Available_asset_is_delivered_immediately()
    {
        Thing? delivered = null;

        // The address differs in case from the one in the table and is still found. The callback
        // runs before LoadAsset returns, without a frame.
        Link("Things/Quick.asset").LoadAsset(asset => delivered = asset);

        Assert.Same(thing, delivered);
        Assert.False(manager.IsBusy);
    }

    [Fact]
    public void Two_owners_share_a_load_and_one_can_release_it()
    {
        var delivered = new List<string>();
        var first = Link("things/slow.asset");
        var second = Link("things/slow.asset");
        first.LoadAsset(_ => delivered.Add("first"));
        second.LoadAsset(_ => delivered.Add("second"));
        Assert.True(manager.IsBusy);

        // Released while the load is still under way: the first callback is dropped, but the load
        // goes on for the second owner.
        first.ReleaseAsset();
        Arrive();

        Assert.Equal(["second"], delivered);
        Assert.False(manager.IsBusy);
    }

    [Fact]
    public void Owner_must_release_an_asset_before_loading_it_again()
    {
        var factory = new UnifiedLinkFactory(manager);
        factory.Create<Thing>(this, "things/quick.asset").LoadAsset(_ => { });

        // A new link does not help, since the owner and the address are the same as in the load
        // above.
        Assert.Throws<InvalidOperationException>(() => factory.Create<Thing>(this, "things/quick.asset").LoadAsset(_ => { }));
    }

    [Fact]
    public void Missing_sprite_is_delivered_as_null_and_other_assets_not_at_all()
    {
        using var quiet = Log.Listen(_ => { });
        Sprite? picture = null;
        Thing? nothing = null;

        // An unknown sprite name still delivers a sprite, so code that shows icons always has
        // something to draw, while the unknown asset below leaves its variable null.
        new AtlasedSpriteLinkFactory(manager).Create(this, "icon_sword_of_nobody").LoadAsset(sprite => picture = sprite);
        Link("../../etc/passwd").LoadAsset(asset => nothing = asset);

        Assert.NotNull(picture);
        Assert.Null(nothing);
        Assert.False(manager.IsBusy);
    }

    [Theory]
    [InlineData("thorn")]
    [InlineData("THORN")]
    [InlineData("../thorn", false)]
    [InlineData("thorn/../thorn", false)]
    [InlineData("/etc/passwd", false)]
    [InlineData("C:\\secret", false)]
    [InlineData("thorn.asset[0]", false)]
    [InlineData("thorn\0", false)]
    [InlineData("", false)]
    public void Asset_names_from_the_server_find_only_known_assets(string slug, bool isKnown = true)
    {
        using var quiet = Log.Listen(_ => { });
        table.Add(AssetsPaths.GetBehaviourAssetPath("thorn"), thing);
        Thing? delivered = null;

        // The slug becomes part of an address, so it must match a known one apart from case. Text
        // with path steps, an index or a null character finds nothing, and a failed search must
        // not leave the manager busy.
        Link(AssetsPaths.GetBehaviourAssetPath(slug)).LoadAsset(asset => delivered = asset);

        Assert.Equal(isKnown, delivered is not null);
        Assert.False(manager.IsBusy);
    }

    [Fact]
    public void Shared_link_calls_each_user_once_and_is_released_with_the_last()
    {
        var link = Link("things/slow.asset");
        var shared = new MultiLinkFactory().Create(link);
        var a = new object();
        var b = new object();
        var delivered = new List<string>();
        shared.LoadAsset(a, _ => delivered.Add("a"));
        shared.LoadAsset(b, _ => delivered.Add("b"));
        // The same user asks twice, yet only its first callback is called, and one release is
        // enough for it later.
        shared.LoadAsset(b, _ => delivered.Add("b again"));

        Arrive();
        Assert.Equal(["a", "b"], delivered);

        shared.ReleaseAsset(a);
        // User b still holds the shared link, so the link beneath it must stay loaded.
        Assert.False(link.IsReleased);
        shared.ReleaseAsset(b);
        Assert.True(link.IsReleased);
    }

    [Theory]
    [InlineData("icon_bundle_76", AtlasesLookUpTable.Shop)]
    [InlineData("icon_armor_travellers_wool_male", AtlasesLookUpTable.Character)]
    [InlineData("footprint_shoe", AtlasesLookUpTable.Footprints)]
    public void Sprite_is_found_in_its_atlas(string name, string atlas)
    {
        // The name alone selects the atlas, and the address puts the sprite in brackets after it,
        // as in atlas[footprint_shoe].
        Assert.Equal($"{atlas}[{name}]", new AtlasedSpriteLinkFactory(manager).Create(this, name).Address);
    }

    [Fact]
    public void Addresses_follow_their_patterns()
    {
        // Monster names are put in lower case, while the difficulty in the next line keeps its
        // capital.
        Assert.Equal("assets/_bundledassets/characters/monsters/s00/wolf/wolf_hq/wolf_hq.prefab", AssetsPaths.GetMonsterPrefabPath_HQ("Wolf"));
        Assert.Equal("assets/_bundledassets/characters/difficulty/Hard.asset", AssetsPaths.GetPathForDifficulty("Hard"));
        // The folder is the part after the prefix: sign_abc lies in signs/abc.
        Assert.Equal("assets/_bundledassets/signs/abc/sign_abc.asset", AssetsPaths.GetPathForScriptableSignFullPath("sign_abc"));
        Assert.Equal("abc", AssetsPaths.GetInvestigationSlug(AssetsPaths.GetInvestigationPath("ABC")));
        // A path that does not follow the investigation pattern gives an empty slug instead of an
        // exception.
        Assert.Equal("", AssetsPaths.GetInvestigationSlug("elsewhere/abc.prefab"));
        // Here an existing suffix is exchanged, _m for _f; the timeline path below has none and
        // gets one added.
        Assert.Equal("x/body_f.prefab", AssetsPaths.ReplaceGenderSuffixInPath("x/body_m.prefab", Gender.Female));
        Assert.Equal("a/b_f.prefab", AssetsPaths.TransformTimelinePathForGender("a/b.prefab", Gender.Female));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Controller_is_inactive_until_its_template_is_loaded(bool isDestroyed)
    {
        // The template waits for the same task as the slow asset, so Arrive releases it too. It
        // may then continue on another thread, which is why Arrive keeps running frames until the
        // load is done.
        table.AddAsync<Template>("things/slow.prefab", async () =>
        {
            await slow.Task.ConfigureAwait(false);
            return () => new SceneObject("Thing");
        });
        using var scope = new Container();
        var sleeper = new Sleepers(scope, new UnifiedLinkFactory(manager)).Create("slow");
        host.Frame();
        // The controller exists at once but stays disabled, so it cannot act before its template
        // is there.
        Assert.Equal((false, 0), (sleeper.Enabled, sleeper.Wakings));

        // A controller destroyed during the load must neither wake nor receive the link when the
        // template arrives.
        if (isDestroyed)
            sleeper.Object.Destroy();
        host.Frame();
        Arrive();

        Assert.Equal(isDestroyed ? 0 : 1, sleeper.Wakings);
        Assert.Equal(!isDestroyed, sleeper.Link is not null);
    }

    [Fact]
    public void Preloaded_asset_stays_loaded_after_its_links_are_released()
    {
        var made = 0;
        // Counts how often the asset is made; a second load from the table would raise the number
        // to 2.
        table.Add("things/graph.asset", () => $"Made {++made} times");
        using var scope = new Container();
        scope.BindInstance(new AssetStore(table));
        // Copying the template into the scope creates the preloader there, and the next frame lets
        // it load.
        new Template(() => new SceneObject("Graphs").Add(new GraphsPreloader("things/graph.asset")).Object).Copy(container: scope);
        host.Frame();
        Assert.Equal(1, made);

        var link = new CacheableAddressablesLinkFactory(new(manager)).Create<string>(this, "things/graph.asset");
        link.LoadAsset(_ => { });
        // With its only link released, the asset must survive through the preloading alone.
        link.ReleaseAsset();
        link.LoadAsset(_ => { });
        Assert.Equal(1, made);
    }

    private sealed class Sleepers(Container scope, UnifiedLinkFactory links) : AsyncFactory<string, Sleeper>(scope, links)
    {
        protected override string GetPrefabPath(string name) => $"things/{name}.prefab";
    }

    private sealed class Sleeper : Component, IAsyncController
    {
        public int Wakings { get; private set; }

        public UnifiedAddressableLink<Template>? Link { get; private set; }

        /// <summary>
        /// Keeps the link as proof that the template was handed over; it stays null for a destroyed
        /// controller.
        /// </summary>
        public void OnInitialized(UnifiedAddressableLink<Template> templateLink) => Link = templateLink;

        public void SetCreatedPrefab(SceneObject created)
        {
        }

        public void ReleaseLink() => Link?.ReleaseAsset();

        protected override void OnEnabled() => Wakings++;
    }

    /// <summary>
    /// The new object as owner lets a test load the same address twice without breaking the rule of
    /// one load per owner.
    /// </summary>
    private UnifiedAddressableLink<Thing> Link(string address) => new UnifiedLinkFactory(manager).Create<Thing>(new object(), address);

    private void Arrive()
    {
        slow.SetResult(thing);
        TestWait.Until(() => !manager.IsBusy, () => host.Frame());
    }
}

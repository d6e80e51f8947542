using MorvaneWorld.Engine;
using MorvaneWorld.Engine.Assets;
using MorvaneWorld.Engine.Ui;
using MorvaneWorld.Platform;
using MorvaneWorld.Protocol;

namespace MorvaneWorld.Tests.Game.Platform;

public sealed class AssetLinksTests : IDisposable
{
    private sealed class Thing;

    private readonly Host host = new(new ManualTime());
    private readonly AssetTable table = new();
    private readonly AddressablesManager manager;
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
    public void What_is_at_hand_is_delivered_at_once()
    {
        Thing? delivered = null;

        Link("Things/Quick.asset").LoadAsset(asset => delivered = asset);

        Assert.Same(thing, delivered);
        Assert.False(manager.IsBusy);
    }

    [Fact]
    public void Two_owners_share_a_load_and_a_release_keeps_one_of_them_waiting()
    {
        var delivered = new List<string>();
        var (first, second) = (Link("things/slow.asset"), Link("things/slow.asset"));
        first.LoadAsset(_ => delivered.Add("first"));
        second.LoadAsset(_ => delivered.Add("second"));
        Assert.True(manager.IsBusy);

        first.ReleaseAsset();
        Arrive();

        Assert.Equal(["second"], delivered);
        Assert.False(manager.IsBusy);
    }

    [Fact]
    public void An_owner_must_let_go_before_it_asks_again()
    {
        var factory = new UnifiedLinkFactory(manager);
        factory.Create<Thing>(this, "things/quick.asset").LoadAsset(_ => { });

        Assert.Throws<InvalidOperationException>(() => factory.Create<Thing>(this, "things/quick.asset").LoadAsset(_ => { }));
    }

    [Fact]
    public void A_missing_picture_is_delivered_empty_and_anything_else_stays_silent()
    {
        using var quiet = Log.Listen(_ => { });
        Sprite? picture = null;
        Thing? nothing = null;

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
    public void A_name_from_outside_leads_to_a_known_thing_or_nowhere(string slug, bool isKnown = true)
    {
        using var quiet = Log.Listen(_ => { });
        table.Add(AssetsPaths.GetBehaviourAssetPath("thorn"), thing);
        Thing? delivered = null;

        Link(AssetsPaths.GetBehaviourAssetPath(slug)).LoadAsset(asset => delivered = asset);

        Assert.Equal(isKnown, delivered is not null);
        Assert.False(manager.IsBusy);
    }

    [Fact]
    public void A_shared_link_calls_everybody_once_and_lets_go_with_the_last()
    {
        var link = Link("things/slow.asset");
        var shared = new MultiLinkFactory().Create(link);
        var (a, b) = (new object(), new object());
        var delivered = new List<string>();
        shared.LoadAsset(a, _ => delivered.Add("a"));
        shared.LoadAsset(b, _ => delivered.Add("b"));
        shared.LoadAsset(b, _ => delivered.Add("b again"));

        Arrive();
        Assert.Equal(["a", "b"], delivered);

        shared.ReleaseAsset(a);
        Assert.False(link.IsReleased);
        shared.ReleaseAsset(b);
        Assert.True(link.IsReleased);
    }

    [Theory]
    [InlineData("icon_bundle_76", AtlasesLookUpTable.Shop)]
    [InlineData("icon_armor_travellers_wool_male", AtlasesLookUpTable.Character)]
    [InlineData("footprint_shoe", AtlasesLookUpTable.Footprints)]
    public void A_picture_is_found_in_the_atlas_of_its_kind(string name, string atlas)
    {
        Assert.Equal($"{atlas}[{name}]", new AtlasedSpriteLinkFactory(manager).Create(this, name).Address);
    }

    [Fact]
    public void Addresses_follow_their_patterns()
    {
        Assert.Equal("assets/_bundledassets/characters/monsters/s00/wolf/wolf_hq/wolf_hq.prefab", AssetsPaths.GetMonsterPrefabPath_HQ("Wolf"));
        Assert.Equal("assets/_bundledassets/characters/difficulty/Hard.asset", AssetsPaths.GetPathForDifficulty("Hard"));
        Assert.Equal("assets/_bundledassets/signs/abc/sign_abc.asset", AssetsPaths.GetPathForScriptableSignFullPath("sign_abc"));
        Assert.Equal("abc", AssetsPaths.GetInvestigationSlug(AssetsPaths.GetInvestigationPath("ABC")));
        Assert.Equal("", AssetsPaths.GetInvestigationSlug("elsewhere/abc.prefab"));
        Assert.Equal("x/body_f.prefab", AssetsPaths.ReplaceGenderSuffixInPath("x/body_m.prefab", Gender.Female));
        Assert.Equal("a/b_f.prefab", AssetsPaths.TransformTimelinePathForGender("a/b.prefab", Gender.Female));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_controller_sleeps_until_its_template_has_come_unless_it_is_gone_by_then(bool isDestroyed)
    {
        table.AddAsync<Template>("things/slow.prefab", async () =>
        {
            await slow.Task.ConfigureAwait(false);
            return () => new SceneObject("Thing");
        });
        using var scope = new Container();
        var sleeper = new Sleepers(scope, new UnifiedLinkFactory(manager)).Create("slow");
        host.Frame();
        Assert.Equal((false, 0), (sleeper.Enabled, sleeper.Wakings));

        if (isDestroyed)
            sleeper.Object.Destroy();
        host.Frame();
        Arrive();

        Assert.Equal(isDestroyed ? 0 : 1, sleeper.Wakings);
        Assert.Equal(!isDestroyed, sleeper.Link is not null);
    }

    [Fact]
    public void An_asset_outlasts_its_links()
    {
        var made = 0;
        table.Add("things/graph.asset", () => $"Made {++made} times");
        using var scope = new Container();
        scope.BindInstance(new AssetStore(table));
        new Template(() => new SceneObject("Graphs").Add(new GraphsPreloader("things/graph.asset")).Object).Copy(container: scope);
        host.Frame();
        Assert.Equal(1, made);

        var link = new CacheableAddressablesLinkFactory(new(manager)).Create<string>(this, "things/graph.asset");
        link.LoadAsset(_ => { });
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

        public void OnInitialized(UnifiedAddressableLink<Template> templateLink) => Link = templateLink;

        public void SetCreatedPrefab(SceneObject created)
        {
        }

        public void ReleaseLink() => Link?.ReleaseAsset();

        protected override void OnEnabled() => Wakings++;
    }

    private UnifiedAddressableLink<Thing> Link(string address) => new UnifiedLinkFactory(manager).Create<Thing>(new object(), address);

    private void Arrive()
    {
        slow.SetResult(thing);
        TestWait.Until(() => !manager.IsBusy, () => host.Frame());
    }
}

/*
 * Tests how the avatar's head, armour, sword and cloak are loaded and exchanged, and how its
 * picture is rendered for screens. An AvatarGame supplies the running game. Tests fire signals,
 * let frames pass and then look for scene objects by name. Load holds back a single armour asset,
 * which allows a test to decide when it arrives.
 */
using MorvaneWorld.Character;
using MorvaneWorld.Player;
using MorvaneWorld.Story;

namespace MorvaneWorld.Tests.Game.Character;

public sealed class AppearanceTests : IDisposable
{
    private readonly AvatarGame game = new();

    /// <summary>
    /// Creates a new object on each access, so armours are told apart by Id and Slug and not by
    /// reference.
    /// </summary>
    private static Armor Mail => new(() => default) { Id = 2, Slug = "mail" };

    private static Armor Coat => new(() => default) { Id = 1, Slug = "coat" };

    [Theory]
    [InlineData(Gender.Female, "head/face/prefab_face_female_hq.prefab", "sword/sword_a/prefab_sword_a_hq.prefab")]
    [InlineData(Gender.Male, "head/face/prefab_face_male_hq.prefab", "sword/sword_a/prefab_sword_a_hq.prefab")]
    public void Heads_have_variants_per_gender_and_swords_do_not(Gender gender, string head, string sword)
    {
        var fine = new HqPlayerAssetsDistributor();
        Assert.EndsWith(head, fine.GetPrefabAddress(game.Head!, gender));
        Assert.EndsWith(sword, fine.GetPrefabAddress(game.Sword!, gender));
    }

    [Fact]
    public void Outfit_is_loaded_at_the_start_and_reported_once()
    {
        var updates = game.Hear<PlayerUpdatingAppearanceSignal>();
        // Must be registered before the start, which already requests this armour.
        var coat = Load("coat_male");
        game.Start();
        // While the coat is held back there is a single update with status true. The one with
        // false follows when the whole outfit is there.
        Assert.True(Assert.Single(updates).Status);
        coat.SetResult(() => new SceneObject("coat"));
        game.Arrive();
        Assert.NotNull(game.Find("coat"));
        Assert.NotNull(game.Find("face"));
        Assert.NotNull(game.Find("sword"));
        Assert.Equal([true, false], updates.Select(update => update.Status));
    }

    [Fact]
    public void Latest_armour_is_used_even_if_an_older_one_loads_later()
    {
        game.Start();
        // The mail is requested first but completed last, after the coat has replaced it. It must
        // not appear on the avatar then.
        var late = Load("mail_male");
        game.Signals.Fire(new ChangeArmorSignal(Mail, default));
        game.Signals.Fire(new ChangeArmorSignal(Coat, default));
        game.Frames(2);
        // Loaded for a second owner, so that the test can observe it.
        game.Get<UnifiedLinkFactory>().Create<Template>(this, late.Task.AsyncState!.ToString()!).LoadAsset(_ => { });
        Assert.True(game.Get<IAddressablesManager>().IsBusy);
        late.SetResult(() => new SceneObject("mail"));
        game.Arrive();
        Assert.Null(game.Find("mail"));
        Assert.NotNull(game.Find("coat"));
        // Also rules out that both armours hang on the avatar together.
        Assert.Single(game.Module.PlayerGameObject!.GetComponentsInChildren<PlayerArmor>());
    }

    [Fact]
    public void Missing_armour_does_not_block_the_avatar()
    {
        game.Start();
        var updates = game.Hear<PlayerUpdatingAppearanceSignal>();
        // No asset belongs to this slug, so loading fails. The last update must still be false, or
        // the avatar would count as updating forever.
        game.Signals.Fire(new ChangeArmorSignal(new Armor(() => default) { Id = 9, Slug = "emperors_new" }, default));
        game.Frames(3);
        Assert.False(updates[^1].Status);
    }

    [Fact]
    public void Gender_change_reloads_head_and_armour_but_not_the_sword()
    {
        game.Start();
        var sword = game.Find("sword");
        var coat = game.Find("coat");
        game.Signals.Fire(new PlayerGenderChangedSignal(Gender.Female));
        game.Frames(3);
        // The same object must remain, which shows that the sword was not reloaded. The coat has
        // the same name as before but must be a new object.
        Assert.Same(sword, game.Find("sword"));
        Assert.NotSame(coat, game.Find("coat"));
        Assert.NotNull(game.Find("coat"));
    }

    [Fact]
    public void Cloak_is_removed_only_after_the_tutorial()
    {
        game.Start();
        // Looked up while it is still visible, and kept for both checks.
        var cloak = game.Module.PlayerGameObject!.Find("cloak")!;
        // The fact being set is not enough: value 0 keeps the cloak and 1 hides it.
        game.Get<IFactDatabaseModule>().ApplyFact(FactDatabaseKeys.TUTORIAL_FINISHED, 0);
        Assert.True(cloak.ActiveSelf);
        game.Get<IFactDatabaseModule>().ApplyFact(FactDatabaseKeys.TUTORIAL_FINISHED, 1);
        Assert.False(cloak.ActiveSelf);
    }

    [Fact]
    public void Screens_share_one_texture_in_the_selected_quality()
    {
        game.Start();
        var pictures = game.Hear<RenderCameraTextureSetSignal>();
        game.Signals.Fire(new SetRenderCameraSignal("Character", ShouldEnable: true));
        game.Signals.Fire(new SetRenderCameraSignal("Character", ShouldEnable: true));
        Assert.Same(pictures[0].RenTex, pictures[1].RenTex);
        Assert.Equal(256, pictures[0].RenTex.Width);
        // A single disable turns the camera off although it was enabled twice, so requests are not
        // counted.
        game.Signals.Fire(new SetRenderCameraSignal("Character", ShouldEnable: false));
        Assert.False(game.Module.PlayerGameObject!.Find("camera")!.ActiveSelf);
    }

    public void Dispose() => game.Dispose();

    /// <summary>Delays loading an armour until the test completes the returned source.</summary>
    private TaskCompletionSource<Template> Load(string variant)
    {
        // For "coat_male" the folder is "coat" and the file "prefab_coat_male_lq.prefab". Only the
        // low quality variant is delayed.
        var address = $"assets/_bundledassets/appearance/armor/{variant.Split('_')[0]}/prefab_{variant}_lq.prefab";
        return game.Slow[address] = new TaskCompletionSource<Template>(address);
    }
}

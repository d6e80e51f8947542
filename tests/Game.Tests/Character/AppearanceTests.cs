using MorvaneWorld.Character;
using MorvaneWorld.Data;
using MorvaneWorld.Engine;
using MorvaneWorld.Platform;
using MorvaneWorld.Player;
using MorvaneWorld.Protocol;
using MorvaneWorld.Story;

namespace MorvaneWorld.Tests.Game.Character;

public sealed class AppearanceTests : IDisposable
{
    private readonly AvatarGame game = new();

    private static Armor Mail => new(() => default) { Id = 2, Slug = "mail" };

    private static Armor Coat => new(() => default) { Id = 1, Slug = "coat" };

    [Theory]
    [InlineData(Gender.Female, "head/face/prefab_face_female_hq.prefab", "sword/sword_a/prefab_sword_a_hq.prefab")]
    [InlineData(Gender.Male, "head/face/prefab_face_male_hq.prefab", "sword/sword_a/prefab_sword_a_hq.prefab")]
    public void Heads_have_a_gender_and_swords_have_none(Gender gender, string head, string sword)
    {
        var fine = new HqPlayerAssetsDistributor();
        Assert.EndsWith(head, fine.GetPrefabAddress(game.Head!, gender));
        Assert.EndsWith(sword, fine.GetPrefabAddress(game.Sword!, gender));
    }

    [Fact]
    public void It_is_dressed_when_the_game_begins_and_says_so_once()
    {
        var updates = game.Hear<PlayerUpdatingAppearanceSignal>();
        var coat = Load("coat_male");
        game.Start();
        Assert.True(Assert.Single(updates).Status);
        coat.SetResult(() => new SceneObject("coat"));
        game.Arrive();
        Assert.NotNull(game.Find("coat"));
        Assert.NotNull(game.Find("face"));
        Assert.NotNull(game.Find("sword"));
        Assert.Equal([true, false], updates.Select(update => update.Status));
    }

    [Fact]
    public void The_newest_coat_is_worn_however_late_the_older_one_comes()
    {
        game.Start();
        var late = Load("mail_male");
        game.Signals.Fire(new ChangeArmorSignal(Mail, default));
        game.Signals.Fire(new ChangeArmorSignal(Coat, default));
        game.Frames(2);
        // Somebody else waits for it too, so that the test sees it come.
        game.Get<UnifiedLinkFactory>().Create<Template>(this, late.Task.AsyncState!.ToString()!).LoadAsset(_ => { });
        Assert.True(game.Get<IAddressablesManager>().IsBusy);
        late.SetResult(() => new SceneObject("mail"));
        game.Arrive();
        Assert.Null(game.Find("mail"));
        Assert.NotNull(game.Find("coat"));
        Assert.Single(game.Module.PlayerGameObject!.GetComponentsInChildren<PlayerArmor>());
    }

    [Fact]
    public void A_coat_that_does_not_exist_keeps_nobody_waiting()
    {
        game.Start();
        var updates = game.Hear<PlayerUpdatingAppearanceSignal>();
        game.Signals.Fire(new ChangeArmorSignal(new Armor(() => default) { Id = 9, Slug = "emperors_new" }, default));
        game.Frames(3);
        Assert.False(updates[^1].Status);
    }

    [Fact]
    public void Another_gender_changes_head_and_clothes_but_not_the_sword()
    {
        game.Start();
        var (sword, coat) = (game.Find("sword"), game.Find("coat"));
        game.Signals.Fire(new PlayerGenderChangedSignal(Gender.Female));
        game.Frames(3);
        Assert.Same(sword, game.Find("sword"));
        Assert.NotSame(coat, game.Find("coat"));
        Assert.NotNull(game.Find("coat"));
    }

    [Fact]
    public void Only_a_finished_tutorial_takes_the_cloak()
    {
        game.Start();
        var cloak = game.Module.PlayerGameObject!.Find("cloak")!;
        game.Get<IFactDatabaseModule>().ApplyFact(FactDatabaseKeys.TUTORIAL_FINISHED, 0);
        Assert.True(cloak.ActiveSelf);
        game.Get<IFactDatabaseModule>().ApplyFact(FactDatabaseKeys.TUTORIAL_FINISHED, 1);
        Assert.False(cloak.ActiveSelf);
    }

    [Fact]
    public void Screens_get_one_picture_of_the_player_at_their_quality()
    {
        game.Start();
        var pictures = game.Hear<RenderCameraTextureSetSignal>();
        game.Signals.Fire(new SetRenderCameraSignal("Character", ShouldEnable: true));
        game.Signals.Fire(new SetRenderCameraSignal("Character", ShouldEnable: true));
        Assert.Same(pictures[0].RenTex, pictures[1].RenTex);
        Assert.Equal(256, pictures[0].RenTex.Width);
        game.Signals.Fire(new SetRenderCameraSignal("Character", ShouldEnable: false));
        Assert.False(game.Module.PlayerGameObject!.Find("camera")!.ActiveSelf);
    }

    public void Dispose() => game.Dispose();

    /// <summary>Lets a coat come only when the test says so. The task knows its address.</summary>
    private TaskCompletionSource<Template> Load(string variant)
    {
        var address = $"assets/_bundledassets/appearance/armor/{variant.Split('_')[0]}/prefab_{variant}_lq.prefab";
        return game.Slow[address] = new TaskCompletionSource<Template>(address);
    }
}

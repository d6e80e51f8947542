/*
 * Plays on the filled map and checks what clicks on monsters, herbs, nests and people lead to, and
 * how these points appear, vanish and keep their places. A click on a distant point makes the
 * walker run there and then act as if it had been in range; Walker.Way holds what is left of the
 * run, and Graphs.IsBusy tells that a fight or a conversation has begun. Fights are decided by a
 * huge hit, by GraphGame.Kill or by a request, never by fencing. Afterwards the rewards have to be
 * collected before the map is usable again.
 */
using MorvaneWorld.Character;
using MorvaneWorld.Combat;
using MorvaneWorld.Encounter;
using MorvaneWorld.Geo;
using MorvaneWorld.Graphs;
using MorvaneWorld.Hud;
using MorvaneWorld.Player;
using MorvaneWorld.Poi;
using MorvaneWorld.World;

namespace MorvaneWorld.Tests.Play;

public sealed class HuntingTests : IDisposable
{
    /// <summary>
    /// xUnit creates an instance for every test case and disposes of it afterwards, so no test sees
    /// the map or the player of another.
    /// </summary>
    private readonly WholeGame game = new(isDeveloper: true);

    public HuntingTests()
    {
        game.Play();
        game.UntilMapIsFilled();
    }

    private IBehaviourGraphModule Graphs => game.Get<IBehaviourGraphModule>();

    public void Dispose() => game.Dispose();

    [Fact]
    public void New_player_sees_monsters_immediately_and_nearly_everywhere()
    {
        Assert.True(SeesMonster());
        // The upper bound comes to 67.5 + 63 = 130.5.
        Assert.InRange(Vector3.Distance(game.NearestPoi<MonsterInstance>().Position, game.AvatarPosition), 20, 67.5f + 15 * 4.2f);

        var points = new StreetPlaces(game.Get<IMapSource>()).StartsIn(S2CellId.FromLatLng(game.Get<Walker>().Place));
        var seen = Enumerable.Range(0, 20).Count(i =>
        {
            // Spreads the 20 samples evenly over the list: with 100 points they are 0, 5, 10 and
            // so on up to 95. The camera turns as well, so a good result cannot depend on one
            // direction.
            game.Get<WalkerControls>().JumpTo(points[i * points.Count / 20].Position);
            game.Get<CameraModule>().LookAlong(i * 77);
            game.Frames(2);
            game.UntilMapIsFilled();
            return SeesMonster();
        });
        // Two of the 20 samples may be without a monster, which is the "nearly" in the test's
        // name.
        Assert.InRange(seen, 18, 20);

        // A loaded monster is not enough, it has to be in the picture. X and Y run from 0 to 1
        // across the view, and a positive Z lies before the camera. Y ends at 0.92, so a monster
        // at that very edge does not count.
        bool SeesMonster() => game.Pois<MonsterInstance>().Any(monster => monster.Controller is { IsVisible: true }
            && game.Get<CameraModule>().CurrentCamera.WorldToViewport(monster.Position) is { X: > 0 and < 1, Y: > 0 and < 0.92f, Z: > 0 });
    }

    [Fact]
    public void Click_leads_to_a_monster_and_starts_a_fight_after_which_it_disappears()
    {
        // More than 100 away, so the click has to lead there first.
        var monster = game.NearestPoi<MonsterInstance>(beyond: 100);
        game.RunTo(monster);
        // Its view is replaced, as when it makes room for a quest point.
        monster.Despawn();
        // The run aims at the monster and not at the view it has just lost, so the window must
        // open all the same, with no way left to go.
        var preparation = game.UntilWindow<CombatPreparationWindow>();
        Assert.Empty(game.Get<Walker>().Way);
        game.Press(Key.Escape);
        // The new view is a different object, so the controller is read from the monster again
        // here and below.
        game.Until(() => !Graphs.IsBusy && monster.Controller is { IsInRange: true });
        game.Frames(120);
        Assert.True(game.Host.Scenes.Find<MedallionController>()!.ShakePower > 0);
        var point = game.ScreenPointOf(monster.Controller!.Collider!);
        // A drag that begins on the monster must not be taken for a click on it.
        game.Swipe(point, point + new Vector2(40, 0));
        game.Frames(40);
        Assert.False(Graphs.IsBusy);

        game.Tap(monster.Controller!);
        // Whoever goes on clicking on the map does not start the fight.
        var clicks = 0;
        // Clicks on the spot where the fight button will be, while the window is still on its way.
        // Only clicks after which the window is shown are counted, and the fourth of them ends the
        // wait, so some certainly fell on the opening window.
        game.Until(() =>
        {
            game.ClickAt(preparation.Controller.FightButton.Rect.ScreenRect.Center);
            game.Frames(15);
            return preparation.IsShown() && ++clicks == 4;
        });
        game.Frames(30);
        Assert.True(preparation.IsShown());
        var fight = game.StartPreparedFight();
        Assert.Null(monster.Controller);
        // So large a hit ends the fight at once.
        fight.Enemy.GetModule<HealthModule>()!
            .DecreaseHealth(new Damage(1_000_000, Vulnerability.Type.Fire), HitType.Default, SwipeDirection.None);
        game.CollectRewards();
        game.UntilBackOnMap();
        game.Until(() => monster.Controller is null && !game.Pois<MonsterInstance>().Contains(monster));

        // Moves far enough to unload its cell, and back.
        var home = game.AvatarPosition;
        // The two jumps away unload the cell and the third loads it again. A monster that had only
        // been hidden would come back with it.
        foreach (var place in (Vector3[])[home + new Vector3(4000, 0, 0), home + new Vector3(8000, 0, 0), home])
            JumpAndLoad(place);
        Assert.DoesNotContain(game.Pois<MonsterInstance>(), known => known.Id == monster.Id);
        Assert.Empty(game.Problems);
    }

    [Fact]
    public void Beaten_monster_dies_when_the_map_is_in_sight_and_cannot_be_fought_again()
    {
        var monster = game.NearestPoi<MonsterInstance>();
        game.StandBefore(monster);
        game.Click(monster);
        game.StartPreparedFight().Enemy.GetModule<HealthModule>()!
            .DecreaseHealth(new Damage(1_000_000, Vulnerability.Type.Fire), HitType.Default, SwipeDirection.None);
        game.UntilBackOnMap();
        // The rewards stay open for 600 frames, so the monster has every chance to die unseen,
        // which it must not do.
        game.Frames(600);
        game.CollectRewards();
        game.Until(() =>
        {
            // Escape closes what covers the map, one try at a time, and is not pressed once the
            // map is free, where it would do something else.
            if (!game.Get<WalkerControls>().IsMapInSight)
                game.Press(Key.Escape);
            return game.Get<WalkerControls>().IsMapInSight;
        });
        // A page covers the map again. The monster has to wait for these 600 frames too.
        game.Press(Key.C);
        game.Frames(600);
        Assert.False(IsDying());

        game.Press(Key.Escape);
        // Clicked before its death has been shown, when it still looks alive. The click must not
        // start a second fight.
        game.Click(monster);
        game.Until(IsDying);
        Assert.False(Graphs.IsBusy);
        // Houses that would hide the death are lowered through one of six shader slots. Which slot
        // is used does not matter, so all are searched.
        Assert.Contains(Enumerable.Range(0, 6), AreHousesLoweredBefore);
        game.Until(() => monster.Controller is null);
        Assert.Empty(game.Problems);

        bool IsDying() => monster.Controller!.CurrentView!.Require<Animator>().GetState().Is("death");

        // A slot counts when its W is 1 and its point lies less than 1 from the monster on the
        // ground. The height is left out, as only X and Z are compared.
        bool AreHousesLoweredBefore(int slot)
        {
            var sight = game.Host.RenderScene.Globals.Get(ShaderProperty.Id($"_Sight{slot}"));
            return sight.W == 1 && Vector2.Distance(new(sight.X, sight.Z), new(monster.Position.X, monster.Position.Z)) < 1;
        }
    }

    [Fact]
    public void Explanation_of_a_defeat_does_not_return_after_the_next_fight()
    {
        var monster = game.NearestPoi<MonsterInstance>();
        game.StandBefore(monster);
        game.Click(monster);
        // The player loses here, which brings up the explanation. The enemy loses the second
        // fight.
        GraphGame.Kill(game.StartPreparedFight().Player);
        game.UntilBackOnMap();
        game.Until(IsExplained);

        game.Click(monster);
        GraphGame.Kill(game.StartPreparedFight().Enemy);
        game.CollectRewards();
        game.UntilBackOnMap();
        game.CloseWindows();
        // Looks after every single frame, because a banner that came and went between two checks
        // would be missed.
        for (var frame = 0; frame < 600; frame++)
        {
            game.Frames(1);
            Assert.False(IsExplained());
        }

        bool IsExplained() => game.Banners.Any(banner => banner.Data.IsFirst);
    }

    [Fact]
    public void Click_on_a_monster_in_range_does_not_go_to_a_distant_icon_in_front_of_it()
    {
        var near = game.NearestPoi<MonsterInstance>();
        game.StandBefore(near);
        // Has to be visible and out of range, so that a click on it would start a run.
        var far = game.Pois<MonsterInstance>().First(monster => monster.Controller is { IsVisible: true, IsInRange: false });
        var icon = far.Controller!.Object.GetComponentsInChildren<MapIcon>().Single().Object.Require<Collider>();
        // The icon's size and height depend on its distance.
        for (var i = 0; i < 3; i++)
        {
            // Finds the point 400 along the ray from the camera through the near monster, then
            // shifts the far one by what its icon lacks to that point. The shift itself changes
            // the icon, so the remaining error is corrected in further passes.
            var behind = game.Get<CameraModule>().CurrentCamera.ScreenToRay(game.ScreenPointOf(near.Controller!.Collider!)).At(400);
            far.Controller.Transform.Position += behind - icon.WorldCenter;
            game.Frames(2);
        }

        // If the shift had brought the far monster into range, the click could not tell the two
        // cases apart.
        Assert.False(far.Controller.IsInRange);

        game.Click(near);
        game.Frames(30);
        // An empty way rules out a run to the far monster, and the busy graph shows that the near
        // one was taken.
        Assert.Empty(game.Get<Walker>().Way);
        Assert.True(Graphs.IsBusy);
    }

    [Fact]
    public void Click_leads_to_a_herb_a_nest_and_a_person_and_does_there_what_it_does_in_range()
    {
        var herb = game.NearestPoi<HerbInstance>(beyond: 100);
        game.RunTo(herb);
        // A gathered herb gets a spawn time in the future, so this is the sign that arriving also
        // gathered it.
        game.Until(() => herb.SpawnTime > game.ServerTime.ToUnixTimeSeconds());

        game.RunTo(game.NearestPoi<NestInstance>(beyond: 100));
        game.UntilWindow<NestWindow>();
        game.CloseWindows();

        // Givers in range are left out, since a click on them would not need a run.
        game.RunTo(game.Pois<QuestPoiInstance>().Where(point => point is { IsQuestGiver: true, Activated: true, Controller.IsInRange: false })
            .MinBy(point => Vector3.Distance(point.Position, game.AvatarPosition))!);
        game.Until(() => Graphs.IsBusy);
        Assert.Empty(game.Problems);
    }

    [Fact]
    public void Run_ends_without_a_fight_when_the_player_does_something_else()
    {
        var walker = game.Get<Walker>();
        var monster = game.NearestPoi<MonsterInstance>(beyond: 100);
        // The menu, a page, a window, and a step backwards.
        foreach (var key in (Key[])[Key.M, Key.C, Key.O, Key.S])
        {
            game.RunTo(monster);
            game.Press(key);
            // The way must be dropped as soon as the key is pressed, not when the menu or window
            // has opened.
            Assert.Empty(walker.Way);
            game.Frames(60);
            // The step backwards opens nothing that Escape would have to close.
            if (key != Key.S)
                game.Press(Key.Escape);
            game.Frames(600);
            // After 600 more frames the monster is still out of range, so the run was ended and
            // not merely paused. The next key also depends on this, because it starts with a new
            // run to the same monster.
            Assert.Equal((false, false), (Graphs.IsBusy, monster.Controller!.IsInRange));
        }

        game.RunTo(monster);
        // This key does not stop the run. The walker arrives, but no fight may follow.
        game.Press(Key.V);
        game.Until(() => monster.Controller!.IsInRange && !walker.Way.Any());
        game.Frames(120);
        Assert.False(Graphs.IsBusy);
    }

    [Fact]
    public void Place_of_a_beaten_monster_gets_the_next_one_after_a_restart()
    {
        var beaten = game.NearestPoi<MonsterInstance>();
        var hasEnded = false;
        game.Signals.Subscribe<MethodMessage<CombatEndResponse>>(message => hasEnded = message.Data.IsWon);
        // The fight is opened and reported as won by requests alone, so neither a window nor a
        // view takes part.
        game.Get<IClientWorker>().Send(new EncounterMonsterRequest(beaten.Id));
        game.Get<IClientWorker>().Send(new CombatEndRequest(true, new int[13]));
        game.Until(() => hasEnded);

        game.StartAgain();
        game.Play();
        // Until the beaten monster's time is over, its place has to stay empty, even though the
        // restart loads all points anew.
        Assert.DoesNotContain(game.Pois<MonsterInstance>(), monster => monster.PlaceId == beaten.PlaceId);

        // Skips to one minute after the time at which the beaten monster would have left. With 40
        // minutes to go, 41 are skipped.
        game.SkipTime(DateTimeOffset.FromUnixTimeSeconds(beaten.DespawnTime) - game.ServerTime + TimeSpan.FromMinutes(1));
        game.Until(() => game.Pois<MonsterInstance>().Any(monster => monster.PlaceId == beaten.PlaceId));
    }

    [Fact]
    public void Click_goes_to_the_quest_when_a_monster_stands_in_the_same_place()
    {
        var giver = game.Pois<QuestPoiInstance>().Where(point => point is { IsQuestGiver: true, Activated: true })
            .MinBy(point => Vector3.Distance(point.Position, game.AvatarPosition))!;
        game.StandBefore(giver);
        var monster = game.Pois<MonsterInstance>().First(monster => monster.Controller is { IsVisible: true });
        // Puts the monster's view exactly on the quest giver, so that a click on one also hits the
        // other.
        monster.Controller!.Transform.Position = giver.Controller!.Transform.Position;
        game.Until(() => monster.Controller!.IsInRange);
        var preparations = 0;
        // A busy graph alone could also mean a fight. This signal belongs to the preparation of a
        // fight, so a count of 0 leaves only the quest.
        game.Signals.Subscribe<ToggleCombatPreparationCameraSignal>(_ => preparations++);

        game.Click(monster);
        game.Frames(60);
        Assert.True(Graphs.IsBusy);
        Assert.Equal(0, preparations);
    }

    [Fact]
    public void Gathered_herb_is_added_and_grows_back_after_three_hours()
    {
        var banners = new List<HeadsUpNotificationData>();
        game.Signals.Subscribe<ShowNotification>(banner => banners.Add(banner.Data));
        var herb = game.NearestPoi<HerbInstance>();
        var ingredients = game.Get<IPlayerInventory>().OwnedIngredients;
        var before = ingredients.ItemsCount();
        game.StandBefore(herb);

        var space = game.Get<Container>().Resolve<IInventorySpaceSink>(PlayerDataIds.InventoryItemsSpace);
        // With a total of 1 the bag is already full. The click may only bring a notice, and the
        // herb must remain for the second click.
        space.SetTotalSpace(1);
        game.Click(herb);
        Assert.Equal(NotificationType.FullEquipment, Assert.Single(banners).Type);
        Assert.False(Graphs.IsBusy);

        space.SetTotalSpace(100);
        game.Frames(30);
        game.Click(herb);
        game.Until(() => banners.Exists(banner => banner.Type == NotificationType.Herb));
        Assert.True(ingredients.ItemsCount() > before);

        game.StartAgain();
        game.Play();
        game.UntilMapIsFilled();
        // The restart replaces the instances, so the herb is looked up by its id. It is known but
        // has no view until it has grown back.
        herb = game.Pois<HerbInstance>().Single(known => known.Id == herb.Id);
        Assert.Null(herb.Controller);
        game.SkipTime(TimeSpan.FromHours(3));
        game.Until(() => herb.Controller is not null);
    }

    [Fact]
    public void Refused_herb_reappears_and_adds_nothing()
    {
        var herb = game.NearestPoi<HerbInstance>();
        var ingredients = game.Get<IPlayerInventory>().OwnedIngredients;
        var responses = new List<bool>();
        game.Signals.Subscribe<MethodMessage<GatherHerbResponse>>(message => responses.Add(message.Data.Success));
        game.StandBefore(herb);
        // Gathered without the view, as if on a second device.
        game.Get<IClientWorker>().Send(new GatherHerbRequest(herb.Id));
        game.Until(() => responses.Count == 1);
        // Counted after the first response, so what that one added is included and only the
        // refused request could change the number.
        var before = ingredients.ItemsCount();

        game.Click(herb);
        // The herb must be back in range after the refusal, not just absent from the ingredients.
        game.Until(() => responses.Count == 2 && herb.Controller is { IsInRange: true });

        Assert.Equal([true, false], responses);
        Assert.Equal(before, ingredients.ItemsCount());
    }

    [Fact]
    public void Expired_monsters_are_replaced()
    {
        var before = game.Pois<MonsterInstance>().ToList();

        game.SkipTime(TimeSpan.FromHours(7));

        // Counts only monsters that are not in the old list, so survivors cannot stand in for
        // replacements.
        game.Until(() => game.Pois<MonsterInstance>().Count(monster => !before.Contains(monster)) == before.Count);
        Assert.All(before, monster => Assert.Null(monster.Controller));
    }

    [Fact]
    public void Positions_are_correct_after_12_kilometres_and_old_cells_are_unloaded()
    {
        var walker = game.Get<Walker>();
        var location = game.Get<LocationModule>();
        var registry = game.Get<PoiRegistry>();
        // The plane stays fixed at the start, so the steps are measured from there even when the
        // map's origin moves.
        var plane = new TangentPlane(walker.Place);
        var moves = 0;
        game.Get<IMapModule>().MapOriginChanged += _ => moves++;

        // A step of 2.5 for every frame makes 12,000 / 2.5 = 4800 frames.
        for (var metres = 0f; metres < 12_000; metres += 2.5f)
        {
            // Positions are checked in the frame in which the origin moved, when a point that was
            // not shifted along would be farthest off.
            var before = moves;
            walker.Follow(plane.ToLatLng(metres, 0));
            game.Get<GyroscopeSensor>().Tick();
            game.Frames(1);
            if (moves > before)
                Assert.All(game.Pois<PoiInstance>(), AssertInPlace);
        }

        Assert.Equal(1, moves);
        game.UntilMapIsFilled();
        // Of the 3700 that were passed. The number varies with the moment at which the server answered last.
        Assert.InRange(registry.Instances.Count, 100, 999);

        // Compares the view, or the instance if it has no view, with the place's coordinates and
        // allows 0.1. Quest points and points without a registered place are passed over.
        void AssertInPlace(PoiInstance poi)
        {
            if (registry.GetPlaceById(poi.PlaceId) is { } place && poi is not QuestPoiInstance)
                Assert.InRange(Vector3.Distance(
                    poi.Controller?.Transform.Position ?? poi.Position, location.CoordsToWorldSpace(place.Coords)), 0, 0.1f);
        }
    }

    [Fact]
    public void Cell_entered_while_disconnected_is_filled_after_reconnecting()
    {
        game.WithoutServer(() =>
        {
            // Far enough to enter another cell, which cannot be filled while the server is away.
            game.JumpTo(game.AvatarPosition + new Vector3(3000, 0, 0));
            game.Frames(30 * 60);
        });

        // The avatar does not move again, so the cell has to be filled because of the reconnection
        // alone.
        game.Until(() => game.IsListening && game.Pois<MonsterInstance>().Any(monster => monster.Controller is not null));
    }

    [Fact]
    public void Nest_opens_its_window_and_smokes_from_its_level()
    {
        var nest = game.NearestPoi<NestInstance>();
        game.StandBefore(nest);
        var hum = nest.Controller!.Object.Require<SoundSource>();
        Assert.False(hum.IsPlaying);
        NestData? opened = null;
        // Keeps the first nest data that a window brings and ignores later ones.
        game.Signals.Subscribe<ShowWindow>(show => opened ??= show.MultiContent.OfType<NestData>().FirstOrDefault());

        game.Click(nest);
        game.Until(() => opened is not null && game.IsListening);
        Assert.Equal(NestState.NotAllowed, opened!.Data.State);

        // The experience lifts the player to a level at which the nest is allowed, and with that
        // its sound begins.
        game.Get<PlayerCommands>().AddXp(5000);
        game.Until(() => hum.IsPlaying);

        var near = VolumeAt(30);
        var far = VolumeAt(130);
        var beyond = VolumeAt(160);
        Assert.True(near > far && far > 0 && beyond == 0, $"{near}, {far}, {beyond}");

        // Places the avatar the given distance from the nest, without the smoothing that would let
        // it arrive later. A stopped sound counts as 0, so the results at 130 and 160 put the end
        // of its reach between the two.
        float VolumeAt(float metres)
        {
            game.Get<LocationDataAnalyzer>().SetTargetPositionWithoutSmoothing(nest.Position - Vector3.UnitZ * metres);
            game.Frames(3);
            return hum.IsPlaying ? hum.Volume : 0;
        }
    }

    [Fact]
    public void Curse_replaces_all_monster_models_until_it_ends()
    {
        game.Get<CommandRunner>().Run("ToggleCurse(1)");
        game.UntilMapIsFilled();
        // Single also fails on an empty set, so at least one monster must have a view.
        Assert.Single(Forms());

        game.Get<CommandRunner>().Run("ToggleCurse(0)");
        game.UntilMapIsFilled();
        Assert.True(Forms().Count > 1);
        Assert.Empty(game.Problems);

        // Collects the different names of the views. Monsters without a view yield null, which
        // OfType drops.
        HashSet<string> Forms() => [.. game.Pois<MonsterInstance>().Select(monster => monster.Controller?.CurrentView!.Name).OfType<string>()];
    }

    /// <summary>
    /// The cases are no key, a key for walking slowly and one for riding. The speed is the distance
    /// covered in 60 frames, and the last value tells whether the horse is expected.
    /// </summary>
    [Theory]
    [InlineData(null, 9, false)]
    [InlineData(Key.LeftShift, 4.2f, false)]
    [InlineData(Key.Space, 16, true)]
    public void Avatar_follows_every_speed_without_a_driving_warning(Key? key, float speed, bool rides)
    {
        var walker = game.Get<Walker>();
        var plane = new TangentPlane(game.Get<Walker>().Place);
        if (key is { } held)
            game.Host.Input.PressKey(held);
        for (var frame = 0; frame < 6 * 60; frame++)
        {
            // Moves on by speed / 60 for every frame. At 9 that is 0.15, and the last of the 360
            // frames reaches 53.85.
            walker.Follow(plane.ToLatLng(speed * frame / 60, 0));
            game.Get<GyroscopeSensor>().Tick();
            game.Frames(1);
        }

        var avatar = game.Get<PlayerModule>().PlayerGameObject!;
        // The avatar may trail the player's location by the way of 60 frames at most.
        Assert.InRange(Vector3.Distance(game.AvatarPosition, game.Get<LocationModule>().PlayerWorldSpaceLocation), 0, speed);
        Assert.Equal(rides, avatar.GetComponentInChildren<HorseController>()!.IsActive);
        // The animation has to keep up with the movement: at speed 9 its value must lie between
        // 2.7 and 4.5.
        Assert.InRange(avatar.Require<PlayerParts>().Animator.GetFloat("Speed"), speed * 0.3f, speed * 0.5f);
        Assert.False(game.Get<ISpeedReminder>().IsShown);
    }

    /// <summary>
    /// Waits for a monster within 300 of the place, so that the next jump leaves a cell that was
    /// really loaded.
    /// </summary>
    private void JumpAndLoad(Vector3 place)
    {
        game.JumpTo(place);
        game.Frames(200);
        game.Until(() => game.Pois<MonsterInstance>().Any(monster => monster.IsWithin(300, place)));
    }
}

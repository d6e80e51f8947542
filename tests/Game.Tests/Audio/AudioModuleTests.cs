/*
 * Checks the audio module through signals and settings: group volumes in the mixer, the rules for
 * playing and stopping sounds by id, fades, pooled sources and vibration. Play requests wait for a
 * frame, so tests call Pass before they look at what plays, whereas volume changes without a fade
 * and stops without a fade show at once. Expected volumes are decibels, with -80 for silence.
 */
using Groups = MorvaneWorld.Core.SettingsProperty.Audio.Groups;

namespace MorvaneWorld.Tests.Game.Audio;

public sealed class AudioModuleTests : IDisposable
{
    private readonly AudioGame game = new();

    public void Dispose() => game.Dispose();

    [Fact]
    public void Disabling_and_enabling_music_restores_its_volume()
    {
        game.Settings.Music().Set(false);
        // Silence is -80 dB. The UI group belongs to the sounds and keeps its volume.
        Assert.Equal((-80f, -80f), (game.Volume(Groups.MUSIC_VOLUME), game.Volume(Groups.AMBIENT_MUSIC_VOLUME)));
        Assert.Equal(0f, game.Volume(Groups.UI_VOLUME));
        game.Settings.Music().Set(true);
        Assert.Equal((-6f, 0f), (game.Volume(Groups.MUSIC_VOLUME), game.Volume(Groups.AMBIENT_MUSIC_VOLUME)));
    }

    [Fact]
    public void Sound_setting_mutes_all_groups_independently_of_the_game()
    {
        // A group is audible only if neither the setting nor a signal mutes it. Signals that
        // arrive while sound is off are remembered: the NPCs, unmuted meanwhile, return at 0 dB,
        // and the monsters, muted meanwhile, stay silent.
        game.Signals.Fire(new MuteAudioGroupSignal(Groups.MAP_NPC_VOLUME));
        game.Settings.Sound().Set(false);
        Assert.All(Groups.EffectsGroup, name => Assert.Equal(-80f, game.Volume(name)));

        game.Signals.Fire(new UnmuteAudioGroupSignal(Groups.MAP_NPC_VOLUME));
        Assert.Equal(-80f, game.Volume(Groups.MAP_NPC_VOLUME));
        game.Signals.Fire(new MuteAudioGroupSignal(Groups.MAP_MONSTERS_VOLUME));
        game.Settings.Sound().Set(true);
        Assert.Equal((0f, -80f), (game.Volume(Groups.MAP_NPC_VOLUME), game.Volume(Groups.MAP_MONSTERS_VOLUME)));
    }

    /// <summary>
    /// A factor of 0.1 is 20 * log10(0.1) = -20 dB, which added to the authored -6 dB gives -26.
    /// Factors outside 0 to 1 leave the authored volume, and 0 is silence instead of minus
    /// infinity.
    /// </summary>
    [Theory]
    [InlineData(1f, -6f)]
    [InlineData(0.1f, -26f)]
    [InlineData(-1f, -6f)]
    [InlineData(5f, -6f)]
    [InlineData(0f, -80f)]
    public void Volume_is_relative_to_the_authored_volume(float volume, float decibels)
    {
        game.Signals.Fire(new GroupVolumeChangedSignal([Groups.MUSIC_VOLUME], volume));
        Assert.Equal(decibels, game.Volume(Groups.MUSIC_VOLUME), 0.01f);
    }

    [Fact]
    public void Muted_group_gets_its_new_volume_when_unmuted()
    {
        game.Signals.Fire(new MuteAudioGroupSignal(Groups.MUSIC_VOLUME));
        // The change runs its full second while the group is muted. Only its target is kept, and
        // unmuting applies it without another frame.
        game.Signals.Fire(new GroupVolumeChangedSignal([Groups.MUSIC_VOLUME], 0.1f, Smooth: true, SmoothTime: 1f));
        game.Pass(2);
        Assert.Equal(-80f, game.Volume(Groups.MUSIC_VOLUME));
        game.Signals.Fire(new UnmuteAudioGroupSignal(Groups.MUSIC_VOLUME));
        Assert.Equal(-26f, game.Volume(Groups.MUSIC_VOLUME), 0.01f);
    }

    [Fact]
    public void New_volume_change_starts_at_the_current_volume()
    {
        game.Signals.Fire(new GroupVolumeChangedSignal([Groups.AMBIENT_MUSIC_VOLUME], 0.1f, true, 1f));
        game.Pass(0.5);
        // The change is linear in decibels: halfway from 0 to -20 dB is -10. The next change
        // starts there and not at either end.
        Assert.Equal(-10f, game.Volume(Groups.AMBIENT_MUSIC_VOLUME), 0.01f);
        game.Signals.Fire(new GroupVolumeChangedSignal([Groups.AMBIENT_MUSIC_VOLUME], 1f, true, 1f));
        game.Pass(0.1);
        Assert.InRange(game.Volume(Groups.AMBIENT_MUSIC_VOLUME), -10f, -9f);
        // Killing the tween must still leave the group at its target volume.
        game.Host.Tweens.KillAll();
        Assert.Equal(0f, game.Volume(Groups.AMBIENT_MUSIC_VOLUME), 0.01f);
    }

    [Fact]
    public void Only_parallel_sounds_overlap_themselves()
    {
        var ring = new SimplifiedAudioEvent("ring", AudioGame.Clip(0.2f)) { PlayInParallel = false };
        var step = new SimplifiedAudioEvent("step", AudioGame.Clip(0.2f));
        var loop = new SimplifiedAudioEvent("loop", AudioGame.Clip(0.2f)) { Loop = true };
        for (var i = 0; i < 3; i++)
        {
            game.Signals.Fire(new PlayAudioSignal(ring));
            game.Signals.Fire(new PlayAudioSignal(step));
            game.Signals.Fire(new PlayAudioSignal(loop));
        }

        game.Pass(0.05);
        // Three rounds give one ring, three steps and one loop, so 5 sounds. After 0.45 s the
        // clips of 0.2 s are over and only the loop remains.
        Assert.Equal(5, game.Host.Sound.SoundingCount);
        game.Pass(0.4);
        Assert.Equal(1, game.Host.Sound.SoundingCount);
        game.Signals.Fire(new StopAudioSignal(loop));
        Assert.Empty(game.Playing);
    }

    [Fact]
    public void Owner_id_stops_its_own_sounds_and_the_base_id_stops_all()
    {
        var hum = new SimplifiedAudioEvent("hum", AudioGame.Clip(9f));
        var one = new object();
        var other = new object();
        game.Signals.Fire(new PlayAudioSignal(one, hum));
        game.Signals.Fire(new PlayAudioSignal(other, hum));
        game.Signals.Fire(new PlayAudioSignal(hum, "hummingbird"));
        // A null owner plays nothing, which is why three of the four requests sound.
        game.Signals.Fire(new PlayAudioSignal((object?)null, hum));
        game.Pass(0.1);
        Assert.Equal(3, game.Playing.Count);

        game.Signals.Fire(new StopAudioSignal(one, hum));
        Assert.Equal(2, game.Playing.Count);
        // The root has to match as a whole id. "hummingbird" begins with "hum" but is a root of
        // its own and goes on.
        game.Signals.Fire(new StopAudioSignal("hum", StopAudioSignal.SBehaviour.StopAllOfTheSameRoot));
        Assert.Single(game.Playing);
    }

    [Fact]
    public void At_most_thirty_requests_are_handled_per_frame()
    {
        for (var i = 0; i < 31; i++)
            game.Signals.Fire(new PlayAudioSignal(new SimplifiedAudioEvent($"sound {i}", AudioGame.Clip())));
        // Each call runs a single frame. The clips last a second, so the first 30 still play when
        // the request left over is handled.
        game.Pass(0.02, 0.02);
        Assert.Equal(30, game.Playing.Count);
        game.Pass(0.02, 0.02);
        Assert.Equal(31, game.Playing.Count);
    }

    [Fact]
    public void Silent_sources_are_pooled_and_reused()
    {
        // Sixty sounds need more than the fifty sources that may remain afterwards. Their clips
        // are short, so the sources are silent by the time the clean-up runs.
        for (var i = 0; i < 60; i++)
            game.Signals.Fire(new PlayAudioSignal(new SimplifiedAudioEvent($"sound {i}", AudioGame.Clip(0.1f))));
        game.Pass(2);
        game.Signals.Fire(new PlayAudioSignal(new SimplifiedAudioEvent("late", AudioGame.Clip(9f))));
        game.Pass(3);
        var distributor = game.Scope.Resolve<AudioSourceDistributor>();
        Assert.InRange(distributor.SourceCount, 1, 50);
        Assert.Single(game.Playing);
        Assert.Empty(game.Log);
    }

    [Fact]
    public void Used_sound_ids_do_not_delay_new_sounds()
    {
        // Each round uses new names, so 600 ids have been used before the last sound. It must
        // still start within 0.1 s.
        for (var round = 0; round < 10; round++)
            PlayShortSounds($"round {round}");

        game.Signals.Fire(new PlayAudioSignal(new SimplifiedAudioEvent("late", AudioGame.Clip(9f))));
        game.Pass(0.1);
        Assert.Single(game.Playing);

        // More than fifty sources start a clean-up, during which new sounds wait.
        void PlayShortSounds(string name)
        {
            for (var i = 0; i < 60; i++)
                game.Signals.Fire(new PlayAudioSignal(new SimplifiedAudioEvent($"{name}, sound {i}", AudioGame.Clip(0.1f))));
            game.Pass(2);
        }
    }

    [Fact]
    public void A_sound_fades_in_and_out_and_a_stop_lets_it_fade()
    {
        var wind = new ComplexAudioEvent("wind", AudioGame.Clip(10f))
        {
            FadeIn = new FadeData(0f, 1f),
            FadeOut = new FadeData(0f, 2f),
            PitchRange = 1f,
            VolumeMultiplier = 0.8f,
        };
        Assert.False(wind.CanPlayInParallel);
        game.Signals.Fire(new PlayAudioSignal(wind));
        game.Pass(0.6);
        var source = Assert.Single(game.Playing);
        // The fade-in takes 1 s up to the multiplier of 0.8, so the volume is a little below 0.8 *
        // 0.6 = 0.48 here.
        Assert.InRange(source.Volume, 0.3f, 0.5f);
        game.Pass(0.6);
        Assert.Equal(0.8f, source.Volume);

        // A stop without a fade of its own uses the event's fade-out of 2 s. After one second half
        // of 0.8 is left.
        game.Signals.Fire(new StopAudioSignal(wind));
        game.Pass(1);
        Assert.InRange(source.Volume, 0.3f, 0.5f);
        Assert.True(source.IsPlaying);
        game.Pass(1.2);
        Assert.False(source.IsPlaying);
        // The volume is back at 1 after the stop, so the next sound on this source doesn't inherit
        // the faded value.
        Assert.Equal(1f, source.Volume);
    }

    [Fact]
    public void Fading_stop_does_not_affect_the_next_sound_with_the_same_id()
    {
        var song = new SimplifiedAudioEvent("song", AudioGame.Clip(20f));
        game.Signals.Fire(new PlayAudioSignal(song));
        game.Pass(0.1);
        game.Signals.Fire(new StopAudioSignal(song, new EaseData(Ease.Linear, 1f)));
        game.Pass(0.5);
        Assert.InRange(Assert.Single(game.Playing).Fade, 0.4f, 0.6f);

        // The second stop has no fade and ends the song at once, so the same id can play again.
        // The first fade would have ended within the next two seconds and must not touch the new
        // sound.
        game.Signals.Fire(new StopAudioSignal(song));
        game.Signals.Fire(new PlayAudioSignal(song));
        game.Pass(2);
        Assert.Equal(1f, Assert.Single(game.Playing).Fade);
    }

    [Fact]
    public void Skipping_time_affects_only_the_given_id()
    {
        var talk = new SimplifiedAudioEvent("talk", AudioGame.Clip(20f));
        game.Signals.Fire(new PlayAudioSignal(talk));
        game.Signals.Fire(new PlayAudioSignal(this, talk));
        game.Pass(0.1);
        game.Signals.Fire(new SkipAudioTimeSignal("talk", 5f));
        // The sound played for an owner has an id of its own, so the skip by the plain id moves
        // just one of the two. False sorts before true.
        Assert.Equal([false, true], game.Playing.Select(source => source.Position > 4f).Order());
    }

    [Fact]
    public void Variants_never_repeat_even_after_skipped_plays()
    {
        var source = new SceneObject("source").Add<MorvaneWorld.Engine.Sound.SoundSource>();
        var steps = new ComplexAudioEvent("steps", AudioGame.Clip(name: "a"), AudioGame.Clip(name: "b"), AudioGame.Clip(name: "c"));
        var heard = new List<string>();
        for (var i = 0; i < 100; i++)
        {
            steps.Play(source, "any");
            heard.Add(source.Clip!.Name);
        }

        // Neighbouring plays are compared in pairs, and the count shows that avoiding repeats
        // doesn't leave out a variant.
        Assert.All(heard.Zip(heard.Skip(1)), pair => Assert.NotEqual(pair.First, pair.Second));
        Assert.Equal(3, heard.Distinct().Count());

        new ComplexAudioEvent("nothing", AudioGame.Clip()) { SilenceChance = 1f }.Play(source, "any");
        // A play that is skipped for silence leaves the source without a clip.
        Assert.Null(source.Clip);
    }

    [Fact]
    public void Vibration_checks_the_current_setting()
    {
        var felt = new Device();
        // The module is created once, while vibration is on. The second signal is dropped only
        // because the setting is read again for each signal.
        new HapticsModule(game.Settings, felt, game.Signals).InitializeModule();
        game.Signals.Fire(new VibrateSignal(HapticKind.HeavyImpact));
        game.Settings.Vibration().Set(false);
        game.Signals.Fire(new VibrateSignal(HapticKind.Success));
        Assert.Equal([HapticKind.HeavyImpact], felt.Kinds);
    }

    /// <summary>
    /// Records the requested kinds in order instead of vibrating.
    /// </summary>
    private sealed class Device : IHapticDevice
    {
        public List<HapticKind> Kinds { get; } = [];

        public void Play(HapticKind kind, bool defaultToRegularVibrate) => Kinds.Add(kind);
    }
}

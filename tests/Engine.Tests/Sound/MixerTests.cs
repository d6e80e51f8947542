/*
 * Tests the mixer by pulling samples from it, as an audio device would, and comparing them with
 * levels worked out by hand. Each test starts sources on scene objects, changes groups, snapshots
 * or sources, and then pulls some time of stereo sound. Pulling moves the sound on by the length
 * of the buffer, so the order and length of the pulls are part of each test. Constant clips make
 * volumes directly readable, and tones are used where frequency matters.
 */
using MorvaneWorld.Engine.Sound;
using MorvaneWorld.Engine.Sound.Synthesis;

namespace MorvaneWorld.Tests.Engine.Sound;

public sealed class MixerTests : IDisposable
{
    /// <summary>
    /// Effects starts at -20 dB, a factor of 0.1, and Swords lies below it. Only Voices has a room.
    /// Base changes nothing, while the other snapshot silences Music and takes the high frequencies
    /// from Effects.
    /// </summary>
    private static readonly MixerPlan Plan = new(
        [new("Music"), new("Effects", Volume: -20f), new("Effects/Swords"), new("UI"), new("Voices", HasRoom: true)],
        [new("Master/Pitch", "Master"), new("UI/UnscaledPitch", "UI")],
        [new("Base"), new("Under water", new SnapshotLevel("Music", Level: -80f), new SnapshotLevel("Effects", LowPass: 300f))]);

    private readonly TestGame game = new();
    private readonly Mixer mixer;

    public MixerTests()
    {
        mixer = game.Host.Sound;
        mixer.Configure(Plan);
        game.Frame();
    }

    public void Dispose() => game.Dispose();

    /// <summary>
    /// A constant level has no steps of its own, so each change in the output comes from the mixer.
    /// </summary>
    private static SoundClip Steady(float seconds, float level = 0.5f) =>
        new("steady", [.. Enumerable.Repeat(level, (int)(seconds * SoundClip.Rate))]);

    private static SoundClip Tone(float hertz) => new("tone",
        [.. Enumerable.Range(0, SoundClip.Rate).Select(i => 0.5f * MathF.Sin(MathF.Tau * hertz * i / SoundClip.Rate))]);

    private SoundSource Play(SoundClip clip, string group = "Master")
    {
        var source = new SceneObject("source").Add<SoundSource>();
        source.Clip = clip;
        source.Group = mixer.FindGroup(group);
        source.Play();
        return source;
    }

    /// <summary>Returns the last samples of both channels, and the peak of the second half.</summary>
    private (float Left, float Right, float Peak) Pull(double seconds)
    {
        var stereo = new float[(int)(seconds * SoundClip.Rate) * 2];
        mixer.Pull(stereo);
        return (stereo[^2], stereo[^1], stereo[(stereo.Length / 2)..].Max(MathF.Abs));
    }

    /// <summary>The largest difference between two successive samples.</summary>
    private float LargestStep(double seconds)
    {
        var stereo = new float[(int)(seconds * SoundClip.Rate) * 2];
        mixer.Pull(stereo);
        return stereo.Zip(stereo.Skip(2), (sample, next) => MathF.Abs(next - sample)).Max();
    }

    /// <summary>
    /// Swords takes on the volume of its parent: 0.5 * 0.1 = 0.05. Full pan to the right leaves
    /// exactly nothing on the left.
    /// </summary>
    [Fact]
    public void Groups_scale_the_volume_and_pan_moves_the_sound()
    {
        Play(Steady(1f), "Swords").Pan = 1f;
        var (left, right, _) = Pull(0.1);
        Assert.Equal((0f, 0.05f), (left, MathF.Round(right, 4)));

        Assert.True(mixer.Set("Effects/Volume", -80f));
        // At -80 dB the output is exactly zero, not merely very quiet.
        Assert.Equal(0f, Pull(0.1).Right);
        Assert.False(mixer.Set("Thunder/Volume", 0f));
        Assert.False(mixer.TryGet("Thunder/Volume", out _));
        Assert.True(mixer.TryGet("UI/UnscaledPitch", out var pitch));
        Assert.Equal(1f, pitch);
    }

    /// <summary>
    /// Part of a path is enough, and the first match wins: "ffect" gives Effects, not
    /// Effects/Swords. An empty text finds nothing.
    /// </summary>
    [Theory]
    [InlineData("UI", "UI")]
    [InlineData("Swords", "Effects/Swords")]
    [InlineData("ffect", "Effects")]
    [InlineData("Thunder", null)]
    [InlineData("", null)]
    public void Groups_are_found_by_name(string text, string? path) => Assert.Equal(path, mixer.FindGroup(text)?.Path);

    /// <summary>
    /// With a device the pulls move the sound on; without one the frames have to do it, so that
    /// game logic waiting for the end of a sound still works.
    /// </summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Sound_ends_on_time_without_an_audio_device(bool hasDevice)
    {
        mixer.HasDevice = hasDevice;
        var source = Play(Steady(0.5f));
        Pass(0.3);
        source.Pause();
        Pass(1);
        // A paused sound counts as playing, and its position stays near 0.3 during the second that
        // passes.
        Assert.True(source.IsPlaying);
        Assert.InRange(source.Position, 0.29f, 0.31f);

        source.Resume();
        // Brings the position to 0.45 of 0.5 seconds; the next 0.1 takes it past the end.
        Pass(0.15);
        Assert.True(source.IsPlaying);
        Pass(0.1);
        Assert.False(source.IsPlaying);
        Assert.Equal(0, mixer.SoundingCount);

        void Pass(double seconds)
        {
            for (var i = 0; i < Math.Round(seconds / 0.05); i++)
            {
                if (hasDevice)
                    Pull(0.05);
                game.Frame(0.05);
            }
        }
    }

    /// <summary>
    /// A paused sound does not move on and would never reach its end, so stopping must remove it
    /// within a single step.
    /// </summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Sound_that_is_stopped_while_paused_is_removed(bool hasDevice)
    {
        mixer.HasDevice = hasDevice;
        var source = Play(Steady(0.5f));
        source.Pause();
        source.Stop();
        if (hasDevice)
            Pull(0.05);
        game.Frame(0.05);
        Assert.Equal(0, mixer.SoundingCount);
    }

    /// <summary>
    /// The pitch of UI is multiplied by that of Master: 0.5 * 2 = 1. The button therefore ends
    /// after 0.5 seconds, while the sword, at half speed, takes a full second.
    /// </summary>
    [Fact]
    public void Slow_motion_lowers_the_pitch_except_in_the_interface()
    {
        mixer.Set("Master/Pitch", 0.5f);
        mixer.Set("UI/UnscaledPitch", 2f);
        var sword = Play(Steady(0.5f), "Swords");
        var button = Play(Steady(0.5f), "UI");
        Pull(0.6);
        Assert.Equal((true, false), (sword.IsPlaying, button.IsPlaying));
        Pull(0.5);
        Assert.False(sword.IsPlaying);
    }

    /// <summary>
    /// The level of a snapshot is applied on top of the volume set by code and does not overwrite
    /// it. Music falls silent, yet its volume still reads -6 dB and is heard again when Base
    /// returns.
    /// </summary>
    [Fact]
    public void Snapshot_filters_but_keeps_values_set_by_code()
    {
        mixer.Set("Effects/Volume", 0f);
        mixer.Set("Music/Volume", -6f);
        Play(Steady(5f), "Music");
        Assert.True(mixer.TransitionTo("Under water", 0.5f));
        Assert.False(mixer.TransitionTo("In space", 0.5f));
        // Only 0.2 of the 0.5 seconds of the transition have passed, so Music must not be silent
        // yet.
        Assert.NotEqual(0f, Pull(0.2).Left);
        Pull(0.4);
        Assert.Equal(0f, Pull(0.1).Left);
        mixer.TryGet("Music/Volume", out var volume);
        Assert.Equal(-6f, volume);

        var high = Play(Tone(6000f), "Effects");
        // 6000 Hz lies far above the filter's 300 Hz and almost vanishes, while the 100 Hz tone
        // below keeps nearly its full 0.5.
        Assert.True(Pull(0.2).Peak < 0.01f);
        high.Stop();
        var low = Play(Tone(100f), "Effects");
        Assert.InRange(Pull(0.2).Peak, 0.4f, 0.51f);
        low.Stop();

        mixer.TransitionTo("Base", 0f);
        Pull(0.1);
        // -6 dB is a factor of about 0.5, and 0.5 * 0.5 = 0.25.
        Assert.Equal(0.25f, Pull(0.1).Left, 0.01f);
    }

    [Fact]
    public void Filters_start_and_stop_without_a_click()
    {
        mixer.Set("Effects/Volume", 0f);
        Play(Steady(5f), "Effects");
        Pull(0.2);
        // Enters the filtered snapshot twice, so a filter that starts again after it has been off
        // is covered too. Each pull of 0.5 seconds contains the whole transition of 0.3.
        foreach (var snapshot in new[] { "Under water", "Base", "Under water" })
        {
            mixer.TransitionTo(snapshot, 0.3f);
            Assert.InRange(LargestStep(0.5), 0f, 0.001f);
        }
    }

    /// <summary>
    /// The recipe blocks until the event is set, so the source plays a clip that has no samples
    /// yet. It must give silence at first and then come in smoothly; the lower bound shows that it
    /// is heard at all.
    /// </summary>
    [Fact]
    public void Clip_that_is_synthesised_too_late_starts_without_a_click()
    {
        using var isWanted = new ManualResetEventSlim();
        var clip = SoundClip.Later("late", 1f, () =>
        {
            isWanted.Wait();
            return Wave.Tone(1f, 1f, Shape.Triangle).Gain(0.5f);
        });
        Play(clip);
        Assert.Equal(0f, Pull(0.1).Peak);
        isWanted.Set();
        // Without this wait the pull could come before the samples are ready and return only
        // silence.
        TestWait.Until(() => clip.Prepare().IsCompleted);
        Assert.InRange(LargestStep(0.1), 0.0001f, 0.002f);
    }

    [Fact]
    public void One_shot_plays_in_addition_and_counts_as_playing()
    {
        var source = Play(Steady(0.1f, 0.2f));
        source.PlayOneShot(Steady(0.3f, 0.3f), 0.5f);
        // The clip's 0.2 plus the one-shot's 0.3 * 0.5 = 0.15.
        Assert.Equal(0.35f, Pull(0.05).Left, 3);
        // After 0.15 seconds the 0.1 second clip has ended and only the one-shot is left, which
        // keeps the source playing.
        Assert.Equal(0.15f, Pull(0.1).Left, 3);
        Assert.True(source.IsPlaying);
        source.Enabled = false;
        Assert.False(source.IsPlaying);
        // Disabling changes IsPlaying at once, but the output may take a short moment to fade,
        // which this pull skips.
        Pull(0.02);
        Assert.Equal(0f, Pull(0.02).Peak);
    }

    /// <summary>Sounds that ring must not change when the next one starts on the same source.</summary>
    [Fact]
    public void One_shot_keeps_the_parameters_of_its_start_but_fades_with_its_source()
    {
        // An empty clip, so that only the one-shot is heard.
        var source = Play(Steady(0f));
        source.PlayOneShot(Steady(0.5f));
        source.Volume = 0.1f;
        source.Pitch = 2f;
        source.Pan = 1f;
        source.Group = mixer.FindGroup("Effects");
        var (left, right, _) = Pull(0.4);
        Assert.Equal((0.5f, 0.5f), (left, right));
        // At the new pitch of 2 the one-shot would have ended after 0.25 seconds; at 0.4 it still
        // sounds.
        Assert.True(source.IsPlaying);

        // Fade, unlike Volume, also acts on one-shots that already sound: 0.5 * 0.5 = 0.25.
        source.Fade = 0.5f;
        Assert.Equal(0.25f, Pull(0.05).Left, 4);
    }

    [Theory]
    [InlineData(60, 0f)]
    [InlineData(3, 997f)]
    // Its samples are 3 dB below the peaks between them.
    [InlineData(3, 12_000f)]
    public void Many_loud_sounds_stay_below_the_ceiling(int count, float hertz)
    {
        for (var i = 0; i < count; i++)
            Play(new SoundClip("loud", [.. Enumerable.Range(0, SoundClip.Rate).Select(i => MathF.Cos(MathF.Tau * hertz * i / SoundClip.Rate + 0.785f))]));
        // At 12,000 Hz there are four samples per period, and the phase of 0.785, an eighth of a
        // turn, puts each at 0.707 of the wave's peak. The samples must then stay below 0.891 /
        // 1.414, about 0.63, for the wave itself to stay below 0.891.
        var isBetweenSamples = hertz > SoundClip.Rate / 5f;
        var ceiling = 0.891f / (isBetweenSamples ? MathF.Sqrt(2f) : 1f);
        // The lower bound makes sure that the sum is not turned down more than needed.
        Assert.InRange(Pull(0.5).Peak, ceiling * 0.9f, ceiling);
    }

    /// <summary>
    /// For 10 ms the sum is 2.2, so the mixer turns everything down. Just afterwards the quiet
    /// sound is still lowered, and within 1.5 seconds it is back at exactly its own level.
    /// </summary>
    [Fact]
    public void Level_returns_after_a_loud_moment()
    {
        Play(Steady(2f, 0.3f));
        Play(Steady(0.01f, 1.9f));
        Assert.True(Pull(0.02).Left < 0.29f);
        Assert.Equal(0.3f, Pull(1.5).Left, 4);
    }

    [Fact]
    public void Only_groups_with_a_room_have_echoes()
    {
        mixer.Room = new RoomPlan(0.5f, 0.5f, EchoDelay: 0.04f, Echo: 0.5f);
        Play(Steady(0.001f), "Music");
        // Skips the 1 ms sound itself, so that what follows can only be echo.
        Pull(0.01);
        Assert.Equal(0f, Pull(0.1).Peak);

        Play(Steady(0.001f), "Voices");
        Pull(0.01);
        Assert.True(Pull(0.2).Peak > 0.001f);
        mixer.Room = null;
        // Removing the room lets the echoes that already sound ring on instead of cutting them
        // off; a second later nothing is left.
        Assert.True(Pull(0.02).Peak > 0.0001f);
        Pull(1);
        Assert.Equal(0f, Pull(0.1).Peak);
    }

    /// <summary>No frame runs in the meantime.</summary>
    [Theory]
    [InlineData(0.05f, 2400)]
    [InlineData(0f, 0)]
    public void Clip_starts_exactly_when_another_one_reaches_a_position(float position, int start)
    {
        var leader = Play(Steady(0.2f, 0.1f));
        var follower = new SceneObject("follower").Add<SoundSource>();
        follower.Clip = Steady(0.2f, 0.2f);
        follower.PlayAfter(leader, position);
        Assert.Equal(position > 0, follower.IsWaiting);
        var stereo = new float[(4800 + Mixer.Latency) * 2];
        mixer.Pull(stereo);
        // The leader alone gives 0.1 and both together 0.3, so the first sample above 0.25 marks
        // the start. Dividing by 2 turns the index into a stereo frame, and the mixer delays its
        // output by Latency frames. 0.05 seconds are 2400 frames.
        Assert.Equal(start, Array.FindIndex(stereo, sample => sample > 0.25f) / 2 - Mixer.Latency);
        Assert.True(follower.IsPlaying);
    }

    [Fact]
    public void Late_clip_starts_on_the_next_beat_of_another_one()
    {
        var drums = Steady(1f, 0.1f);
        Play(drums);
        Pull(0.35);
        var music = new SceneObject("music").Add<SoundSource>();
        music.Clip = Steady(1f, 0.2f);
        // The allowed starts are 0.1, 0.2, 0.3, 0.4 and so on in the drums. At 0.35 the next is
        // 0.4, so the position counts up from -0.05.
        music.PlayAfter(drums, 0.1f, step: 0.1f);
        Assert.Equal(-0.05f, music.Position, 3);

        // This clip is not playing anywhere, so there is nothing to wait for and the music starts
        // at once.
        music.PlayAfter(Steady(1f), 0.1f, step: 0.1f);
        Assert.Equal(0f, music.Position);
    }

    /// <summary>
    /// The pitch of 1.37 makes the read position fall between samples, also across the seam from
    /// end to start. The 2400 frames pulled pass that seam several times, and a single wrong sample
    /// would leave the level of 0.5.
    /// </summary>
    [Fact]
    public void Looped_sound_has_no_gap()
    {
        var source = Play(Steady(0.013f));
        source.Loop = true;
        source.Pitch = 1.37f;
        Pull(0.01);
        var stereo = new float[4800];
        mixer.Pull(stereo);
        Assert.All(stereo, sample => Assert.Equal(0.5f, sample, 4));
        Assert.True(source.IsPlaying);
    }
}

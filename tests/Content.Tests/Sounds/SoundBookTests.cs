using MorvaneWorld.Content.Sounds;
using MorvaneWorld.Engine;
using MorvaneWorld.Engine.Sound;
using MorvaneWorld.Ui;

namespace MorvaneWorld.Tests.Content.Sounds;

public class SoundBookTests
{
    [Fact]
    public void Every_name_has_its_sound() =>
        Assert.Equal(Enum.GetValues<AudioEventTag>(), SoundBook.Events.Select(pair => pair.AudioEventTag).Order());

    [Fact]
    public async Task Every_clip_is_heard_is_not_cut_off_and_ends_quietly()
    {
        await Task.WhenAll(SoundBook.Clips.Select(clip => clip.Prepare()));
        using var host = new Host(new ManualTime());
        foreach (var clip in SoundBook.Clips)
        {
            var source = new SceneObject(clip.Name).Add<SoundSource>();
            source.Clip = clip;
            source.Play();
            var samples = new float[(int)(clip.Length * SoundClip.Rate) * 2];
            host.Sound.Pull(samples);
            Assert.True(samples.Max(MathF.Abs) is > 0.2f and < 0.7f, $"\"{clip.Name}\" is {samples.Max(MathF.Abs)} loud.");
            Assert.True(samples[^20..].Max(MathF.Abs) < 0.003f, $"\"{clip.Name}\" ends with a click.");
        }
    }
}

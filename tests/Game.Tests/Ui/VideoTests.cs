/*
 * Checks that a video wrapper starts and pauses its player from a button, and that it refuses
 * unusable sources. The constructor wires player, screen, overlay and icon together and shows them
 * on a page. Tests then set a source, click or toggle, and run frames. Playback is judged by the
 * colour that has reached the screen's sprite.
 */
using SkiaSharp;
using static MorvaneWorld.Engine.Ui.Elements;

namespace MorvaneWorld.Tests.Game.Ui;

public sealed class VideoTests : IDisposable
{
    /// <summary>A one-pixel animation: black for a tenth of a second, then white for as long.</summary>
    private static readonly byte[] Film =
    [
        .. "GIF89a"u8, 1, 0, 1, 0, 0x80, 0, 0, 0, 0, 0, 255, 255, 255,
        0x21, 0xF9, 4, 0, 10, 0, 0, 0, 0x2C, 0, 0, 0, 0, 1, 0, 1, 0, 0, 2, 2, 0x44, 1, 0,
        0x21, 0xF9, 4, 0, 10, 0, 0, 0, 0x2C, 0, 0, 0, 0, 1, 0, 1, 0, 0, 2, 2, 0x4C, 1, 0, 0x3B,
    ];

    private readonly UiPage page = new();
    /// <summary>
    /// Assigned inside the builder passed to Show, so it is usable once the constructor has
    /// finished.
    /// </summary>
    private VideoWrapper video = null!;

    public VideoTests() => page.Show(() =>
    {
        var screen = Image(null).Size(100, 100);
        var player = new VideoPlayer { Screen = screen };
        var overlay = Image(null).Size(100, 100);
        var icon = Image(null, 20);
        var button = Element<Button>("Play", icon).With(new Image()).Size(50, 50);
        video = new VideoWrapper
        {
            Button = button,
            VideoPlayer = player,
            ThumbnailImage = Image(null),
            OverlayImage = overlay,
            ButtonIcon = icon,
            Loader = Element<Image>("Loader").Object,
        };
        return Stack(screen, overlay, button).With(player).With(video);
    });

    public void Dispose() => page.Dispose();

    /// <summary>
    /// Needs a sprite on the screen, so a film must have been started first. One pixel is enough,
    /// since the film's pictures are a single colour.
    /// </summary>
    private SKColor Pixel()
    {
        using var bitmap = SKBitmap.FromImage(video.VideoPlayer.Screen.Sprite!.ImageFor(1, 1));
        return bitmap.GetPixel(0, 0);
    }

    [Fact]
    public void Video_plays_pauses_and_continues()
    {
        page.Game.Frames(20);
        // Without a clip, a request to play leaves the wrapper stopped.
        video.Toggle(true);
        Assert.False(video.IsPlaying);

        video.SetClip(Film);
        page.Click(video.Button);
        Assert.True(video.VideoPlayer.IsPlaying);
        Assert.Equal(SKColors.Black, Pixel());
        // Eight frames are about 0.13 s, between the change to white at 0.1 s and the end of the
        // film at 0.2 s.
        page.Game.Frames(8);
        Assert.Equal(SKColors.White, Pixel());

        page.Game.Frames(30);
        page.Click(video.Button);
        page.Game.Frames(12);
        Assert.False(video.VideoPlayer.IsPlaying);
        // Once paused, the overlay and the button's icon must be back to invite another click.
        Assert.Equal((0.9f, true), (video.OverlayImage.Alpha, video.ButtonIcon.Enabled));
    }

    [Fact]
    public void Invalid_video_is_not_shown()
    {
        page.Game.Frames(20);
        video.SetClip([1, 2, 3]);
        video.Toggle(true);
        Assert.False(video.VideoPlayer.IsPrepared);
        video.SetUrl("file:///etc/hosts");
        video.Toggle(true);
        Assert.False(video.VideoPlayer.IsPrepared);
    }
}

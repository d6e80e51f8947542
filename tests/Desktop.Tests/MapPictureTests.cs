/*
 * Compares two ways of drawing one moment of the map without a graphics card. The test loads a
 * gallery page, adds a monster and two icons, and lets Compare collect a single draw list. Draw
 * renders that list many times in parts and once as a whole, and IsNear looks for each pixel of
 * the first picture around its place in the second. This is done with a clear view and again with
 * clouds below the camera.
 */
using System.Numerics;
using MorvaneWorld.Content.Creatures;
using MorvaneWorld.Content.Gallery;
using MorvaneWorld.Content.Icons;
using MorvaneWorld.Desktop.Drawing;
using MorvaneWorld.Desktop.Window;
using MorvaneWorld.Engine;
using MorvaneWorld.Engine.Drawing;
using MorvaneWorld.Poi;
using MorvaneWorld.World;
using SkiaSharp;

namespace MorvaneWorld.Tests.Desktop;

/// <summary>
/// Tests of one collection do not run at the same time, so those that need the screen do not
/// disturb each other.
/// </summary>
[Collection(nameof(TestScreen))]
public class MapPictureTests
{
    private const int Size = 450;

    /// <summary>
    /// Without a graphics card, the map, its figures and its icons are drawn on their own, and what stands still is skipped. This compares the result
    /// with a picture of the same moment that is drawn as a whole.
    /// </summary>
    [Fact]
    public void Same_things_are_visible_without_a_graphics_card()
    {
        Assert.SkipUnless(OperatingSystem.IsLinux(), "A test can open a window only on Linux.");
        TestScreen.Require();
        var time = new ManualTime();
        using var window = new GameWindow("Map", (Size, Size));
        using var host = new Host(time) { Chance = new Chance(1) };
        // Time moves only when told to and chance has a fixed seed, so the scene can be repeated.
        host.RenderScene.Device = RenderScene.SoftwareDevices[0];
        var page = GalleryEntry.Find("map-near")!;
        host.Boot = page.Open;
        host.Start();
        // Loading takes another number of frames each time.
        TestWait.Until(() => page.IsReady, () => Step(1e-5));

        var player = host.Scenes.FindByTag("Player")!.Transform;
        var camera = host.RenderScene.Cameras.Single(camera => camera.Target is null).Transform;
        var monster = CreatureTemplate.Build("bridge_lout").Transform;
        monster.LocalScale = new(6);
        // The cross product of the viewing direction and the vertical is level and points
        // sideways, so the monster stands 6.5 beside the player as the camera sees it.
        monster.Position = player.Position + 6.5f * Vector3.Normalize(Vector3.Cross(player.Position - camera.Position, Vector3.UnitY));
        monster.Rotation = player.Rotation;
        using var textures = new SpriteTextures();
        AddIcon(player.Position + 2 * Vector3.UnitY);
        AddIcon(monster.Position + 4 * Vector3.UnitY);
        Step(0.1);
        var renderer = new GlRenderer(window.Gl, isSoftware: true);
        renderer.Settings.Window = new(Size, Size);
        renderer.Settings.Quality = DrawingQuality.Of(0);
        // After about 65 pictures, what stands still is skipped.
        Compare(pictures: 75);

        // With clouds below the camera, icons are drawn in another way.
        var clouds = host.Scenes.AllObjects().Select(each => each.GetComponent<CloudCover>()).Single(cover => cover is not null)!;
        clouds.ToggleClouds(true);
        foreach (var layer in host.Scenes.AllObjects().SelectMany(each => each.Components).OfType<Renderer>())
            if (layer.SharedMaterial.MapPart == MapPart.Cloud)
            {
                // Lowers the cloud layers to just under the camera, between it and the icons.
                layer.Transform.Position = layer.Transform.Position with { Y = camera.Position.Y - 2 };
                layer.Material.SetFloat("_Density", 0.75f);
            }

        Step(0.1);
        Compare(pictures: 10);

        // The clock stands still between calls, so both pictures show the same moment. Loading
        // uses steps of 0.00001 seconds: even a thousand frames more move the animations by only a
        // hundredth of a second.
        void Step(double seconds)
        {
            time.Advance(seconds);
            host.Frame();
        }

        void AddIcon(Vector3 at)
        {
            var anchor = new SceneObject("Anchor");
            anchor.Transform.Position = at;
            // Turned like the camera, so that the icon is seen from the front.
            anchor.Transform.Rotation = camera.Rotation;
            anchor.Transform.LocalScale = new(30);
            new SceneObject("Icon", anchor).Add(new MapIcon(camera)).Show(textures.Of(IconBook.Get("marker_herb")), isQuest: false);
        }

        // The picture in parts is repeated until skipping has set in; the whole one needs a single
        // pass.
        void Compare(int pictures)
        {
            var list = host.RenderScene.Collect(host.Clock);
            var inParts = Draw(list, asWhole: false, pictures);
            var whole = Draw(list, asWhole: true, pictures: 1);
            var wrong = Enumerable.Range(0, inParts.Length).Where(place => !IsNear(inParts[place], whole, place)).ToList();
            // An example from the middle of the differences; with none it is 0 and the assertion
            // passes anyway.
            var middle = wrong.ElementAtOrDefault(wrong.Count / 2);
            // Outlines differ a little.
            Assert.True(wrong.Count < 60, $"{wrong.Count} pixels differ, for example {middle % Size}, {middle / Size}.");
        }

        SKColor[] Draw(DrawList list, bool asWhole, int pictures)
        {
            // In parts, the picture is drawn at 0.7 of its size, 315 instead of 450 pixels,
            // without multisampling. The renderer is shared, so each call sets all three values
            // again.
            renderer.Settings.IsExpensive = !asWhole;
            renderer.Settings.IsMultisampled = asWhole;
            renderer.Settings.PictureScale = asWhole ? 1 : 0.7f;
            for (var i = 0; i < pictures; i++)
            {
                renderer.Draw(list);
                renderer.DrawAhead();
            }

            using var image = Screenshot.Take(window.Gl, Size, Size);
            using var bitmap = SKBitmap.FromImage(image);
            return bitmap.Pixels;
        }
    }

    /// <summary>Whether a picture has such a colour at most two pixels from this place.</summary>
    private static bool IsNear(SKColor color, SKColor[] picture, int place)
    {
        // Pixels lie row by row: place 1000 is column 100 of row 2. The loops stop at the edges of
        // the picture.
        var (x, y) = (place % Size, place / Size);
        for (var row = Math.Max(0, y - 2); row <= Math.Min(Size - 1, y + 2); row++)
            for (var column = Math.Max(0, x - 2); column <= Math.Min(Size - 1, x + 2); column++)
            {
                var other = picture[row * Size + column];
                // All three channels must be close in the same pixel. The wide limit allows for
                // softer edges in the smaller picture.
                if (Math.Abs(color.Red - other.Red) < 90 && Math.Abs(color.Green - other.Green) < 90 && Math.Abs(color.Blue - other.Blue) < 90)
                    return true;
            }

        return false;
    }
}

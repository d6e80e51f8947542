/*
 * Shows one place per page, with a creature in front of the camera. The public constructor gives a
 * first instance, whose Entries then yield one page for each key of Places.All. Open looks up
 * guest and sun height by that key, copies the place, applies the daylight and only then matches
 * the scene's own light to it.
 */
using MorvaneWorld.Content.Creatures;
using MorvaneWorld.Content.Scenery;

namespace MorvaneWorld.Content.Gallery;

/// <summary>Each place of fights and talks, with somebody in it, at an hour that suits it.</summary>
public sealed class PlacePages : GalleryEntry
{
    /// <summary>
    /// Needs an entry for each key of Places.All, because Open reads it by index and a missing key
    /// throws. A new place therefore needs a guest here as well.
    /// </summary>
    private static readonly Dictionary<string, (string Guest, float SunHeight)> Guests = new()
    {
        ["meadow"] = ("thornback_sow", 10),
        ["forest"] = ("mossjaw", 24),
        ["street"] = ("toll_keeper", -5),
        ["churchyard"] = ("sexton_maw", -3),
        ["shore"] = ("gutterdrake", 12),
        ["crossroads"] = ("bridge_lout", 6),
    };

    private readonly string place;

    public PlacePages() : this("meadow")
    {
    }

    private PlacePages(string place) => this.place = place;

    public override string Name => $"place-{place}";
    public override string About => "A place of fights and talks";

    protected override IEnumerable<GalleryEntry> Entries => Places.All.Keys.Select(name => new PlacePages(name));

    public override void Open()
    {
        var (guest, sunHeight) = Guests[place];
        var picture = Host.Current.Picture;
        var scene = Places.All[place].Copy();
        // Apply does two things: it sets the picture's lighting for this sun height, and it
        // returns the night value that the shaders read as _Night.
        picture.Globals.SetFloat("_Night", DayLight.Apply(picture.Lighting, sunHeight, 205));
        (picture.Lighting.ShadowDistance, picture.Lighting.FogStart, picture.Lighting.FogEnd) = (42, 14, 120);
        // Copies the sun into the light of the scene, so that both agree. This must follow Apply,
        // which sets the values read here. The place must contain a Light, or the next statement
        // fails on null.
        var light = scene.GetComponentInChildren<Light>()!;
        (light.Color, light.Intensity, light.ShadowStrength) = (picture.Lighting.SunColor, picture.Lighting.SunIntensity, picture.Lighting.ShadowStrength);
        light.Transform.Rotation = Rotation.Look(picture.Lighting.SunDirection);

        var monster = CreatureTemplate.Build(guest);
        monster.Transform.Position = new(0, 0, 4.6f);
        // Turned 12 degrees short of a half turn, so the creature looks almost straight back at
        // the camera, which stands 5 units before it.
        monster.Transform.EulerAngles = new(0, 168, 0);
        var camera = new SceneObject("Camera").Add(new Camera { FieldOfView = 58, Far = 400 });
        camera.Transform.Position = new(0, 1.65f, -0.4f);
        camera.Transform.LookAt(new(0, 1.35f, 5));
        camera.Focus = new(0, 0, 9);
    }
}

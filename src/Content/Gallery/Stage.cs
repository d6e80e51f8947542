using MorvaneWorld.Content.Scenery;
using MorvaneWorld.World;

namespace MorvaneWorld.Content.Gallery;

/// <summary>A meadow with a spotlight at the origin, as the background of 3D pages.</summary>
internal static class Stage
{
    /// <returns>A camera that looks at a height from a distance.</returns>
    public static Camera Build(float distance, float height, TimeOfDay time = TimeOfDay.Sunrise, Transform? shadowTarget = null)
    {
        var look = Places.All["meadow"].Copy().Require<PlaceLook>();
        look.Transform.Position = -PlaceLook.Pool;
        look.Set(time, WeatherControl.SelWeather.Default);
        look.ShadowTarget = shadowTarget;

        var camera = new SceneObject("Camera").Add(new Camera { FieldOfView = 38, Far = 200 });
        camera.Transform.Position = new(0, height * 1.7f, -distance);
        camera.Transform.LookAt(new(0, height, 0));
        return camera;
    }
}

namespace MorvaneWorld.Encounter;

internal static class HudPlacement
{
    /// <summary>Moves an element to the screen position of a 3D point, limited to a box given in fractions of the screen.</summary>
    public static void PlaceOver(this RectTransform element, Vector3 point, Camera camera, Rect box)
    {
        var screen = Host.Current.Screen.Size;
        var seen = camera.WorldToScreen(point);
        var min = new Vector2(box.X, box.Y) * screen;
        var max = new Vector2(box.Right, box.Top) * screen;
        var place = seen.Z > 0 ? Vector2.Clamp(new Vector2(seen.X, seen.Y), min, max) : (min + max) / 2;
        element.Position = new Vector3(place, 0);
    }
}

using MorvaneWorld.Geo;
using MorvaneWorld.Graphs;
using MorvaneWorld.Poi;
using MorvaneWorld.World;

namespace MorvaneWorld.Tests.Play;

/// <summary>Walking to points of interest on the map and clicking them, with the pointer.</summary>
public static class MapWalks
{
    /// <summary>Distance in metres within which points are visible on the screen in every direction.</summary>
    private const float Stride = 25;

    /// <summary>Radians.</summary>
    private static readonly float[] Detours = [0, 0.9f, -0.9f, 1.8f, -1.8f, 2.7f, -2.7f];

    extension(WholeGame game)
    {
        private Vector3 PlayerPosition => game.Get<LocationModule>().PlayerWorldSpaceLocation;

        /// <summary>Waits until the map shows a point of interest of this type.</summary>
        public T Nearest<T>(Func<T, bool>? fits = null)
            where T : PoiOnMapController
        {
            T? nearest = null;
            game.Until(() => (nearest = game.Host.Scenes.AllObjects().Select(thing => thing.GetComponent<T>()).OfType<T>()
                .Where(view => view.IsVisible && fits?.Invoke(view) != false)
                .MinBy(view => Vector3.Distance(view.PoiInstance.Position, game.PlayerPosition))) is not null);
            return nearest!;
        }

        /// <summary>Walks towards it by right-clicks until it is in range.</summary>
        public void WalkTo(PoiOnMapController view)
        {
            game.WalkTowards(() => view.PoiInstance.Position, () => view.IsInRange);
            game.Until(() => !game.Get<Walker>().Way.Any());
            game.Frames(120);
        }

        /// <summary>Rides to the nearest point of this type, or to another one if it disappears on the way.</summary>
        public T RideToNearest<T>(Func<T, bool>? fits = null)
            where T : PoiOnMapController
        {
            var nearest = game.Nearest(fits);
            do
                game.RideTowards(() => (nearest = game.Nearest(fits)).PoiInstance.Position, () => game.IsTappable(nearest));
            while (!game.IsTappable(nearest));
            return nearest;
        }

        /// <summary>Rides towards it by clicks until it is in range, and waits until the player has stopped, or a graph has started.</summary>
        public void RideTowards(Func<Vector3> target, Func<bool> hasArrived)
        {
            game.Host.Input.PressKey(Key.Space);
            game.WalkTowards(target, hasArrived);
            game.Host.Input.ReleaseKey(Key.Space);
            game.Until(() => !game.Get<Walker>().Way.Any() || game.Get<IBehaviourGraphModule>().IsBusy);
            game.Frames(60);
        }

        /// <summary>Clicks as far ahead on the way as possible, and elsewhere if the player gets no nearer.</summary>
        private void WalkTowards(Func<Vector3> target, Func<bool> hasArrived)
        {
            var walker = game.Get<Walker>();
            var shortest = float.MaxValue;
            var detour = 0;
            game.Until(() =>
            {
                if (!hasArrived() && !walker.Way.Any() && walker.IsTerrainReady)
                {
                    var way = game.WayTo(target());
                    var length = way.Zip(way.Skip(1), Vector3.Distance).Sum();
                    detour = length < shortest - 2 ? 0 : detour + 1;
                    shortest = MathF.Min(shortest, length);
                    var place = game.FarthestOnScreen(way, Matrix4x4.CreateRotationY(Detours[detour % Detours.Length]));
                    game.Host.Input.MovePointer(place);
                    game.Frames(2);
                    game.Host.Input.ClickSecondary(place);
                }

                game.Frames(20);
                return hasArrived();
            });
        }

        /// <summary>The corners of the way around houses and over bridges, starting at the player.</summary>
        private Vector3[] WayTo(Vector3 target)
        {
            const float widestDetour = 450;
            var from = game.PlayerPosition;
            var maps = game.Get<IMapModule>().MapsService!;
            var middle = maps.FromVector3ToLatLng((from + target) / 2);
            var plane = new TangentPlane(middle);
            var terrain = Terrain.Around(game.Get<IMapSource>(), plane, middle, Vector3.Distance(from, target) / 2 + widestDetour);
            var corners = PathFinder.Find(terrain, OnPlane(from), OnPlane(target));
            return [from, .. corners.Select(corner => maps.FromLatLngToVector3(plane.ToLatLng(corner.X, corner.Y)))];

            Vector2 OnPlane(Vector3 point)
            {
                var (east, north) = plane.FromLatLng(maps.FromVector3ToLatLng(point));
                return new((float)east, (float)north);
            }
        }

        private Vector2 FarthestOnScreen(Vector3[] way, Matrix4x4 turn)
        {
            for (var i = way.Length - 1; i > 0; i--)
            {
                for (var leg = way[i] - way[i - 1]; leg.Length() > Stride / 2; leg *= 0.8f)
                {
                    var place = game.OnScreen(way[0] + Vector3.Transform(way[i - 1] + leg - way[0], turn));
                    if (game.IsFree(place))
                        return place;
                }
            }

            var ahead = way[^1] - way[0];
            return game.OnScreen(way[0] + Vector3.Transform(ahead * MathF.Min(1, Stride / ahead.Length()), turn));
        }

        /// <summary>Whether the point is on the screen and not covered by buttons.</summary>
        private bool IsFree(Vector2 place) => place / game.Host.Screen.Size is { X: > 0.15f and < 0.85f, Y: > 0.2f and < 0.75f };

        public bool IsTappable(PoiOnMapController? view) =>
            view is { IsVisible: true, IsInRange: true, Collider: { } collider }
            && game.IsFree(game.OnScreen(collider.WorldCenter));

        /// <summary>Clicks on the figure or, if something stands in front of it, on its icon or on the part that can still be seen.</summary>
        public void Tap(PoiOnMapController view)
        {
            var figure = game.OnScreen(view.Collider!.WorldCenter);
            var targets = view.Object.GetComponentsInChildren<OnTriggered>();
            // Evenly spread over a circle, the nearest ones first.
            var around = Enumerable.Range(0, 100).Select(i => figure + 6 * MathF.Sqrt(i) * new Vector2(MathF.Cos(2.4f * i), MathF.Sin(2.4f * i)));
            game.ClickAt(targets.Select(target => game.OnScreen(target.Object.Require<Collider>().WorldCenter)).Prepend(figure).Concat(around)
                .FirstOrDefault(place => game.Get<PoiPointer>().FindTarget(place) is { } hit && targets.Contains(hit), figure));
        }

        /// <summary>Outside the screen for points behind the camera, whose projection is mirrored.</summary>
        private Vector2 OnScreen(Vector3 point) =>
            game.Get<ICameraSource>().CurrentCamera.WorldToScreen(point) is { Z: > 0 } place ? place.AsVector2() : -Vector2.One;
    }
}

using System.Numerics;
using MorvaneWorld.Poi;
using MorvaneWorld.World;

namespace MorvaneWorld.Tests.Play;

/// <summary>Reaching and tapping what stands on the map, with the pointer.</summary>
public static class MapWalks
{
    /// <summary>Metres; a point this far from the player is on the screen in every direction.</summary>
    private const float Stride = 25;

    extension(WholeGame game)
    {
        private Vector3 PlayerPosition => game.Get<LocationModule>().PlayerWorldSpaceLocation;

        /// <summary>Waits until the map shows such a thing.</summary>
        public T Nearest<T>(Func<T, bool>? fits = null)
            where T : PoiOnMapController
        {
            T? nearest = null;
            game.Until(() => (nearest = game.Host.Scenes.AllObjects().Select(thing => thing.GetComponent<T>()).OfType<T>()
                .Where(view => view.IsVisible && fits?.Invoke(view) != false)
                .MinBy(view => Vector3.Distance(view.PoiInstance.Position, game.PlayerPosition))) is not null);
            return nearest!;
        }

        /// <summary>Right-clicks towards it until it is in reach.</summary>
        public void WalkTo(PoiOnMapController view)
        {
            var walker = game.Get<Walker>();
            game.Until(() =>
            {
                if (!view.IsInRange && !walker.Way.Any())
                {
                    var toward = Vector3.Normalize(view.PoiInstance.Position - game.PlayerPosition);
                    var place = game.OnScreen(game.PlayerPosition + toward * Stride);
                    game.Host.Input.MovePointer(place);
                    game.Frames(2);
                    game.Host.Input.ClickSecondary(place);
                }

                game.Frames(20);
                return view.IsInRange && !walker.Way.Any();
            });
            game.Frames(120);
        }

        public void Tap(PoiOnMapController view) => game.ClickAt(game.OnScreen(view.Collider!.WorldCenter));

        private Vector2 OnScreen(Vector3 point) => game.Get<ICameraSource>().CurrentCamera.WorldToScreen(point).AsVector2();
    }
}

using MorvaneWorld.Character;
using MorvaneWorld.Poi;
using MorvaneWorld.World;

namespace MorvaneWorld.Tests.Play;

/// <summary>Player actions on the map, with the pointer.</summary>
public static class MapHunt
{
    extension(WholeGame game)
    {
        public Vector3 AvatarPosition => game.Get<PlayerModule>().Transform.Position;

        public IEnumerable<T> Pois<T>() => game.Get<IPoiModule>().Instances.Values.OfType<T>();

        public T NearestPoi<T>(float beyond = 0)
            where T : PoiInstance => game.Pois<T>().Where(poi => !poi.IsWithin(beyond, game.AvatarPosition))
            .MinBy(poi => Vector3.Distance(poi.Position, game.AvatarPosition))!;

        /// <summary>Teleports the player to 30 m south of it, facing north, and waits for its view.</summary>
        public void StandBefore(PoiInstance poi)
        {
            game.JumpTo(poi.Position - Vector3.UnitZ * 30);
            game.Get<CameraModule>().LookAlong(0);
            game.Until(() => poi.Controller is { IsInRange: true });
            game.Frames(30);
        }

        public void JumpTo(Vector3 position) => game.Get<WalkerControls>().JumpTo(game.Get<LocationModule>().WorldSpaceToCoords(position));

        public Vector2 ScreenPointOf(Collider collider) =>
            game.Get<CameraModule>().CurrentCamera.WorldToScreen(collider.WorldCenter).AsVector2();

        public void Click(PoiInstance poi) => game.ClickAt(game.ScreenPointOf(poi.Controller!.Collider!));

        /// <summary>Clicks on something that is out of range, and waits for the first step.</summary>
        public void RunTo(PoiInstance poi)
        {
            var way = poi.Position - game.AvatarPosition;
            game.Get<CameraModule>().LookAlong(MathF.Atan2(way.X, way.Z) / Rotation.Radians);
            game.Frames(5);
            Assert.False(poi.Controller!.IsInRange);
            game.Tap(poi.Controller!);
            game.Until(() => game.Get<Walker>().Way.Any());
        }

        /// <summary>Waits until all visible points of interest have a view.</summary>
        public void UntilMapIsFilled() => game.Until(() => game.Pois<PoiInstance>().All(poi =>
            poi is QuestPoiInstance
            || poi.Controller is { HasCurrentView: true }
            || !poi.ShouldBeInstantiated(game.AvatarPosition, game.Get<ISyncedTimeSource>().LinuxSeconds)));
    }
}

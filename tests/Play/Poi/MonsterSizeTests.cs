/*
 * Measures the part of the screen that a monster covers, by rays through a grid of points. The
 * combat preparation is measured before and after the camera turns round on the map, and the first
 * result is the yardstick for the second. Each measurement in the preparation returns to the map,
 * because the next one starts with a tap there.
 */
using MorvaneWorld.Encounter;
using MorvaneWorld.Poi;
using MorvaneWorld.Preview;
using MorvaneWorld.World;

namespace MorvaneWorld.Tests.Play;

public sealed class MonsterSizeTests : IDisposable
{
    private readonly WholeGame game = new();

    public void Dispose() => game.Dispose();

    [Fact]
    public void Monster_between_camera_and_player_leaves_the_map_visible_and_has_its_full_size_in_the_preparation()
    {
        game.Play();
        game.UntilMapIsFilled();
        var monster = game.NearestPoi<MonsterInstance>();
        game.StandBefore(monster);
        for (var notch = 0; notch < 12; notch++)
        {
            game.Host.Input.TurnWheel(1);
            game.Frames(6);
        }

        var behind = PartInPreparation();
        game.Get<CameraModule>().LookAlong(180);
        game.Frames(180);
        Assert.InRange(CoveredPart(), 0.02f, 0.3f);
        Assert.InRange(PartInPreparation(), behind * 0.8f, behind * 1.2f);

        float PartInPreparation()
        {
            game.Tap(monster.Controller!);
            game.UntilWindow<CombatPreparationWindow>();
            game.Frames(120);
            var part = CoveredPart();
            game.Press(Key.Escape);
            game.Until(() => monster.Controller is { IsInRange: true, IsVisible: true } && game.IsListening);
            game.Frames(120);
            return part;
        }

        float CoveredPart()
        {
            const int columns = 20, rows = 40;
            var camera = game.Get<CameraModule>().CurrentCamera;
            var cell = game.Host.Screen.Size / new Vector2(columns, rows);
            // Each index is one cell, counted row by row: 25 is column 5 of row 1, and its ray
            // goes through the centre at (5.5, 1.5) cells. 200 hits among the 800 rays give 0.25.
            return Enumerable.Range(0, columns * rows).Count(i => monster.Controller!.CurrentView!.IsHitBy(
                camera.ScreenToRay(cell * new Vector2(i % columns + 0.5f, i / columns + 0.5f)))) / (float)(columns * rows);
        }
    }
}

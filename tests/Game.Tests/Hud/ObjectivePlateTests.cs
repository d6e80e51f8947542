using System.Numerics;
using MorvaneWorld.Data;
using MorvaneWorld.Engine;
using MorvaneWorld.Engine.Ui;
using MorvaneWorld.Hud;
using MorvaneWorld.Poi;
using MorvaneWorld.Protocol;

namespace MorvaneWorld.Tests.Game.Hud;

public sealed class ObjectivePlateTests : IDisposable
{
    private readonly TestGame game = new();
    private readonly Container container = new();
    private readonly Map map = new();
    private readonly ObjectivePlate plate;

    public ObjectivePlateTests()
    {
        game.Host.Screen.Resize(1125, 2000, 3.16f);
        container.BindInstance<IPoiModule>(map);
        Template template = () =>
        {
            var group = new CanvasGroup();
            var place = Elements.Element<CanvasGroup>(
                "Place", Elements.Element<Button>("Plate").With(group).Size(400, 100).Pin(Anchor.Top, 0, -72).Out(out var button)).Stretch();
            var canvas = Elements.Canvas("Map", 1, place.With(new ObjectivePlate { Place = place, Button = button, Group = group }));
            canvas.Area = CanvasArea.Window;
            return canvas.Object;
        };
        plate = template.Copy(null, container).GetComponentInChildren<ObjectivePlate>()!;
    }

    private RectTransform Rect => (RectTransform)plate.Button.Transform;

    public void Dispose()
    {
        container.Dispose();
        game.Dispose();
    }

    [Fact]
    public void Moves_aside_from_what_can_be_clicked_but_not_over_the_players_money()
    {
        game.Frames(5);
        var middle = Rect.ScreenRect.Center.X;
        map.IsTarget = position => Math.Abs(position.X - middle) < 50;
        game.Frames(120);
        Assert.InRange(Math.Abs(Rect.ScreenRect.Center.X - middle), 250, 700);

        map.IsTarget = _ => false;
        Rect.Width = 1800;
        game.Frames(5);
        Assert.InRange(Math.Abs(Rect.ScreenRect.Center.X - middle), 0, 250);
    }

    [Fact]
    public void Without_room_only_clicks_on_what_it_covers_go_through()
    {
        map.IsTarget = _ => true;
        game.Frames(120);
        Assert.False(plate.Group.BlocksPointer);
        map.IsTarget = position => position != game.Host.Input.PointerPosition;
        game.Frames(30);
        Assert.True(plate.Group.BlocksPointer);
        Assert.InRange(plate.Place.Alpha, 0.5f, 0.9f);
    }

    private sealed class Map : IPoiModule
    {
        public Func<Vector2, bool> IsTarget { get; set; } = _ => false;

        public IReadOnlyDictionary<long, IPoiInstance> Instances => throw new NotSupportedException();

        public bool HasTargetAt(Vector2 position, bool inRange) => IsTarget(position);

        public bool ClickTrackedQuest() => throw new NotSupportedException();

        public void SetEncounteredInstance(long instanceId) => throw new NotSupportedException();

        public int[] GetBiomeByPlaceId(string placeId) => throw new NotSupportedException();

        public void UseSummoningScroll(SummoningScroll scroll) => throw new NotSupportedException();

        public void UseTutorialSummoningScroll() => throw new NotSupportedException();

        public void UpdateLocations(IReadOnlyList<Location> locations) => throw new NotSupportedException();

        public void SetActiveQuestNodes(IReadOnlyList<QuestNodeInstance>? nodes, int trackedQuest) => throw new NotSupportedException();

        public void SetActiveQuestGivers(IReadOnlySet<int>? questNodeIds) => throw new NotSupportedException();
    }
}

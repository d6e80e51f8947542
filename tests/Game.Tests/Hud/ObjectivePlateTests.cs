/*
 * Checks that the objective plate on the map lets the pointer through when a map target lies
 * beneath it. The constructor builds a canvas with the plate from a template and binds a fake map
 * as the POI module. The test then moves the pointer, runs frames and reads whether the plate's
 * canvas group blocks the pointer.
 */
using MorvaneWorld.Hud;
using MorvaneWorld.Poi;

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
        // Button and group sit on the same object as the plate and are handed to it here, so the
        // test can read them through the plate's own fields.
        Template template = () =>
        {
            var group = new CanvasGroup();
            var button = Elements.Element<Button>("Plate").With(group).Size(400, 100).Pin(Anchor.Top, 0, -72);
            var canvas = Elements.Canvas("Map", 1, button.With(new ObjectivePlate { Button = button, Group = group }));
            canvas.Area = CanvasArea.Window;
            return canvas.Object;
        };
        // The plate comes out of the copy, which is created with the container and can therefore
        // get the fake map.
        plate = template.Copy(null, container).GetComponentInChildren<ObjectivePlate>()!;
    }

    private RectTransform Rect => (RectTransform)plate.Button.Transform;

    public void Dispose()
    {
        container.Dispose();
        game.Dispose();
    }

    [Fact]
    public void Clicks_on_what_it_covers_go_through()
    {
        game.Host.Input.MovePointer(Rect.ScreenRect.Center);
        game.Frames(2);
        Assert.True(plate.Group.BlocksPointer);
        // The comparison is exact: the plate has to ask about the pointer's position unchanged.
        // With the pointer still at the centre, one more frame is enough to stop the blocking.
        map.IsTarget = position => position == Rect.ScreenRect.Center;
        game.Frames(1);
        Assert.False(plate.Group.BlocksPointer);
    }

    /// <summary>
    /// Answers HasTargetAt and throws for the other members, so a plate that starts to use more of
    /// the module fails here visibly.
    /// </summary>
    private sealed class Map : IPoiModule
    {
        public Func<Vector2, bool> IsTarget { get; set; } = _ => false;

        public IReadOnlyDictionary<long, IPoiInstance> Instances => throw new NotSupportedException();

        public bool HasTargetAt(Vector2 position) => IsTarget(position);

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

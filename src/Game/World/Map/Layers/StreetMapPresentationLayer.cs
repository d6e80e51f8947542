using System.Collections;
using MorvaneWorld.Geo;
using MorvaneWorld.Poi;

namespace MorvaneWorld.World;

/// <summary>
/// Displays real streets: sets material, height and layer of each part of the map. Ground areas are placed below the visible ground, and
/// are only rendered from above by the mask cameras.
/// </summary>
public class StreetMapPresentationLayer : MapPresentationLayer
{
    private const float HouseLift = StreetTiles.Foundation;
    private const float ParkDrop = -2;
    private const float LakeDrop = -6;
    private const float WaterHeight = 20;

    [Inject] private StreetMapSettings settings = null!;
    private StreetMap streets = null!;
    private Lowering lowering = null!;
    private Routine? unloadUnseen;
    private bool hasLoaded;

    protected override void OnInitializeMap()
    {
        lowering = new(CameraTransform);
        streets = Object.Require<StreetMap>();
        streets.Structures = Structures;
        streets.InitFloatingOrigin(LocationModule.PlayerLocation);
        MapsService = new StreetMapAsService(streets);
        streets.MapLoaded += () => hasLoaded = true;
        streets.MapLoaded += RaiseLoaded;
        streets.LoadFailed += OnLoadFailed;
        streets.PieceAnnounced += AddLoading;
        streets.PieceCreated += OnPieceCreated;
        streets.WaterCreated += OnWaterCreated;
        if (HasTrees)
            streets.ScattersCreated += (scatters, tile) =>
                new SceneObject("Trees and fixtures", tile).Add(new ScatterRenderer(scatters, CameraTransform));
        TryUnloadUnseen();
    }

    protected override void SetupMapSystem()
    {
        base.SetupMapSystem();
        streets.MapLoaded += RegionLoaded;
    }

    /// <summary>
    /// Until the avatar exists, the player's position is the map's start. The game only waits for the initially visible area; the rest is
    /// loaded when the player looks around.
    /// </summary>
    protected override void LoadRegion() => streets.Load(Center, hasLoaded ? settings.MaxDistance : settings.FirstDistance);

    protected override void OnEnabled()
    {
        if (Initialized)
            TryUnloadUnseen();
    }

    protected virtual bool HasTrees => true;

    protected virtual Material LookOf(StreetPiece piece, StreetMapSettings from) => from.MaterialOf(piece);

    private Vector3 Center => PlayerModule.PlayerGameObject?.Transform.Position ?? Vector3.Zero;

    private bool OnLoadFailed(LoadError error)
    {
        RaiseLoadError(error);
        return error.Attempts < StreetMap.MaxAttempts;
    }

    private void OnPieceCreated(StreetPiece piece, SceneObject built)
    {
        var isHouse = piece.Surface is Surface.Wall or Surface.Roof;
        var isBigRoad = piece is { Surface: Surface.Road, Usage: RoadUsage.ArterialRoad or RoadUsage.Highway };
        var isLake = piece is { Surface: Surface.Area, Ground: AreaKind.Water };
        built.Layer = isHouse ? MapLayers.Buildings : isBigRoad ? MapLayers.BigRoads : MapLayers.Ground;
        built.Transform.LocalPosition = Vector3.UnitY * (isHouse ? HouseLift : isLake ? LakeDrop : piece.Surface == Surface.Area ? ParkDrop : 0);
        var look = LookOf(piece, settings);
        var renderer = settings.Unlowered.TryGetValue(look, out var unlowered)
            ? new HouseRenderer(unlowered, lowering)
            : new MeshRenderer();
        renderer.Mesh = piece.Mesh;
        renderer.SharedMaterial = look;
        renderer.CastsShadow = isHouse;
        built.Add(renderer);
        SubtractLoading();
    }

    /// <summary>Creates trigger colliders by which water can be detected. They do not block movement.</summary>
    private static void OnWaterCreated(IReadOnlyList<Bounds> water, SceneObject tile)
    {
        var shapes = new SceneObject("Water", tile) { Layer = MapLayers.Ground };
        foreach (var flat in water)
            shapes.Add(new BoxCollider { IsTrigger = true }.Fit(new Bounds(flat.Min, flat.Max + Vector3.UnitY * WaterHeight)));
    }

    private void TryUnloadUnseen()
    {
        unloadUnseen?.Stop();
        unloadUnseen = StartRoutine(UnloadUnseen());
    }

    private IEnumerator UnloadUnseen()
    {
        while (true)
        {
            if (PlayerModule.HasPlayerGameObject)
                streets.UnloadOutside(Center, settings.MaxDistance);
            yield return Wait.Seconds(settings.UnloadTime);
        }
    }

    /// <summary>The map's projection as a service. Moving its origin also moves the created structures.</summary>
    private sealed class StreetMapAsService(StreetMap streets) : IMapsService
    {
        public Vector3 MoveFloatingOrigin(Vector3 newOrigin) => streets.MoveFloatingOrigin(newOrigin);

        public Vector3 FromLatLngToVector3(S2LatLng place) => streets.Service.FromLatLngToVector3(place);

        public S2LatLng FromVector3ToLatLng(Vector3 point) => streets.Service.FromVector3ToLatLng(point);
    }
}

/// <summary>The street map in senses mode.</summary>
public sealed class StreetMapMorvaneSensesPresentationLayer : StreetMapPresentationLayer
{
    protected override bool HasTrees => false;

    protected override Material LookOf(StreetPiece piece, StreetMapSettings from) =>
        piece.Surface is Surface.Wall or Surface.Roof ? from.SensesMaterial : from.MaterialOf(piece);

    protected override void OnInitializeMap()
    {
        base.OnInitializeMap();
        Structures.ActiveSelf = false;
    }

    /// <summary>Nothing is created while the map is hidden.</summary>
    protected override void LoadRegion()
    {
        if (Structures.ActiveSelf)
            base.LoadRegion();
    }

    protected override void OnMorvaneSensesToggled(MorvaneSensesToggledSignal senses)
    {
        ShowStructures(senses.IsEnabled);
        LoadRegion();
    }
}

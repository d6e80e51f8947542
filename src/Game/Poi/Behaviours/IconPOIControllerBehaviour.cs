/*
 * Builds a chain of objects under the controller's object and places it over the current view. The
 * first Do builds the chain, subscribes and starts loading the sprite; a Do for a later view only
 * sets scale and position again. Refresh derives visibility and emphasis from the controller's
 * state and the preparation camera. Cleanup releases all of this and clears the root, so that
 * another Do would build anew.
 */
using MorvaneWorld.Enviro;
using MorvaneWorld.World;

namespace MorvaneWorld.Poi;

/// <summary>Shows an icon above the view. It faces the camera, is visible through roofs, and forwards clicks to the view.</summary>
public sealed class IconPOIControllerBehaviour(PoiViewContext context, IconPOIControllerBehaviour.Creator creator) : IPOIControllerBehaviour
{
    private const float PitchLimit = 20;

    private PoiOnMapController? controller;
    private AddressablesAtlasedSpriteLink? link;
    private SceneObject? root;
    private Transform? yaw;
    private IconAnchor? anchor;
    private MapIcon? icon;
    private IDisposable? subscription;
    /// <summary>
    /// Kept from the last camera signal, because Refresh also runs on state changes, which do not
    /// carry it.
    /// </summary>
    private bool isCloseUp;

    public POIInvokeTime InvokeTime => POIInvokeTime.OnViewCreated;

    public bool Do(PoiOnMapController controller)
    {
        if (root is null)
            Build(controller);
        var view = controller.CurrentView!;
        var helper = view.GetComponent<IconPOIHelper>();
        yaw!.LocalScale = helper?.Scale ?? Vector3.One;
        // With a helper the top is 0, so its position counts from the view's origin and the
        // creator's offset is ignored. Otherwise the anchor multiplies the top by the view's
        // scale: a capsule with centre 1 and height 2 has its top at 2, which at scale 0.5 puts
        // the icon 1 above the origin, plus the offset.
        anchor!.StandOn(view.Transform, helper is null ? TopOf(controller) : 0, helper?.Position ?? creator.Offset);
        return true;
    }

    public bool ShouldBeRemoved(RemoveDefaultPOIControllerBehaviour definition) => definition.RemoveDefaultIcon;

    public void Cleanup()
    {
        // Before the first Do these fields are null, and the calls do nothing.
        controller?.StateChanged -= Refresh;
        subscription?.Dispose();
        link?.ReleaseAsset();
        root?.Destroy();
        controller = null;
        link = null;
        root = null;
    }

    private void Build(PoiOnMapController owner)
    {
        controller = owner;
        // Stays inactive while it is built; the Refresh at the end decides whether it is shown.
        root = new SceneObject("POIIcon", owner.Object) { ActiveSelf = false };
        anchor = new SceneObject("Yaw", root).Add(new IconAnchor());
        yaw = anchor.Transform;
        // A child of the yaw object, so that turning and tilting are separate and only the tilt is
        // limited, to 20 degrees either way.
        var pitch = new SceneObject("Pitch", yaw.Object);
        pitch.Transform.LocalScale = new Vector3(creator.Scale);
        var camera = context.Cameras.CurrentCamera.Transform;
        var billboard = yaw.Object.Add<BillboardByTransform>();
        billboard.SetTransforms(camera, yaw, pitch.Transform);
        billboard.SetPitchLimit(-PitchLimit, PitchLimit);
        var shown = icon = new SceneObject("Icon", pitch).Add(new MapIcon(camera));
        owner.ForwardClicksOf(shown.Object);
        owner.StateChanged += Refresh;
        subscription = context.SignalBus.Subscribe<ToggleCombatPreparationCameraSignal>(OnPreparationCamera);
        link = context.SpriteLinks.Create(this, creator.Path);
        link.LoadAsset(sprite => shown.Show(context.Textures.Of(sprite), isQuest: owner is QuestPoiOnMapController));
        // Has to come after the controller, root and icon are set, since it uses them without a
        // null check.
        Refresh();
    }

    /// <summary>Hidden during the preparation, because the icon would be behind the window's title.</summary>
    private void OnPreparationCamera(ToggleCombatPreparationCameraSignal camera)
    {
        isCloseUp = camera.IsEnabled;
        Refresh();
    }

    private void Refresh()
    {
        root!.ActiveSelf = controller!.IsVisible && !isCloseUp;
        icon!.IsInRange = controller.IsInRange;
    }

    /// <summary>In the view's local space.</summary>
    private float TopOf(PoiOnMapController owner) => (creator.HeightBasedOnCollider ? owner.Collider : null) switch
    {
        CapsuleCollider capsule => capsule.Center.Y + capsule.Height / 2,
        SphereCollider sphere => sphere.Center.Y + sphere.Radius,
        BoxCollider box => box.Center.Y + box.Size.Y / 2,
        _ => owner.Renderers.FirstOrDefault(renderer => renderer is SkinnedMeshRenderer or MeshRenderer) is { } mesh
            ? owner.CurrentView!.Transform.ToLocal(mesh.Bounds.Max).Y
            : 0,
    };

    /// <param name="Path">Name of an atlas sprite.</param>
    /// <param name="HeightBasedOnCollider">Whether the height is determined by the collider instead of the first mesh.</param>
    public sealed record Creator(string Path, Vector3 Offset = default, float Scale = 1, bool HeightBasedOnCollider = true);
}

/// <summary>Defines the exact position of the icon. Placed on the root of a view asset.</summary>
public sealed class IconPOIHelper : Component
{
    public Vector3 Position { get; init; }

    /// <summary>
    /// Multiplies the creator's scale instead of replacing it, because it is set on the parent of
    /// the scaled pitch object.
    /// </summary>
    public Vector3 Scale { get; init; } = Vector3.One;
}

/*
 * Installs the player module with the smallest body it can work with. Install binds the server,
 * the facts and the assets, and passes Body as the template from which the player object is made.
 * Body builds a tree of Player, Seen and Figure, with the horse beside the figure, and wires it
 * into PlayerParts. If the caller gives no outfit or server, this object fills both roles: it
 * wears nothing and ignores requests.
 */
using MorvaneWorld.Character;
using MorvaneWorld.Story;
using Container = MorvaneWorld.Engine.Container;

namespace MorvaneWorld.Tests.Game.Character;

/// <summary>An avatar with one bone, by default without an outfit.</summary>
internal sealed class PlainAvatar(AssetTable table, IPlayerOutfit? outfit = null, IClientWorker? server = null)
    : Installer, IPlayerOutfit, IClientWorker
{
    public Gender Gender => Gender.Male;

    public Sword? Sword => null;

    public Armor? Armor => null;

    public Head? Head => null;

    public override void Install(Container container)
    {
        // The fallback drops each request without an answer, so code that waits for a response
        // needs a server of its own.
        container.BindInstance<IClientWorker>(server ?? this);
        container.Bind<IFactDatabaseModule, MockFactDatabaseModule>();
        container.Install(new AddressablesInstaller(table));
        // Body and the ring are given as functions, so each use builds new objects instead of
        // sharing one tree.
        container.Install(new PlayerModuleInstaller(
            new PlayerSettings(Body, () => new SceneObject("Ring")
                .With(new PlayerRangeIndicator()))
            { LocomotionTypeChangeVfxPath = "cloud" },
            outfit ?? this));
    }

    public void SendApiRequest(long requestId, IMethodMessageRequest request, bool sendAnalytics = true)
    {
    }

    private static SceneObject Body()
    {
        var player = new SceneObject("Player");
        var seen = new SceneObject("Seen", player);
        var figure = new SceneObject("Figure", seen);
        var bones = new SceneObject("hips", figure);
        // Under Seen but not under Figure, so that horse and rider can be shown and moved
        // separately. It starts inactive, which means on foot.
        var horse = new SceneObject("horse", seen) { ActiveSelf = false };
        var plan = new AnimatorPlan().Float("Speed").Bool("PreventSwitching").Trigger("StandUp", "Instant");
        var layer = plan.Layer("Base");
        layer.State("LocomotionHuman", new Clip("BaseIdle", 1, true));
        layer.State("LocomotionHorse", new Clip("Riding", 1, true));
        // Standing up leads back to LocomotionHuman by itself; the two locomotion states have no
        // such successor.
        layer.State("StandUp", new Clip("BaseStandUp", 1)).Then("LocomotionHuman");
        // Reachable from any state of the layer through the StandUp trigger.
        layer.Any("StandUp", 0, "StandUp");
        // The layer names Armor and Head equal the LayerName values that AvatarGame gives its
        // loaded parts; renaming one side would separate a part from its layer.
        plan.Layer("Armor", 0).State("Idle", new Clip("ArmorIdle", 1, true));
        plan.Layer("Head", 0).State("Idle", new Clip("HeadIdle", 1, true));
        // This one animator serves as both the player's and the rider's, so both see the same
        // state. The horse gets its own instance of the same plan.
        var animator = figure.Add(new Animator(plan));
        return player.With(new PlayerParts
        {
            Animator = animator,
            RendererObject = seen,
            MorvaneSensesIndicator = new SceneObject("senses", player),
            Figure = figure.Transform,
            Skeleton = bones.Transform,
            Cloak = new SceneObject("cloak", figure),
            LqRoots = Roots(figure),
            HqRoots = Roots(figure),
            Customization = new(new PlayerCustomizationPositions()),
            RenderCamera = new SceneObject("film", figure).Add(new PlayerRenderCamera
            {
                Camera = new SceneObject("camera", figure).Add(new Camera()),
                RenderModes = [new("Character", new(256, 256), default, default, 30)],
            }),
            HorseController = seen.Add(new HorseController
            {
                HorseElements = [horse],
                Horse = horse.Add(new Animator(plan)),
                Saddle = horse.Transform,
                Rider = figure.Transform,
                RiderAnimator = animator,
            }),
        });
    }

    private static PlayerCustomizationRoots Roots(SceneObject figure)
    {
        // Each call adds another object, so the five slots, and the low and high quality sets,
        // have separate parents.
        Transform Root() => new SceneObject("root", figure).Transform;
        return new(Root(), Root(), Root(), Root(), Root());
    }
}

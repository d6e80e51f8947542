using MorvaneWorld.Enviro;
using MorvaneWorld.Poi;
using MorvaneWorld.Story;

namespace MorvaneWorld.Graphs;

/// <summary>Switches from the map to a 3D location or to AR, and waits until the scene has loaded. The screen stays black.</summary>
public sealed class LoadEnviroNode(Out<IPresentationData> subject, string background, BackgroundLoadParams loadParams, bool forceAr)
    : StepNode
{
    private bool isPreloaded;

    /// <summary>Loads the location and the monster during the preparation, or while the map fades out.</summary>
    public void Preload()
    {
        if (isPreloaded)
            return;
        isPreloaded = true;
        Lasting.OnEnd(() => isPreloaded = false);
        var isAr = Graph.Resolve<IEnviroModule>().WantsAr(forceAr);
        Lasting.Preload(AssetsPaths.GetPathForBackgroundScene(isAr ? EnviroModule.ArSceneName : background));
        if (subject.Value is { PresentationType: Presentationtype.Monster } monster
            && Graph.Resolve<IIntStorage<Monster>>().Find(monster) is { } record)
            Lasting.Preload(AssetsPaths.GetMonsterPrefabPath_HQ(record.Slug));
    }

    public override void EnterNode()
    {
        Preload();
        Waits.Subscribe<EnviroReady>(MoveOn);
        Waits.Subscribe<EnviroLoadFailed>(() => Graph.Abort(GraphTexts.PlaceMissing));
        CharacterSettingsLookup.Find(this, Waits, subject.Value, settings => Graph.Resolve<IEnviroModule>().LoadEnviro(
            this.Behaviour.Context.OnMapStartPosition, background, OnPermission, settings?.Footprint, loadParams, forceAr));
    }

    private void OnPermission(bool isGranted)
    {
        if (isGranted || !Graph.Resolve<IARState>().ForcedAr || Graph.CurrentNode != this)
            return;
        // The panel that would open on the map belongs to the interrupted step.
        Graph.Resolve<SignalBus>().SafeFire(new OnNextMapShowSignal(null));
        Graph.Resolve<IBehaviourGraphModule>().InterruptGraph();
    }
}

/// <summary>Returns to the map without fading.</summary>
public sealed class UnloadEnviroNode : StepNode
{
    public override void EnterNode()
    {
        Waits.Subscribe<EnviroUnloaded>(MoveOn);
        Graph.Resolve<IEnviroModule>().ExitEnviro();
    }
}

/// <summary>Finds the presentation settings of monsters and story characters.</summary>
internal static class CharacterSettingsLookup
{
    /// <param name="onFound">Receives null for a monster that is not in the catalogue.</param>
    public static void Find(Node node, Waits waits, IPresentationData subject, Action<CharacterSettings?> onFound)
    {
        if (subject.PresentationType == Presentationtype.Monster)
        {
            onFound(node.Graph.Resolve<IIntStorage<Monster>>().Find(subject)?.Settings);
            return;
        }

        waits.Load<DialogNpcsListing>(AssetsPaths.DialogNpcsListingPath, listing => waits.Load<CharacterSettings>(
            listing.GetDataForSlug(subject.Slug)?.SettingsPath
                ?? throw new KeyNotFoundException($"There is no character \"{subject.Slug}\"."),
            onFound));
    }

    /// <summary>Searches by slug, or by id if the slug is empty.</summary>
    public static Monster? Find(this IIntStorage<Monster> monsters, IPresentationData subject) => subject.Slug.Length > 0
        ? monsters.FindBySlug(subject.Slug)
        : monsters.Find(subject.PoiInstanceType);

    public static Monster? FindBySlug(this IIntStorage<Monster> monsters, string slug) =>
        monsters.GetAll().Select(entry => entry.Value).FirstOrDefault(monster => monster.Slug == slug);
}

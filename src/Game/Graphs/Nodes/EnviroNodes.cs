using MorvaneWorld.Data;
using MorvaneWorld.Enviro;
using MorvaneWorld.GlobalSignals;
using MorvaneWorld.Platform;
using MorvaneWorld.Poi;
using MorvaneWorld.Story;

namespace MorvaneWorld.Graphs;

/// <summary>Leaves the map for a place, or for AR, and waits until the scene stands. The screen is black afterwards.</summary>
public sealed class LoadEnviroNode(Out<IPresentationData> subject, string background, BackgroundLoadParams loadParams, bool forceAr)
    : StepNode
{
    private bool isPreloaded;

    /// <summary>Loads the place and the monster while the player still prepares, or while the map fades out.</summary>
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
        if (!isGranted && Graph.Resolve<IARState>().ForcedAr && Graph.CurrentNode == this)
            Graph.Resolve<IBehaviourGraphModule>().InterruptGraph();
    }
}

/// <summary>Returns to the map without any fade.</summary>
public sealed class UnloadEnviroNode : StepNode
{
    public override void EnterNode()
    {
        Waits.Subscribe<EnviroUnloaded>(MoveOn);
        Graph.Resolve<IEnviroModule>().ExitEnviro();
    }
}

/// <summary>Finds how a monster or a character of the story is presented.</summary>
internal static class CharacterSettingsLookup
{
    /// <param name="onFound">Gets null for a monster that the catalogue lacks.</param>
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

    /// <summary>By slug, or by id when there is no slug.</summary>
    public static Monster? Find(this IIntStorage<Monster> monsters, IPresentationData subject) => subject.Slug.Length > 0
        ? monsters.FindBySlug(subject.Slug)
        : monsters.TryGetValue(subject.PoiInstanceType, out var monster) ? monster : null;

    public static Monster? FindBySlug(this IIntStorage<Monster> monsters, string slug) =>
        monsters.GetAll().Select(entry => entry.Value).FirstOrDefault(monster => monster.Slug == slug);
}

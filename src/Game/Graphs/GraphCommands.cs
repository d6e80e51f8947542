/*
 * Lets a developer trigger fights, quest graphs, presentations, screen effects and the nest window
 * from the console. The commands turn their arguments into ids, paths or data, then call the graph
 * module, send requests or fire signals. Fight and ServerFight finish in response callbacks: Fight
 * hands the spawned monster to the fight graph, while ServerFight starts no graph, sends the
 * fight's requests itself and announces the result by signal.
 */
using System.Globalization;
using MorvaneWorld.Encounter;
using MorvaneWorld.Enviro;
using MorvaneWorld.Poi;
using MorvaneWorld.World;

namespace MorvaneWorld.Graphs;

/// <summary>Console commands that start encounters.</summary>
public sealed class GraphCommands(
    IBehaviourGraphModule graphs,
    IIntStorage<Monster> monsters,
    IPoiModule pois,
    LocationModule location,
    DeveloperConsole console,
    IClientWorker client,
    SignalBus signalBus)
{
    private const int SpawnSeconds = 600;

    [Command("Fight", "Has the server spawn a monster, and starts the fight. Monster slug")]
    public void Fight(string slug)
    {
        if (monsters.FindBySlug(slug) is not { } monster)
        {
            console.PrintOutput($"There is no monster \"{slug}\".");
            return;
        }

        // Read once, so that the spawn request and the later fight use the same spot even if the
        // player moves before the response.
        var position = location.PlayerWorldSpaceLocation;
        var place = location.WorldSpaceToCoords(position);
        var request = new SpawnMonsterRequest((float)place.LatDegrees, (float)place.LngDegrees, monster.Id, level: 1, SpawnSeconds);
        client.Send<SpawnMonsterResponse>(request, signalBus, response =>
        {
            // The fight graph needs the instance id from the response, so it cannot start earlier.
            if (response.Success)
                graphs.StartFightGraph(new() { Id = response.InstanceId, Type = monster.Id, Slug = slug, Position = position }, null, false);
            else
                console.PrintOutput("The server spawns monsters only in developer mode.");
        });
    }

    [Command(
        "serverFight",
        "Send fight requests for fight. Does not simulate whole UI/game flow. " +
        "First argument: monster instanceId first few digits, second: if >= 1 fight is won")]
    public void ServerFight(long id, int win)
    {
        // Ids are compared as decimal text: 12 matches 1234 but not 312. If several instances
        // match, the first one enumerated is taken.
        var digits = id.ToString(CultureInfo.InvariantCulture);
        var monster = pois.Instances.Values.OfType<MonsterInstance>()
            .FirstOrDefault(instance => instance.Id.ToString(CultureInfo.InvariantCulture).StartsWith(digits, StringComparison.Ordinal));
        if (monster is null)
        {
            console.PrintOutput($"Cannot find monster instance starting with {id}");
            return;
        }

        console.PrintOutput($"Sending fight requests for monsterInstance id: {monster.Id}. It's {monster.Slug}!");
        pois.SetEncounteredInstance(monster.Id);
        var details = new CombatDetails { EnemyId = monster.Type };
        // Stays off until the response handler in End switches it on again, after MapFightFinished
        // has been fired.
        signalBus.SafeFire(new ToggleModuleSignal(typeof(PoiModule), IsEnabled: false));
        new OrderedRequestChain(client, signalBus)
            .AddRequest(new EncounterMonsterRequest(monster.Id))
            .AddRequest(new PrepareToCombatRequest())
            .OnResponsesReceived(End)
            .Send();

        // Runs once the chain reports its responses, so the combat end is not sent ahead of the
        // encounter and preparation.
        void End() => client.Send<CombatEndResponse>(new CombatEndRequest(win > 0, details.Details), signalBus, response =>
        {
            // The server's answer decides, not the argument: with win = 1 and IsWon false, the
            // fight is announced as lost.
            var isWin = response.IsWon;
            if (win > 0 && !isWin)
                console.PrintOutput("The server has refused the win.");
            signalBus.SafeFire(new MapFightFinished(null, isWin, details, []));
            signalBus.SafeFire(new ToggleModuleSignal(typeof(PoiModule), IsEnabled: true));
        });
    }

    [Command("StartQuestGraph", "Starts Quest Graph. Its name")]
    public void StartQuestGraph(string name) => graphs.StartQuestGraph(
        AssetsPaths.GetBehaviourGraphPath(name), Vector3.Zero, -1, -1, new SceneObject("FakeLookAtTargetFromConsole").Transform);

    /// <summary>
    /// A slug found among the monsters takes precedence; any other is passed on as non-POI data
    /// without a message here.
    /// </summary>
    [Command("ShowPresentation", "Shows presentation with given actor. First param is slug of the actor.")]
    public void ShowPresentation(string slug) => graphs.StartPresentation(
        monsters.FindBySlug(slug) is { } monster ? new MonsterInstance { Type = monster.Id, Slug = slug } : new NonPoiInstanceData(slug));

    [Command("ShowSSFX", "Shows SSFX.")]
    public void ShowSSFX(int type, int enabled)
    {
        string[] effects = ["curse", "tessel_loop", "knockout"];
        // Type is an index: 0 is curse, 2 is knockout, and -1 or 3 yields null, which ends the
        // command silently.
        if (effects.ElementAtOrDefault(type) is not { } name)
            return;
        var address = $"{AssetsPaths.ROOT}/vfx/screen_effects/screen_effect_{name}.prefab";
        signalBus.SafeFire(new ToggleSSFXInstanceSignal(this, address, enabled == 1));
    }

    [Command("showNestWindow", "Shows nest window")]
    public void ShowNestWindow()
    {
        // Filled in locally without a request, with the keys of at most three stored monsters.
        var nest = new EncounterNestResponse
        {
            Result = true,
            State = NestState.Default,
            Monsters = [.. monsters.GetAll().Select(entry => entry.Key).Take(3)],
            Gold = 100,
            Exp = 500,
        };
        signalBus.SafeFire(new ShowWindow(new NestData(new NestInstance { Id = RandomLong.Get() }, nest, StandardNest: true)));
    }
}

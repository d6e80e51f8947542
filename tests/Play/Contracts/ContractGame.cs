/*
 * Base for contract tests: it edits a copy of the content, starts the game on it and offers short
 * ways to cause events and read progress. Start must come first, as it creates the Game that the
 * other helpers use; only changes to the content precede it. Ask sends one request and runs the
 * game until the answer is there, and Win, Walk and UntilAnswered build on it.
 * AssertSameAfterRestart compares the client's progress with what it shows after starting again.
 */
using System.Text.Json.Nodes;
using MorvaneWorld.Contracts;
using MorvaneWorld.Player;
using MorvaneWorld.Tests.Server;

namespace MorvaneWorld.Tests.Play;

/// <summary>The whole game with a developer server that offers only the contracts that a test selects.</summary>
public abstract class ContractGame : IDisposable
{
    private readonly EditedContent content = new();

    protected WholeGame Game { get; private set; } = null!;

    protected DailyContractsModule Daily => Game.Get<DailyContractsModule>();

    protected WeeklyContractsModule Card => Game.Get<WeeklyContractsModule>();

    protected SeasonContractsModule Season => Game.Get<SeasonContractsModule>();

    /// <summary>
    /// Evaluated anew on each read, so a claimed contract can drop out; copy it with ToList to keep
    /// hold of the tasks.
    /// </summary>
    protected IEnumerable<QuestProgress> All => Daily.DailyContractProgresses.Concat(Season.SubContractProgresses);

    protected List<string> Banners { get; } = [];

    protected int Gold => Game.Get<IPlayerInventory>().GetItemAmount(ItemTypeIds.Currencies, 2);

    public void Dispose()
    {
        // Game is still null if a test fails before Start has created it. The content folder goes
        // last, because the game is given it.
        Game?.Dispose();
        content.Dispose();
        GC.SuppressFinalize(this);
    }

    protected void Start(int[] daily, params int[] season)
    {
        // The offer has to be written before the game is created with this folder.
        content.OfferContracts(daily, season);
        Game = new(isDeveloper: true, contentFolder: content.Folder);
        Game.Play();
        // The game holds no more than CONTRACTS_CAP daily contracts, so waiting for the full
        // length of a longer offer would never end.
        Game.Until(() => Daily.DailyContractProgresses.Count == Math.Min(daily.Length, DailyContractsModule.CONTRACTS_CAP));
        // Attached after Play, so the list leaves out what was announced during the first start.
        Game.Signals.Subscribe<ShowNotification>(show => Banners.Add(show.Data.Message));
    }

    /// <summary>Changes the catalogue. Must be called before <see cref="Start"/>.</summary>
    protected void Edit(string file, string table, Func<JsonObject, bool> fits, Action<JsonObject> change) => content.Edit(
        $"catalogue/{file}.json", json => json[table]!.AsArray().OfType<JsonObject>().Where(fits).ToList().ForEach(change));

    protected void StartWithFullBag(int[] daily, params int[] season)
    {
        // The bag size belongs to a new player, so it must be changed before Start creates one.
        content.Edit("server/new-player.json", json => json["bag_size"] = 1);
        Start(daily, season);
    }

    /// <summary>
    /// Fails if the contract is not offered, or is offered both as a daily and as a season task.
    /// </summary>
    protected int Count(int id) => All.Single(task => task.QuestId == id).GetCurrentTrackedValue();

    protected void Run(string command)
    {
        Game.Get<CommandRunner>().Run(command);
        // This sends a walk of zero metres and waits for its answer. It adds no distance, and it
        // relies on requests being answered in the order they were sent.
        UntilAnswered();
    }

    /// <summary>Waits for the responses to all requests sent so far.</summary>
    protected void UntilAnswered() => Walk(0);

    protected T Ask<T>(IMethodMessageRequest request)
        where T : class, IMethodMessageResponse
    {
        T? response = null;
        // The callback only stores the answer; Until keeps the game running so that it can arrive.
        Game.Get<IClientWorker>().Send<T>(request, Game.Signals, answer => response = answer);
        Game.Until(() => response is not null);
        return response!;
    }

    /// <summary>The requests of a won fight, without the fight.</summary>
    protected void Win()
    {
        // The order follows a fight: the monster has to exist before it is met, and be met before
        // the combat can end.
        var spawned = Ask<SpawnMonsterResponse>(new SpawnMonsterRequest(type: 4, ttl: 60));
        Ask<EncounterMonsterResponse>(new EncounterMonsterRequest(spawned.InstanceId));
        var details = new Graphs.CombatDetails { EnemyId = 4 };
        var end = Ask<CombatEndResponse>(new CombatEndRequest(true, details.Details));
        // With no fight on screen, the test does the client's part itself. It adds the experience
        // and fires the signal from which the client counts, while the server counts from the
        // requests above.
        Game.Get<PlayerData>().AddXp(
            end.BaseExp + end.ComboExp + end.OilExp + end.TimeExp + end.PerfectParryExp + end.FirstTimeExp + end.BoostedExp);
        Game.Signals.Fire(new Enviro.MapFightFinished(null, IsWin: true, details, end.Loot));
    }

    protected void Walk(int metres) => Ask<DistanceTraveledResponse>(new DistanceTraveledRequest(metres));

    protected void SkipDay()
    {
        var hasTurned = false;
        // Subscribed before the skip, so the signal is not missed. The final UntilAnswered covers
        // requests that the new day causes.
        using var subscription = Game.Signals.Subscribe<Platform.NewDaySignal>(() => hasTurned = true);
        Game.SkipTime(TimeSpan.FromDays(1));
        Game.Until(() => hasTurned);
        UntilAnswered();
    }

    protected T Open<T>(ContractsTab tab = ContractsTab.Daily)
        where T : Component
    {
        Game.CloseWindows();
        Game.Signals.Fire(new OpenPanelSignal(GUIPanelIdentifier.Tasks, new ContractsPanelData(tab)));
        // Besides being visible, the panel must be ready for input; the frames after that let its
        // opening finish before a test clicks.
        Game.Until(() => Game.Host.Scenes.Find<DailyContractsMainPanel>()?.IsVisible == true && Game.IsListening);
        Game.Frames(30);
        return Game.Host.Scenes.Find<T>()!;
    }

    /// <summary>Checks that the local progress equals the server's.</summary>
    protected void AssertSameAfterRestart()
    {
        Assert.Empty(Game.Problems);
        var before = State();
        Game.StartAgain();
        Game.Until(() => Game.Boot.GameScope is not null);
        // The new run has its own signals, so the recorder is attached again, before Play, to
        // catch the notifications of the start.
        Banners.Clear();
        Game.Signals.Subscribe<ShowNotification>(show => Banners.Add(show.Data.Message));
        Game.Play();
        Assert.Equal(before, State());
        // A season task that was completed earlier must not be announced a second time.
        Assert.DoesNotContain(Texts.Translate("NOTIFICATIONS/SEASON_TASK_COMPLETED"), Banners);

        // Read once from the progress counted during play and once from the progress loaded at the
        // new start, so any difference in counting shows up.
        List<string> State() =>
        [
            .. All.Select(task => $"{task.ContractSlug} {task.GetCurrentTrackedValue()} {task.IsDone} {task.IsClaimed}"),
            $"{string.Join(' ', Card.StampsCollectionDates)} {Card.NewStampUnlocked} {Card.WeeklyQuestReward}",
            $"{Gold} {Season.EventId} {Season.MonsterEventClaimed}",
        ];
    }
}

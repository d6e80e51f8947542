/*
 * Shows the contracts panel in various states for the gallery. ContractPage installs and
 * initialises the modules, lets a subclass simulate server responses in Respond, then builds the
 * panel and opens it at Tab. The subclasses differ in the responses they send, in the tab, in
 * whether the season is unlocked and in what Continue does after opening. Responses go through the
 * signals as method messages, so the panel shows what the modules made of them.
 */
using MorvaneWorld.Content.Gallery;
using MorvaneWorld.Contracts;
using MorvaneWorld.Player;

namespace MorvaneWorld.Content.Contracts;

/// <summary>The contracts panel with the real modules and simulated responses.</summary>
public abstract class ContractPage : ItemsPage
{
    /// <summary>
    /// Set by Build and used by Fill as the parent of the panel, so Build must run first.
    /// </summary>
    private CanvasGroup root = null!;

    protected virtual ContractsTab Tab => ContractsTab.Daily;

    protected virtual bool IsSeasonUnlocked => true;

    /// <summary>
    /// Read from the synced time source at each use and cut to whole seconds.
    /// </summary>
    protected int Now => (int)Services.Resolve<ISyncedTimeSource>().LinuxSeconds;

    protected sealed override Part Build() => root = Element<CanvasGroup>("Panels").Stretch();

    protected sealed override void Install(Container services)
    {
        base.Install(services);
        services.Install(new DailyContractsModuleInstaller());
    }

    /// <summary>
    /// The modules are initialised before the responses are fired, and the responses come before
    /// the panel, which thus opens with its data in place. Showing waits for the callback of
    /// Prepare, and Continue follows it because it may need cards that exist only then.
    /// </summary>
    protected sealed override void Fill(Catalogues all)
    {
        Services.Resolve<DailyContractsModule>().InitializeModule();
        Services.Resolve<WeeklyContractsModule>().InitializeModule();
        Services.Resolve<SeasonContractsModule>().InitializeModule();
        if (IsSeasonUnlocked)
            Services.Resolve<IFeaturesSink>().Unlock(FeatureType.TimedTasks);
        Respond(all);
        var panel = new Template(ContractsPanelTemplate.Build).Copy(root.Transform, Services).Require<DailyContractsMainPanel>();
        panel.Prepare(() =>
        {
            panel.Show(new ContractsPanelData(Tab));
            Continue(panel);
        });
    }

    /// <summary>For pages that show a later state of the panel.</summary>
    protected virtual void Continue(DailyContractsMainPanel panel)
    {
    }

    protected abstract void Respond(Catalogues all);

    /// <summary>
    /// Wraps the response in a message with the id of its own method, so a subclass only has to
    /// fill in the response.
    /// </summary>
    protected void Receive<T>(T response)
        where T : IMethodMessageResponse => Services.Signals.Fire(new MethodMessage<T>(0, (int)response.GetMethodId(), response));

    protected void ReceiveContracts(bool canReshuffle, params DailyContract[] contracts) =>
        Receive(new GetDailyContractsResponse { Success = true, CanReshuffle = canReshuffle, Contracts = contracts });

    /// <summary>
    /// Takes the stamps as days before today: on day 20000, the values 3 and 1 become 19997 and
    /// 19999, and 0 means that today's stamp is won.
    /// </summary>
    protected void ReceiveStamps(int reward, params int[] daysAgo) => Receive(new GetWeeklyContractProgressResponse
    {
        Success = true,
        RewardId = reward,
        Stamps = [.. daysAgo.Select(days => Services.Resolve<ISyncedTimeSource>().UnixDays - days)],
    });

    /// <summary>Starts a season, which in a wide window leaves the daily page a single column.</summary>
    protected void ReceiveSeason(Catalogues all, int[] claimed, params DailyContract[] open)
    {
        // Event 1 must exist in the catalogue. A copy that ends in 23.4 days is added before the
        // response that refers to it, so the countdown has time left whenever the gallery runs.
        all.SeasonEvents.TryGetEvent(1, out var season);
        all.SeasonEvents.Add(season! with { EndTime = Services.Resolve<ISyncedTimeSource>().Now.UtcDateTime.AddDays(23.4) });
        Receive(new GetMonsterEventProgressResponse
        {
            Success = true,
            EventId = season.EventId,
            IsEventClaimed = open.Length == 0,
            CompletedQuests = [.. claimed],
            QuestsInProgress = [.. open],
        });
    }
}

public sealed class ContractsPage : ContractPage
{
    public override string Name => "contracts";

    public override string About => "Three daily contracts, one of them done, and today's stamp still to be won";

    protected override void Respond(Catalogues all)
    {
        // Stamps from three days ago and yesterday, but none for today.
        ReceiveStamps(reward: 1, 3, 1);
        // Contract 3 has a time in the first of its three places, contract 20 in both of its two.
        ReceiveContracts(canReshuffle: true, new(3, [Now, 0, 0]), new(20, [Now, Now]), new(8, [1530]));
    }
}

/// <summary>
/// Not sealed, because the page with the question reuses its responses.
/// </summary>
public class SeasonContractsPage : ContractPage
{
    public override string Name => "contracts-season";

    public override string About => "A new day during a season: three contracts, and today's stamp still to be won";

    protected override void Respond(Catalogues all)
    {
        ReceiveStamps(reward: 1);
        ReceiveContracts(canReshuffle: true, new(3, [0, 0, 0]), new(20, [0, 0]), new(18, [0]));
        ReceiveSeason(all, [], new(52, [0]), new(53, [0]), new(55, [0]), new(56, [0]), new(57, [0]), new(58, [1]), new(59, [0]));
    }
}

public sealed class ContractQuestionPage : SeasonContractsPage
{
    public override string Name => "contracts-question";

    public override string About => "The question before a contract is exchanged";

    /// <summary>
    /// Presses the options button of the first daily card found. It relies on the inherited
    /// responses, which include contracts and allow an exchange.
    /// </summary>
    protected override void Continue(DailyContractsMainPanel panel) =>
        panel.Object.GetComponentInChildren<DailyContractsSlot>()!.OptionsButton.Press();
}

public sealed class EmptyContractsPage : ContractPage
{
    public override string Name => "contracts-empty";

    public override string About => "No contract left, today's stamp won, the season locked";

    protected override bool IsSeasonUnlocked => false;

    /// <summary>
    /// No contracts are sent, so only placeholders remain, and Fill skips the unlocking because of
    /// IsSeasonUnlocked.
    /// </summary>
    protected override void Respond(Catalogues all) => ReceiveStamps(reward: 2, 0);
}

public sealed class StampsPage : ContractPage
{
    public override string Name => "stamps";

    public override string About => "The last stamp is pressed and the card can be claimed";

    protected override void Respond(Catalogues all)
    {
        // Five stamps, the last of them today's, since the list contains 0.
        ReceiveStamps(reward: 3, 6, 5, 3, 1, 0);
        ReceiveContracts(canReshuffle: false, new(18, [0]), new(24, [11]));
    }
}

public sealed class SeasonStampsPage : ContractPage
{
    public override string Name => "stamps-season";

    public override string About => "The same during a season, with a single contract left";

    protected override void Respond(Catalogues all)
    {
        ReceiveStamps(reward: 3, 6, 5, 3, 1, 0);
        // The type is written out because a single new(...) could also be taken for the whole
        // params array.
        ReceiveContracts(canReshuffle: false, new DailyContract(24, [11]));
        ReceiveSeason(all, [52, 53, 55, 56, 58], new DailyContract(59, [1]));
    }
}

public sealed class SeasonPage : ContractPage
{
    public override string Name => "season";

    public override string About => "A season with claimed, finished and open tasks, and today's stamp won";

    protected override ContractsTab Tab => ContractsTab.Season;

    protected override void Respond(Catalogues all)
    {
        ReceiveStamps(reward: 1, 2, 0);
        ReceiveContracts(canReshuffle: false, new(3, [Now, 0, 0]), new(8, [1530]));
        // One claimed task and five in progress, so the final reward is still unclaimed.
        ReceiveSeason(all, [52], new(53, [120]), new(55, [6]), new(56, [31]), new(58, [1]), new(59, [0]));
    }
}

public sealed class CompletedSeasonPage : ContractPage
{
    public override string Name => "season-completed";

    public override string About => "A season with nothing left to do";

    protected override ContractsTab Tab => ContractsTab.Season;

    /// <summary>
    /// Without open tasks the event is reported as claimed. Neither stamps nor daily contracts are
    /// sent, since the season tab is shown.
    /// </summary>
    protected override void Respond(Catalogues all) => ReceiveSeason(all, [52, 53, 55, 56, 58]);
}

public sealed class NoSeasonPage : ContractPage
{
    public override string Name => "season-none";

    public override string About => "The season page while no season runs";

    protected override ContractsTab Tab => ContractsTab.Season;

    /// <summary>
    /// A successful response without an event or quests stands for the time between seasons. It
    /// bypasses ReceiveSeason, which would start one.
    /// </summary>
    protected override void Respond(Catalogues all) => Receive(new GetMonsterEventProgressResponse { Success = true });
}

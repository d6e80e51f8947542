/*
 * Sends the outcome of fights and nests to the server and turns each response into rewards and a
 * finished signal. End and EndNest go through the caller's Waits, which take a second callback for
 * a late response; Surrender and SurrenderNest go straight through the client and block input. All
 * four meet in Finish or FinishNest, which do their work before the caller's onResponse runs.
 */
using MorvaneWorld.Combat;
using MorvaneWorld.Enviro;
using MorvaneWorld.Player;
using MorvaneWorld.Poi;

namespace MorvaneWorld.Graphs;

public sealed record FightReport(MonsterInstance Monster, ICharacter Player, CombatDetails Details);

/// <param name="Stack">One entry per started fight.</param>
public sealed record NestReport(NestInstance Nest, IFightEquipment Equipment, IReadOnlyList<CombatDetails> Stack);

/// <summary>
/// Reports the end of fights and nests to the server, and handles the responses. Rewards are granted even if the graph was interrupted
/// meanwhile.
/// </summary>
public sealed class FightReports(
    FightRewards rewards,
    IIntStorage<Monster> monsters,
    IPlayerInventory inventory,
    BehaviourGraphModule graphs,
    IClientWorker client,
    SignalBus signalBus)
{
    /// <summary>
    /// Stores a monster of a story fight in the bestiary. The server does not open these fights, and learns nothing of one that is lost.
    /// </summary>
    public void ReportMet(Monster monster) => client.Send(new IncreaseKilledMonsterCountRequest(monster.Id, killCount: 0));

    public void End(FightReport report, bool isWin, Waits waits, Action onResponse)
    {
        // Summoned monsters have their own request and response types. Both responses derive from
        // CombatEndResponseBase, so one Finish handles either.
        if (report.Monster is SummonedMonsterInstance)
            Send<CombatEndSummonedMonsterResponse>(new CombatEndSummonedMonsterRequest(isWin, report.Details.Details));
        else
            Send<CombatEndResponse>(new CombatEndRequest(isWin, report.Details.Details));

        // A late response still goes through Finish, but opens no reward window and does not call
        // onResponse.
        void Send<TResponse>(IMethodMessageRequest request)
            where TResponse : CombatEndResponseBase => waits.Send<TResponse>(
            request,
            response =>
            {
                Finish(report, isWin, response, showsWindow: true);
                onResponse();
            },
            onLateResponse: response => Finish(report, isWin, response, showsWindow: false));
    }

    public void Surrender(FightReport report, Action onResponse)
    {
        // The trailing true is all that sets these requests apart from those of a lost fight in
        // End.
        if (report.Monster is SummonedMonsterInstance)
            Send<CombatEndSummonedMonsterResponse>(new CombatEndSummonedMonsterRequest(false, report.Details.Details, true));
        else
            Send<CombatEndResponse>(new CombatEndRequest(false, report.Details.Details, true));

        void Send<TResponse>(IMethodMessageRequest request)
            where TResponse : CombatEndResponseBase => client.Send<TResponse>(request, signalBus, response =>
        {
            Finish(report, isWin: false, response, showsWindow: false);
            onResponse();
        }, blockInput: true);
    }

    /// <param name="guardians">Null for a lost nest.</param>
    public void EndNest(NestReport report, IReadOnlyList<MonsterInstance>? guardians, Waits waits, Action onResponse) =>
        waits.Send<EndNestCombatResponse>(
            CreateRequest(report, isWin: guardians is not null),
            response =>
            {
                FinishNest(report, guardians, response);
                onResponse();
            },
            onLateResponse: response => FinishNest(report, guardians, response));

    /// <summary>
    /// Passing null as the guardians makes FinishNest treat the nest as lost, so it grants nothing
    /// and leaves the nest's state alone.
    /// </summary>
    public void SurrenderNest(NestReport report, Action onResponse) =>
        client.Send<EndNestCombatResponse>(CreateRequest(report, isWin: false), signalBus, response =>
        {
            FinishNest(report, null, response);
            onResponse();
        }, blockInput: true);

    private static EndNestCombatRequest CreateRequest(NestReport report, bool isWin)
    {
        // The request has three fixed slots, filled from the oldest fight on. A nest given up in
        // its second fight has two stack entries, so the third slot is an empty array.
        return new(isWin, report.Nest.Id, report.Equipment.Bomb?.Id ?? EndNestCombatRequest.NoBomb, Details(0), Details(1), Details(2));

        int[] Details(int fight) => report.Stack.ElementAtOrDefault(fight)?.Details ?? [];
    }

    private void Finish(FightReport report, bool isWin, CombatEndResponseBase response, bool showsWindow)
    {
        // The response has the last word on a win. If it does not confirm one, the player gets a
        // message and the fight counts as lost, for the rewards as well as for the signal below.
        if (isWin && !response.IsWon)
        {
            graphs.ShowMessageOnMap(GraphTexts.WinRefused);
            isWin = false;
        }

        // A monster that is not in the storage gives no rewards, yet the signal still fires, as it
        // does after a defeat or surrender.
        if (isWin && monsters.Find(report.Monster) is { } monster)
            rewards.GiveForFight(monster, response, showsWindow);
        signalBus.SafeFire(new MapFightFinished(report.Player, isWin, report.Details, response.Loot));
    }

    private void FinishNest(NestReport report, IReadOnlyList<MonsterInstance>? guardians, EndNestCombatResponse response)
    {
        if (guardians is not null)
        {
            // A refused nest win stops here: no rewards, no change of state and no
            // NestFightFinished. The caller's onResponse still runs.
            if (!response.Success)
            {
                graphs.ShowMessageOnMap(GraphTexts.NestRefused);
                return;
            }

            rewards.GiveForNest(guardians, response);
            // Set before the signal fires, so its receivers already see the cleared state. Any
            // state other than Default becomes LuredClear.
            report.Nest.NestState = report.Nest.NestState == NestState.Default ? NestState.DefaultClear : NestState.LuredClear;
        }

        signalBus.SafeFire(new NestFightFinished(guardians is not null, report.Stack, response.Loot, inventory.EquippedSword?.Id ?? -1));
    }
}

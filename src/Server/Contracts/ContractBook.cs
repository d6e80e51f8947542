using System.Text.Json.Serialization;
using MorvaneWorld.Protocol.Contracts;

namespace MorvaneWorld.Server.Contracts;

/// <summary>The player's progress in daily contracts, the stamp card, the monster event and trophies.</summary>
internal sealed class ContractBook
{
    /// <summary>Counters by contract, in the order in which they were handed out.</summary>
    public List<OpenContract> Daily { get; set; } = [];

    /// <summary>The day that the values below refer to.</summary>
    public int Day { get; set; }

    /// <summary>Number of contracts handed out on that day.</summary>
    public int HandedOut { get; set; }

    public bool Reshuffled { get; set; }
    public bool Removed { get; set; }

    /// <summary>Contracts that were exchanged or removed on that day. They are not handed out again while there are others.</summary>
    public List<int> Declined { get; set; } = [];

    /// <summary>The daily contract that was claimed last. It is not handed out again while there are others.</summary>
    public int LastClaimed { get; set; }

    /// <summary>The day of each stamp on the card.</summary>
    public List<int> Stamps { get; set; } = [];

    public int LastStamp { get; set; }

    /// <summary>Whether the card was full with the number of stamps of that time, which an update may have raised since.</summary>
    public bool IsCardFull { get; set; }

    /// <summary>Number of completed cards. The reward depends on it.</summary>
    public int Cards { get; set; }

    public int Event { get; set; }
    public List<OpenContract> EventContracts { get; set; } = [];
    public List<int> EventClaimed { get; set; } = [];
    public bool EventRewarded { get; set; }

    /// <summary>The monster events before the current one. A wrong date may have ended them.</summary>
    public List<EndedEvent> EndedEvents { get; set; } = [];

    /// <summary>Counters of trophies that the player does not have yet.</summary>
    public List<OpenContract> Trophies { get; set; } = [];

    /// <summary>All contracts except trophies, also those of ended events.</summary>
    [JsonIgnore]
    public IEnumerable<OpenContract> Contracts => [.. Daily, .. EventContracts, .. EndedEvents.SelectMany(ended => ended.Contracts)];
}

/// <summary>The progress in a monster event that has ended.</summary>
internal sealed record EndedEvent(int Id, List<OpenContract> Contracts, List<int> Claimed, bool IsRewarded);

internal sealed class OpenContract
{
    public int Id { get; set; }
    public int[] Progress { get; set; } = [];

    /// <summary>Completed under the goal of that time, which an update may have raised since.</summary>
    public bool IsDone { get; set; }

    public static OpenContract Begin(Contract contract) =>
        new() { Id = contract.Id, Progress = new int[contract.Goal.GetContractProgressArraySize()] };

    /// <summary>Also true if an update has raised the goal since, while the player stayed in the game.</summary>
    public bool IsComplete(Goal goal, int level) => IsDone || Counting.IsDone(goal, Progress, level);
}

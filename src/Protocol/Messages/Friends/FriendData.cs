namespace MorvaneWorld.Protocol;

public enum FriendStatus
{
    FriendRequestAccepted = 0,
    FriendRequestSent = 1,
    FriendRequestReceived = 2,
}

/// <summary>
/// A friend or the sender of an invitation, with the packs exchanged. Days are counted since 1970-01-01 UTC. The client's friends module
/// updates these records after later responses.
/// </summary>
public sealed class FriendData : WireRecord
{
    public long PlayerId { get; set; }
    public FriendStatus Status { get; set; }
    public string PlayerName { get; set; } = "";
    public Gender Gender { get; set; }
    public int HeadId { get; set; }
    public int PlayerLvl { get; set; }
    public int SentPackEpochDays { get; set; }
    public int SentPackType { get; set; }

    /// <summary>The friend has opened the pack that the player sent.</summary>
    public bool SentPackClaimed { get; set; }

    public int ReceivedPackEpochDays { get; set; }
    public int ReceivedPackType { get; set; }

    /// <summary>The player has opened the pack that the friend sent.</summary>
    public bool ReceivedPackClaimed { get; set; }

    public void UpdateStatus(FriendStatus status) => Status = status;
    public void UpdateSentPackDays(int epochDays) => SentPackEpochDays = epochDays;
    public void UpdateSentPackClaimStatus(bool claimed) => SentPackClaimed = claimed;
    public void UpdateReceivedPackClaimStatus(bool claimed) => ReceivedPackClaimed = claimed;

    public override void Describe(Wire wire)
    {
        PlayerId = wire.Long(PlayerId);
        Status = wire.IntEnum(Status);
        PlayerName = wire.String(PlayerName);
        Gender = wire.ByteEnum(Gender);
        HeadId = wire.Int(HeadId);
        PlayerLvl = wire.Int(PlayerLvl);
        SentPackEpochDays = wire.Int(SentPackEpochDays);
        SentPackType = wire.Int(SentPackType);
        SentPackClaimed = wire.Bool(SentPackClaimed);
        ReceivedPackEpochDays = wire.Int(ReceivedPackEpochDays);
        ReceivedPackType = wire.Int(ReceivedPackType);
        ReceivedPackClaimed = wire.Bool(ReceivedPackClaimed);
    }
}

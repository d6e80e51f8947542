/*
 * Fetches the player's basic profile: name, currencies, experience, head, gender and stats. The
 * request has no body, and the response names its fields once in Describe, which serves reading
 * and writing alike. PlayerStateChanges is built from the two currency properties on each access
 * and is not sent itself.
 */
namespace MorvaneWorld.Protocol;

public sealed class GetPlayerInfoRequest() : MethodMessageRequestBase(Method.GetPlayerInfo);

public sealed class GetPlayerInfoResponse() : MethodMessageResponseBase(Method.GetPlayerInfo)
{
    public bool Success { get; set; }
    public string Name { get; set; } = "";
    public int SoftCurrency { get; set; }

    /// <summary>Total experience. The level is derived from the progression path instead.</summary>
    public int Exp { get; set; }

    public int Head { get; set; }
    public bool TutorialFinished { get; set; }
    public Gender Gender { get; set; }
    public IReadOnlyDictionary<PlayerStatType, int> PlayerStats { get; set; } = new Dictionary<PlayerStatType, int>();
    public int HardCurrency { get; set; }

    /// <summary>The currencies of this response, for the wallet.</summary>
    public IReadOnlyList<PlayerStateChange> PlayerStateChanges =>
        [new((int)CurrencyType.SoftCurrency, SoftCurrency), new((int)CurrencyType.HardCurrency, HardCurrency)];

    /// <summary>
    /// The order of the calls is the wire format, so HardCurrency belongs after the stats map,
    /// apart from SoftCurrency. A false Success does not shorten the body.
    /// </summary>
    public override void Describe(Wire wire)
    {
        Success = wire.Bool(Success);
        Name = wire.String(Name);
        SoftCurrency = wire.Int(SoftCurrency);
        Exp = wire.Int(Exp);
        Head = wire.Int(Head);
        TutorialFinished = wire.Bool(TutorialFinished);
        Gender = wire.ByteEnum(Gender);
        PlayerStats = wire.Map(PlayerStats, WireType.IntEnum<PlayerStatType>(), WireType.Int);
        HardCurrency = wire.Int(HardCurrency);
    }
}

using System.Text.Json.Serialization;

namespace MorvaneWorld.Server.Fight;

/// <summary>The current fight, and the nests that the player has cleared.</summary>
internal sealed class Fights
{
    /// <summary>The fight in progress. Only a fight that the server has opened can be won.</summary>
    public OpenFight? Current { get; set; }

    /// <summary>Bombs thrown since the last preparation, on the map or in a nest.</summary>
    public List<int> Thrown { get; set; } = [];

    /// <summary>Time of the last preparation that was counted, in Unix seconds.</summary>
    public int PreparedAt { get; set; }

    /// <summary>The last senses potion, used on the day <see cref="SensesPotionOn"/>. A start on another day forgets it.</summary>
    public int? SensesPotion { get; set; }

    public int SensesPotionOn { get; set; }

    /// <summary>The nest that the player opened last. Only its fight can be completed.</summary>
    public long? OpenNest { get; set; }

    /// <summary>When the nest was opened or refilled by a lure, in Unix seconds.</summary>
    public int NestOpenedAt { get; set; }

    /// <summary>The day of <see cref="NestOpenedAt"/>. A fight that lasts until after midnight is still with that day's monsters.</summary>
    public int NestDay { get; set; }

    public OrderedDictionary<long, NestRecord> Nests { get; set; } = [];

    /// <summary>Number of nests won on the day <see cref="NestsWonOn"/>.</summary>
    public int NestsWon { get; set; }

    public int NestsWonOn { get; set; }
}

internal sealed class OpenFight
{
    public long Instance { get; set; }
    public int Monster { get; set; }
    public bool Summoned { get; set; }

    /// <summary>Unix seconds.</summary>
    public int OpenedAt { get; set; }

    /// <summary>Unix seconds at which the monster disappears from the map.</summary>
    public int Until { get; set; }

    public double Latitude { get; set; }
    public double Longitude { get; set; }
    public List<int> Bombs { get; set; } = [];
    public List<int> Potions { get; set; } = [];
    public List<int> Oils { get; set; } = [];
}

/// <summary>One player's changes to a nest. They count only on their day.</summary>
internal sealed class NestRecord
{
    public int Day { get; set; }
    public int Lures { get; set; }
    public bool Cleared { get; set; }

    [JsonIgnore]
    public NestState State => (Lures > 0, Cleared) switch
    {
        (false, false) => NestState.Default,
        (false, true) => NestState.DefaultClear,
        (true, false) => NestState.Lured,
        (true, true) => NestState.LuredClear,
    };
}

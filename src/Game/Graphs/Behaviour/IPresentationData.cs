namespace MorvaneWorld.Graphs;

public enum Presentationtype
{
    Monster = 0,
    Npc = 1,
}

/// <summary>Who is shown in the enviro: a monster of the map, or a character.</summary>
public interface IPresentationData
{
    Presentationtype PresentationType { get; }

    /// <summary>May be empty for a monster; <see cref="PoiInstanceType"/> names it then.</summary>
    string Slug { get; set; }

    /// <summary>The monster's catalogue id; -1 for a character.</summary>
    int PoiInstanceType { get; }
}

/// <summary>A character that does not stand on the map.</summary>
public sealed class NonPoiInstanceData(string slug = "") : IPresentationData
{
    public Presentationtype PresentationType => Presentationtype.Npc;

    public string Slug { get; set; } = slug;

    public int PoiInstanceType => -1;

    public override string ToString() => Slug;
}

/// <summary>A monster that does not stand on the map, such as one of the bestiary.</summary>
public sealed class PresentedMonster(string slug) : IPresentationData
{
    public Presentationtype PresentationType => Presentationtype.Monster;

    public string Slug { get; set; } = slug;

    public int PoiInstanceType => -1;
}

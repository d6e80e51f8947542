namespace MorvaneWorld.Protocol.StaticData;

/// <summary>A part of the static data that was skipped: the table, the id of the row if it has one, and the problem.</summary>
public readonly record struct StaticDataFault(string Table, int? Id, string Problem)
{
    public override string ToString() => Id is { } id ? $"{Table} {id}: {Problem}" : $"{Table}: {Problem}";
}

namespace MorvaneWorld.Protocol.StaticData;

/// <summary>Something in the static data that was passed over: the table, the row's number if it has one, and what is wrong.</summary>
public readonly record struct StaticDataFault(string Table, int? Id, string Problem)
{
    public override string ToString() => Id is { } id ? $"{Table} {id}: {Problem}" : $"{Table}: {Problem}";
}

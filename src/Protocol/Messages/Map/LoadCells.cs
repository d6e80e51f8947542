namespace MorvaneWorld.Protocol;

/// <summary>Reports the map cells around the player, right after the handshake.</summary>
public sealed class LoadCellsRequest(IReadOnlyList<ulong>? cellIds = null) : MethodMessageRequestBase(Method.LoadCells)
{
    public IReadOnlyList<ulong> CellIds { get; private set; } = cellIds ?? [];

    public override void Describe(Wire wire) => CellIds = wire.List(CellIds);
}

public sealed class LoadCellsResponse(bool result = false) : BooleanResponse(Method.LoadCells, result);

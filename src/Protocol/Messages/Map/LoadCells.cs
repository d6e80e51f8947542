namespace MorvaneWorld.Protocol;

/// <summary>Tells the server, right after the handshake, which map cells the player stands in.</summary>
public sealed class LoadCellsRequest(IReadOnlyList<ulong>? cellIds = null) : MethodMessageRequestBase(Method.LoadCells)
{
    public IReadOnlyList<ulong> CellIds { get; private set; } = cellIds ?? [];

    public override void Describe(Wire wire) => CellIds = wire.List(CellIds);
}

public sealed class LoadCellsResponse(bool result = false) : BooleanResponse(Method.LoadCells, result);

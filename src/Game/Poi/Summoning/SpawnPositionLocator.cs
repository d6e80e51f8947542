namespace MorvaneWorld.Poi;

/// <summary>A square cost grid on the ground. One of the cheapest cells is chosen at random.</summary>
public sealed class SpawnPositionLocator(Chance chance)
{
    public const int MAX_GRID_SIZE = 32;

    private const float OnEdgeCost = 5;
    private const float OutsideCost = 7;

    private readonly float[] costs = new float[MAX_GRID_SIZE * MAX_GRID_SIZE];
    private readonly List<int> cheapest = [];
    private Vector3 gridRoot;

    /// <summary>Number of cells per side.</summary>
    public int GridSize { get; private set; }

    /// <summary>Side length of a cell in metres.</summary>
    public float CellSize { get; private set; }

    private int CellCount => GridSize * GridSize;

    /// <summary>Creates a new grid with low costs inside the inscribed circle and high costs outside.</summary>
    public void Init(Vector3 gridCenter, float gridWorldSize, float targetCellWorldSize)
    {
        GridSize = (int)Math.Clamp(MathF.Ceiling(gridWorldSize / targetCellWorldSize), 1, MAX_GRID_SIZE);
        CellSize = gridWorldSize / GridSize;
        var radius = gridWorldSize / 2;
        var halfDiagonal = CellSize * MathF.Sqrt(2) / 2;
        gridRoot = gridCenter - new Vector3(radius, 0, radius);
        Array.Clear(costs);
        AddCost(spot => Vector3.Distance(spot, gridCenter) is var distance && distance - halfDiagonal > radius ? OutsideCost
            : distance + halfDiagonal > radius ? OnEdgeCost
            : 0);
    }

    /// <param name="costAt">Receives the centre of each cell.</param>
    public void AddCost(Func<Vector3, float> costAt)
    {
        for (var cell = 0; cell < CellCount; cell++)
            costs[cell] += costAt(GetCellPosition(cell % GridSize, cell / GridSize));
    }

    /// <param name="weightModifyFunction">Converts the raw weight of a cell (2 inside the entity, 1 next to it, else 0) to its cost.</param>
    public void AddEntity(ISpawnLocatorEntity entity, Func<float, float>? weightModifyFunction = null)
    {
        var (column, row) = GetCellIndex(entity.Position);
        var reach = (int)MathF.Ceiling(entity.Radius / CellSize);
        for (var y = Math.Max(row - reach, 0); y <= Math.Min(row + reach, GridSize - 1); y++)
        {
            for (var x = Math.Max(column - reach, 0); x <= Math.Min(column + reach, GridSize - 1); x++)
            {
                var weight = Evaluate(Vector3.DistanceSquared(entity.Position, GetCellPosition(x, y)), CellSize, entity.Radius);
                costs[y * GridSize + x] += weightModifyFunction?.Invoke(weight) ?? weight;
            }
        }
    }

    public Vector3 FindBestPosition()
    {
        cheapest.Clear();
        for (var cell = 0; cell < CellCount; cell++)
        {
            if (cheapest.Count > 0 && costs[cell] < costs[cheapest[0]])
                cheapest.Clear();
            if (cheapest.Count == 0 || costs[cell] == costs[cheapest[0]])
                cheapest.Add(cell);
        }

        var picked = chance.Pick(cheapest);
        return GetCellPosition(picked % GridSize, picked / GridSize);
    }

    public (int Column, int Row) GetCellIndex(Vector3 position) =>
        ((int)MathF.Floor((position.X - gridRoot.X) / CellSize), (int)MathF.Floor((position.Z - gridRoot.Z) / CellSize));

    public Vector3 GetCellPosition(int column, int row) => gridRoot + new Vector3(column + 0.5f, 0, row + 0.5f) * CellSize;

    private static float Evaluate(float sqrDistance, float cellRadius, float entityRadius) =>
        sqrDistance < entityRadius * entityRadius ? 2 : sqrDistance < (cellRadius + entityRadius) * (cellRadius + entityRadius) ? 1 : 0;
}

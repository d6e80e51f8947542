namespace MorvaneWorld.Combat;

/// <summary>Finds the pattern that matches a drawing best, independent of the drawing's position and size.</summary>
public sealed class Recognizer(IReadOnlyList<GesturePattern> patterns)
{
    /// <summary>Among equal scores the first pattern is chosen. Patterns with a different number of strokes are ignored.</summary>
    public RecognitionResult Recognize(GestureData data, bool normalizeScale = true)
    {
        StrokeComparer[] strokes = [.. GestureNormalizer.NormalizeData(data, normalizeScale).Lines.Select(line => new StrokeComparer(line))];
        var best = new RecognitionResult(null, Score.MaxDistance);
        foreach (var pattern in patterns.Where(pattern => pattern.Gesture.Lines.Count == strokes.Length))
        {
            var lines = GestureNormalizer.NormalizeData(pattern.Gesture, normalizeScale).Lines;
            foreach (var order in pattern.UseLinesOrder ? [strokes] : GenPermutations(strokes))
            {
                var score = Mean([.. order.Zip(lines, (stroke, line) => stroke.CalcScore(line, pattern.UseLinesDirections))]);
                if (score > best.Score)
                    best = new RecognitionResult(pattern, score);
            }
        }

        return best;
    }

    private static Score Mean(Score[] scores) => new(
        scores.Average(score => score.PositionDistance),
        scores.Average(score => score.CurvatureDistance),
        scores.Average(score => score.AngleDistance));

    private static IEnumerable<StrokeComparer[]> GenPermutations(StrokeComparer[] strokes) => strokes.Length < 2
        ? [strokes]
        : strokes.SelectMany(first => GenPermutations([.. strokes.Except([first])]).Select(rest => (StrokeComparer[])[first, .. rest]));
}

namespace MorvaneWorld.Combat;

/// <summary>Says which pattern a drawing is and how well it matches, wherever and however large it was drawn.</summary>
public sealed class Recognizer(IReadOnlyList<GesturePattern> patterns)
{
    /// <summary>Of equally good patterns the first wins. Patterns with another number of strokes are never candidates.</summary>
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

namespace MorvaneWorld.People;

public enum Mood { Neutral, Happy, Sad, Cross, Surprised, Afraid, Sly, Weary }

/// <summary>A facial expression, with values from about -1 to 1. Expressions can be added.</summary>
/// <param name="Brows">Raises the eyebrows and widens the eyes.</param>
/// <param name="Frown">Lowers the inner ends of the eyebrows. Negative values raise them.</param>
/// <param name="Open">Opens the mouth.</param>
/// <param name="Lids">Lowers the eyelids; 1 closes them.</param>
/// <param name="Smirk">Raises one corner of the mouth and one eyebrow.</param>
public readonly record struct Expression(float Brows = 0, float Frown = 0, float Smile = 0, float Open = 0, float Lids = 0, float Smirk = 0)
{
    public static Expression Of(Mood mood) => mood switch
    {
        Mood.Happy => new(Brows: 0.35f, Frown: -0.1f, Smile: 1.1f, Open: 0.4f),
        Mood.Sad => new(Frown: -1, Smile: -0.9f, Lids: 0.2f),
        Mood.Cross => new(Frown: 1.1f, Smile: -1),
        Mood.Surprised => new(Brows: 1.3f, Frown: -0.2f, Smile: -0.4f, Open: 0.7f, Lids: -0.2f),
        Mood.Afraid => new(Brows: 0.7f, Frown: -1, Smile: -1, Open: 0.35f, Lids: -0.2f),
        Mood.Sly => new(Frown: 0.25f, Smile: 0.4f, Lids: 0.22f, Smirk: 1),
        Mood.Weary => new(Brows: -0.1f, Frown: -0.35f, Smile: -0.4f, Lids: 0.42f),
        _ => default,
    };

    public static Expression operator +(Expression a, Expression b) =>
        new(a.Brows + b.Brows, a.Frown + b.Frown, a.Smile + b.Smile, a.Open + b.Open, a.Lids + b.Lids, a.Smirk + b.Smirk);

    public static Expression operator *(Expression a, float factor) =>
        new(a.Brows * factor, a.Frown * factor, a.Smile * factor, a.Open * factor, a.Lids * factor, a.Smirk * factor);

    public static Expression Lerp(Expression from, Expression to, float share) => from * (1 - share) + to * share;
}

/*
 * Simulates one player day by day, prints a row for each day and then judges the run by three
 * limits. Run lets SimulatedPlayer play a day first and reads its purchases, news and totals
 * afterwards. Days with purchases and late days with news are gathered in the loop, while the
 * limit for gold looks only at the end.
 */
namespace MorvaneWorld.Bench.Balance;

/// <summary>Plays 60 days and checks that there is always something to save for and something new to use.</summary>
internal static class Progression
{
    private const int Days = 60;

    /// <summary>The longest time without a large purchase: equipment or a station.</summary>
    private const int MaxDaysOfSaving = 14;

    private const int MaxIdleGold = 10_000;

    /// <summary>From this day on, the days with something new are counted.</summary>
    private const int FirstLateDay = 21;

    private const int MinLateDaysWithNews = 15;

    public static void Run(int seed)
    {
        using var player = new SimulatedPlayer(new FightSimulation(framesASecond: 30), seed);
        Console.WriteLine("day level   gold  earned diamonds wins    nests  bought; what else is new");
        // Day 0 stands in for a purchase, so that the wait for the first one counts.
        var purchases = new List<int> { 0 };
        var lateNews = 0;
        for (var day = 1; day <= Days; day++)
        {
            player.PlayDay();
            if (player.Purchases.Count > 0)
                purchases.Add(day);
            // Counts days, not items, out of the 40 from day 21 to day 60.
            if (day >= FirstLateDay && player.News.Count > 0)
                lateNews++;
            var bought = player.Purchases.Select(purchase => $"{purchase.Name} {purchase.Price}");
            var news = player.News.Except(player.Purchases.Select(purchase => purchase.Name));
            Console.WriteLine($"{day,3} {player.Level,5} {player.Gold,6} {player.Earned,7} {player.Diamonds,8} {player.Won,3}/{player.Fought,-3} "
                + $"{player.NestsWon,2}/{player.NestsFought,-2}  {string.Join(", ", bought)}; {string.Join(", ", news)}");
        }

        purchases.Add(Days);
        // Purchases on days 5 and 20 give 0, 5, 20, 60 and gaps of 5, 15 and 40, so the time after
        // the last purchase counts too.
        var longest = purchases.Zip(purchases.Skip(1), (day, next) => next - day).Max();
        Console.WriteLine($"""

            {Check(longest <= MaxDaysOfSaving)} longest time without a large purchase: {longest} days (at most {MaxDaysOfSaving})
            {Check(player.Gold < MaxIdleGold)} idle gold at the end: {player.Gold} (less than {MaxIdleGold})
            {Check(lateNews >= MinLateDaysWithNews)} days {FirstLateDay} to {Days} with something new to use: {lateNews} (at least {MinLateDaysWithNews})
            """);
    }

    private static string Check(bool isMet) => isMet ? "ok    " : "FAILED";
}

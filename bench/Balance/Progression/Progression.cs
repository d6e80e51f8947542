/*
 * Runs one simulated player through 60 days, prints a table row for each day and then compares
 * five figures with fixed limits. Run reads the player right after PlayDay, because the player
 * clears its lists of purchases and news when the next day begins. A missed target does not stop
 * the run: Check prints it and marks the process as failed, so the remaining targets are still
 * reported.
 */
namespace MorvaneWorld.Bench.Balance;

/// <summary>Plays 60 days and checks that there is always something to save for and something new to use.</summary>
internal static class Progression
{
    private const int Days = 60;

    /// <summary>The longest time without a large purchase: equipment, a station, or the scroll for legendary monsters.</summary>
    private const int MaxDaysOfSaving = 14;

    private const int MaxIdleGold = 10_000;

    /// <summary>The days after which the bag of a player who never empties it may be full.</summary>
    private const int MinDaysOfRoom = 5;

    /// <summary>From this day on, the days with something new are counted.</summary>
    private const int FirstLateDay = 21;

    private const int MinLateDaysWithNews = 15;

    public static void Run(int seed)
    {
        using var player = new SimulatedPlayer(new FightSimulation(framesASecond: 30), seed);
        Console.WriteLine("day level   gold  earned diamonds    wins  nests  saves for                   bought; what else is new");
        // The 0 at the front and the last day, added after the loop, make the time before the
        // first and after the last purchase count too.
        var purchases = new List<int> { 0 };
        var lateNews = 0;
        var daysWithoutWish = 0;
        var fullOn = 0;
        for (var day = 1; day <= Days; day++)
        {
            player.PlayDay();
            if (player.Shopping.Purchases.Count > 0)
                purchases.Add(day);
            if (day >= FirstLateDay && player.News.Count > 0)
                lateNews++;
            // Compares the missing gold with 14 days of average income so far, in whole numbers.
            // With 3000 earned by day 10 the limit is 14 * 3000 / 10 = 4200, so a wish of 6000
            // with 1500 in the purse lacks 4500 and counts.
            if (player.Shopping.NextWish is not { } wish || wish.Price - player.Session.Gold > MaxDaysOfSaving * player.Session.Earned / day)
                daysWithoutWish++;
            if (fullOn == 0 && player.WouldBagBeFull)
                fullOn = day;
            Print(day, player);
        }

        purchases.Add(Days);
        // Purchases on days 5 and 12 give the list 0, 5, 12, 60 and the gaps 5, 7 and 48, so the
        // result is 48.
        var longest = purchases.Zip(purchases.Skip(1), (day, next) => next - day).Max();
        var gold = player.Session.Gold;
        Console.WriteLine();
        Check(longest <= MaxDaysOfSaving, $"longest time without a large purchase: {longest} days (at most {MaxDaysOfSaving})");
        Check(gold < MaxIdleGold, $"idle gold at the end: {gold} (less than {MaxIdleGold})");
        Check(lateNews >= MinLateDaysWithNews,
            $"days {FirstLateDay} to {Days} with something new to use: {lateNews} (at least {MinLateDaysWithNews})");
        Check(daysWithoutWish == 0, $"days with nothing to save for that is less than {MaxDaysOfSaving} days away: {daysWithoutWish} (none)");
        // 0 means that the bag was never full.
        Check(fullOn is 0 or >= MinDaysOfRoom, $"a bag that is never emptied is full on day {fullOn} (not before day {MinDaysOfRoom})");
    }

    private static void Print(int day, SimulatedPlayer player)
    {
        var session = player.Session;
        var fights = player.Encounters;
        var purchases = player.Shopping.Purchases;
        var bought = string.Join(", ", purchases.Select(purchase => $"{purchase.Name} {purchase.Price}"));
        var news = string.Join(", ", player.News.Except(purchases.Select(purchase => purchase.Name)));
        var wish = player.Shopping.NextWish is { } next ? $"{next.Name} {next.Price}" : "nothing";
        Console.WriteLine($"{day,3} {session.Level,5} {session.Gold,6} {session.Earned,7} {session.Info().HardCurrency,8} "
            + $"{fights.Won,3}/{fights.Fought,-3} {fights.NestsWon,2}/{fights.NestsFought,-2}  {wish,-27} {bought}; {news}");
    }

    private static void Check(bool isMet, string target)
    {
        Console.WriteLine($"{(isMet ? "ok" : "FAILED"),-7}{target}");
        if (!isMet)
            Environment.ExitCode = 1;
    }
}

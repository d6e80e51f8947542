using MorvaneWorld.Bench;
using MorvaneWorld.Bench.Balance;

// server-load [seconds]             response times of the server under load
// server-flood [guests] [names]     waiting time of a player while guests flood the server with requests
// backup                            pauses of the server during a backup
// map [--map FILE]                  generation of a town
// ride [--map FILE]                 frame times while riding through it and through woods; trees that appear in view
// start [--map FILE]                duration and memory of a first and a second start
// fights [rank] [rounds] [frames]   balance of the fights and nests of a player rank, from 1 to 5; 0 compares the players' levels
// equipment [level] [rounds]        what each sword and armour is worth in a fight, at levels 8, 14 and 20 without a level
// progression [seed]                60 days of an average player: income, purchases and news
// hud                               memory allocations of the fight HUD
// frames [scene...]                 frame rates in a real window, and duration of the start
// film SCRIPT FOLDER [options...]   pictures of the whole game, frame by frame, with scripted input (see Film)
// monkey [minutes] [seed] [XP]      random play that reports errors, with a new or an experienced player
// leaks [fights]                    memory leaks of fights and windows
var extract = args is [.., "--map", var file] ? file : null;
if (args is ["server-load", ..])
    await ServerLoad.Run(TimeSpan.FromSeconds(Number(at: 1, 60)));
else if (args is ["server-flood", ..])
    await ServerFlood.Run(Number(at: 1, 95), args.ElementAtOrDefault(2) ?? "", args.ElementAtOrDefault(3));
else if (args is ["backup"])
    await BackupPause.Run();
else if (args is ["map", ..])
    MapMeshing.Run(extract);
else if (args is ["ride", ..])
{
    MapRide.Run(extract);
    if (extract is null)
        MapRide.Run(extract, "map-wood");
}
else if (args is ["start", ..])
    StartTime.Run(extract);
else if (args is ["fights", ..])
    Fights.Run(Number(at: 1, 1), Number(at: 2, 30), Number(at: 3, 60));
else if (args is ["equipment", ..])
    Equipment.Run(Number(at: 1, 0), Number(at: 2, 6));
else if (args is ["progression", ..])
    Progression.Run(Number(at: 1, 1));
else if (args is ["frames", .. var scenes])
    FrameRates.Run(scenes);
else if (args is ["film", var script, var folder, .. var options])
    Film.Run(script, folder, options);
else if (args is ["monkey", ..])
    MonkeyTest.Run(TimeSpan.FromMinutes(Number(at: 1, 10)), Number(at: 2, 1), Number(at: 3, 0));
else if (args is ["leaks", ..])
    Leaks.Run(Number(at: 1, 50));
else if (args is ["hud", ..])
    FightHud.Run();
else
    throw new ArgumentException("Name one of the measurements that bench/Program.cs lists.");

int Number(int at, int otherwise) => args.Length > at ? int.Parse(args[at]) : otherwise;

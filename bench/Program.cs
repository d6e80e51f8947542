using BenchmarkDotNet.Running;
using MorvaneWorld.Bench;

// "server-load [seconds]" measures waiting times under load, which no single run of a method shows.
if (args is ["server-load", ..])
    await ServerLoad.Run(TimeSpan.FromSeconds(args.Length > 1 ? int.Parse(args[1]) : 60));
else
    BenchmarkSwitcher.FromAssembly(typeof(Program).Assembly).Run(args);

Console.WriteLine("Morvane World");

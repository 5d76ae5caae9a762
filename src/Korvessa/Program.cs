Console.WriteLine("Korvessa");

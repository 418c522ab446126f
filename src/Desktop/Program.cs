Console.WriteLine("Fallowmere");

return Korvessa.Command.RunNamed(args);

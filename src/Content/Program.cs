return new Korvessa.Content.PackCommand().Run(args);

namespace Korvessa.Tests;

public class OptionTests
{
    public class Typed
    {
        [Option("WHO", "the one to speak to")] public string who = "";
        [Option("[WHERE ...]", "where he may be")] public string[] places = [];
        [Option("--count 3", "how often", least: 1, most: 9)] public int count = 1;
        [Option("--place mill", "one more place")] public string place = "";
        [Option("--loud", "wakes the neighbours")] public bool isLoud;

        public override string ToString() => $"{who} {string.Join('+', places)} {count} {place} {isLoud}";
    }

    [TestCase("Brom", ExpectedResult = "Brom  1  False")]
    [TestCase("--count 3 Brom --loud inn mill --place -7", ExpectedResult = "Brom inn+mill 3 -7 True")]
    [TestCase("--count 3", ExpectedResult = "WHO is missing: the one to speak to")]
    [TestCase("Brom --count", ExpectedResult = "--count needs a value behind it, such as --count 3")]
    [TestCase("Brom --place --loud", ExpectedResult = "--place needs a value behind it, such as --place mill")]
    [TestCase("Brom --count 10", ExpectedResult = "--count has to be a whole number from 1 to 9, not \"10\"")]
    [TestCase("Brom --count two", ExpectedResult = "--count has to be a whole number from 1 to 9, not \"two\"")]
    [TestCase("Brom --cuont 2", ExpectedResult = "there is no option --cuont, only --count, --place, --loud")]
    public string WhatIsTypedIsUnderstoodOrRefusedInOneSentence(string line) => Read(new Typed(), line.Split(' '));

    [TestCase("--channel", "gold", ExpectedResult = "there is no channel \"gold\", only local, alpha, beta, prod")]
    [TestCase("--bundles", "http://korvessa.example", ExpectedResult = "--bundles needs an address that begins with https://, not \"http://korvessa.example\"")]
    [TestCase("--bundles", "https://korvessa.example/game", ExpectedResult = "https://korvessa.example/game/")]
    [TestCase("--bundles", "http://localhost:8000", ExpectedResult = "http://localhost:8000/")]
    [TestCase("--server", "http://friends.example", ExpectedResult = "passwords would travel to friends.example for all to read: write https://friends.example:8888")]
    [TestCase("--data", "", ExpectedResult = "--data needs a value behind it, such as --data FOLDER")]
    [TestCase("battel", ExpectedResult = "nothing can be done with \"battel\" here")]
    public string SoAreTheOptionsOfTheGame(params string[] args)
    {
        var options = new LaunchOptions();
        return Read(options, args) is var told && told != $"{options}" ? told : options.bundles;
    }

    static string Read(object options, string[] args)
    {
        try
        {
            new Options(options).Read(args);
            return $"{options}";
        }
        catch (FormatException error) { return error.Message; }
    }
}

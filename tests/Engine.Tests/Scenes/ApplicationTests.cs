/*
 * Checks which addresses Application.OpenPage hands to the browser and in what form: web pages
 * pass, with blanks escaped, and the other cases are refused.
 */
namespace Korvessa.Tests;

public class ApplicationTests
{
    [TestCase("https://korvessa.example/forum?a=1&b=2", ExpectedResult = "https://korvessa.example/forum?a=1&b=2")]
    [TestCase("https://korvessa.example/a b", ExpectedResult = "https://korvessa.example/a%20b")]
    [TestCase("file:///bin/sh", ExpectedResult = null)]
    [TestCase("/bin/sh", ExpectedResult = null)]
    [TestCase("javascript:alert(1)", ExpectedResult = null)]
    [TestCase("", ExpectedResult = null)]
    public string? OnlyPagesOfTheWebAreOpened(string address)
    {
        using var world = new World();
        string? opened = null;
        // This delegate only notes the page, so nothing really opens, and null means it was not
        // called.
        world.Part<Application>().browser = page => opened = page;
        Assert.That(world.Part<Application>().OpenPage(address), Is.EqualTo(opened != null));
        return opened;
    }
}

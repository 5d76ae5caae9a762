using Korvessa.Engine.Desktop;

namespace Korvessa.Tests;

[NonParallelizable]
public class WindowTests
{
    [Test]
    public void ClosingTheWindowAsksTheWorldFirst()
    {
        using var window = Window.Open("Korvessa");
        using var world = new World();
        var application = world.Part<Application>();
        int asked = 0;
        void Ask() => asked++;
        application.CloseAsked += Ask;
        Assert.That(PressClose(), Is.True, "the window closed although somebody wanted to ask first");
        Assert.That(asked, Is.EqualTo(1));

        application.CloseAsked -= Ask;
        Assert.That(PressClose(), Is.False, "nobody objected, and still it stayed open");

        bool PressClose()
        {
            window.Frame(world, 0.05);
            using (var hands = new RealHands("Korvessa")) hands.Close();
            bool isOpen = true;
            for (int i = 0; i < 20 && isOpen; i++) isOpen = window.Frame(world, 0.05);
            return isOpen;
        }
    }
}

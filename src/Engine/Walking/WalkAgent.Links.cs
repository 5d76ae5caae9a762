namespace Korvessa.Engine;

/// <summary>Ladders, leaps and climbs on the way.</summary>
public sealed partial class WalkAgent
{
    /// <summary>Whether it stands at a link and waits to be brought over.</summary>
    public bool IsOnLink { get; private set; }

    /// <summary>The number, among the ground's links, of the one that it is on or will come to next; -1 if there is none.</summary>
    public int NextLink
    {
        get
        {
            if (IsWalking)
                foreach (var ahead in route.Stretches[stretch..])
                    if (ahead.Link != Floor.None) return ahead.Link;
            return Floor.None;
        }
    }

    /// <summary>Where the link ends on which it stands.</summary>
    public Vector3 LinkEnd => IsOnLink ? Current.To : throw new InvalidOperationException($"{this} stands on no link");

    /// <summary>Puts the object down at the link's far end; from there it walks on.</summary>
    public void CompleteLink()
    {
        Host.Position = LinkEnd;
        IsOnLink = false;
        walked = Current.End;
        if (turnsObject) Host.Yaw = YawAt(walked);
        EnterNextStretch();
    }
}

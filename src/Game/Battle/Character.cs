namespace Korvessa;

/// <summary>A warrior in battle.</summary>
public partial class Character : Component
{
    public CharacterData data = null!;
}

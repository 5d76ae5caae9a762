namespace Korvessa.Engine;

/// <summary>
/// Builds copies of an object with all that belongs to it. Content and code ask for it by bundle and name, as the
/// mark says: <c>[Kind("battle/Character")] class CharacterTemplate : Template</c>; one without a bundle is built in.
/// </summary>
public abstract class Template
{
    /// <summary>A new copy, which stands in no scene yet.</summary>
    public abstract SceneObject Build();
}

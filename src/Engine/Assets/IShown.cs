namespace Korvessa.Engine;

/// <summary>Marks records that are only there to be seen, heard or read, as pictures, sounds and texts are. Nobody plays otherwise for them.</summary>
public interface IShown;

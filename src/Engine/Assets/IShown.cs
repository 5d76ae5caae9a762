namespace Korvessa.Engine;

/// <summary>Marks records that are only there to be seen, heard or read, as pictures, sounds and texts are. They decide nothing.</summary>
public interface IShown;

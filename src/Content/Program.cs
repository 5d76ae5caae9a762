using Korvessa.Content;

if (args is not ["pack", var content, var bundles])
{
    Console.Error.WriteLine("Use: pack CONTENT BUNDLES, the folder that authors edit and the one for the game's bundles");
    return 2;
}
var faults = new Packer(content, bundles, Packer.AllWorkshops()).Pack();
foreach (string fault in faults) Console.Error.WriteLine(fault);
return faults.Count == 0 ? 0 : 1;

namespace Korvessa;

public class TournamentRequest
{
    public int owner_id;
    public string code = "";
    public int max_power_entry, max_power;
    public bool disable_ai;
}

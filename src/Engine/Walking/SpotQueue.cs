namespace Korvessa.Engine;

/// <summary>Gives back the spot with the lowest value; of equal ones that with the lowest number. Makes no garbage.</summary>
sealed class SpotQueue
{
    (float value, int spot)[] heap = new (float, int)[256];
    int count;

    public void Clear() => count = 0;

    public void Add(float value, int spot)
    {
        if (count == heap.Length) Array.Resize(ref heap, 2 * count);
        int place = count++;
        for (int above; place > 0 && IsBefore((value, spot), heap[above = (place - 1) / 2]); place = above) heap[place] = heap[above];
        heap[place] = (value, spot);
    }

    public bool TryTake(out float value, out int spot)
    {
        (value, spot) = heap[0];
        if (count == 0) return false;
        var last = heap[--count];
        int place = 0;
        for (int below = 1; below < count; place = below, below = 2 * below + 1)
        {
            if (below + 1 < count && IsBefore(heap[below + 1], heap[below])) below++;
            if (!IsBefore(heap[below], last)) break;
            heap[place] = heap[below];
        }
        heap[place] = last;
        return true;
    }

    static bool IsBefore((float value, int spot) a, (float value, int spot) b) =>
        a.value < b.value || a.value == b.value && a.spot < b.spot;
}

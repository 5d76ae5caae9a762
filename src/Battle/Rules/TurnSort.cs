namespace Korvessa;

/// <summary>
/// Sorts what decides a battle. How it orders equals is part of the rules: both players of a live match and every
/// replay have to get the same order, whatever the class library's own sort does one day.
/// </summary>
public static class TurnSort
{
    const int Short = 16;

    public static void Sort<T>(List<T> list, Comparison<T> compare)
    {
        var items = list.AsSpan();
        int depth = 2 * (BitOperations.Log2(BitOperations.RoundUpToPowerOf2((uint)items.Length)) + 1);
        if (items.Length > 1) Sort(items, depth, compare);
    }

    static void Sort<T>(Span<T> items, int depth, Comparison<T> compare)
    {
        while (items.Length > 1)
        {
            if (items.Length <= Short)
            {
                SortShort(items, compare);
                return;
            }
            if (depth-- == 0)
            {
                HeapSort(items, compare);
                return;
            }
            int middle = Partition(items, compare);
            Sort(items[(middle + 1)..], depth, compare);
            items = items[..middle];
        }
    }

    static void SortShort<T>(Span<T> items, Comparison<T> compare)
    {
        if (items.Length == 2) SwapIfGreater(items, 0, 1, compare);
        else if (items.Length == 3) SortThree(items, 0, 1, 2, compare);
        else InsertionSort(items, compare);
    }

    static void SortThree<T>(Span<T> items, int first, int middle, int last, Comparison<T> compare)
    {
        SwapIfGreater(items, first, middle, compare);
        SwapIfGreater(items, first, last, compare);
        SwapIfGreater(items, middle, last, compare);
    }

    static void SwapIfGreater<T>(Span<T> items, int one, int other, Comparison<T> compare)
    {
        if (compare(items[one], items[other]) > 0) Swap(items, one, other);
    }

    static void Swap<T>(Span<T> items, int one, int other) => (items[one], items[other]) = (items[other], items[one]);

    static void InsertionSort<T>(Span<T> items, Comparison<T> compare)
    {
        for (int i = 1; i < items.Length; i++)
        {
            var item = items[i];
            int place = i;
            for (; place > 0 && compare(items[place - 1], item) > 0; place--) items[place] = items[place - 1];
            items[place] = item;
        }
    }

    static int Partition<T>(Span<T> items, Comparison<T> compare)
    {
        int last = items.Length - 1, middle = last / 2, left = 0, right = last - 1;
        SortThree(items, 0, middle, last, compare);
        var pivot = items[middle];
        Swap(items, middle, right);
        while (left < right)
        {
            while (compare(items[++left], pivot) < 0) { }
            while (compare(pivot, items[--right]) < 0) { }
            if (left >= right) break;
            Swap(items, left, right);
        }
        if (left != last - 1) Swap(items, left, last - 1);
        return left;
    }

    static void HeapSort<T>(Span<T> items, Comparison<T> compare)
    {
        for (int i = items.Length / 2; i >= 1; i--) SinkDown(items, i, items.Length, compare);
        for (int i = items.Length; i > 1; i--)
        {
            Swap(items, 0, i - 1);
            SinkDown(items, 1, i - 1, compare);
        }
    }

    static void SinkDown<T>(Span<T> items, int place, int count, Comparison<T> compare)
    {
        var item = items[place - 1];
        while (place <= count / 2)
        {
            int child = 2 * place;
            if (child < count && compare(items[child - 1], items[child]) < 0) child++;
            if (compare(item, items[child - 1]) >= 0) break;
            items[place - 1] = items[child - 1];
            place = child;
        }
        items[place - 1] = item;
    }
}

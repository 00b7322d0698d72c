using System.Collections;
using Orvel.Extensions;

namespace Orvel.Framework.Tests.Foundation;

public sealed class TableReadTests
{
    private enum Size
    {
        Small = 1,
        Large = 11,
        Unknown = -1,
    }

    public static TheoryData<object?, object, object?> Conversions => new()
    {
        { 2.5, 0, 2 }, { 3.5, 0, 4 }, { -2.5, 0, -2 }, { 3e9, 0, null }, { double.NaN, 0, null }, { "7", 0, 7 }, { "x", 0, null }, { true, 0, 1 },
        { 0.1, 0f, 0.1f }, { "1.5", 0f, 1.5f }, { "1.5", 0d, 1.5 },
        { 2.0, false, true }, { 0.0, false, false }, { " true ", false, true }, { "yes", false, null },
        { 1.5, "", "1.5" }, { new Hashtable(), "", null }, { null, "", null },
        { "Large", default(Size), Size.Large }, { "large", default(Size), null }, { "11", default(Size), Size.Large },
        { 0.0, default(Size), Size.Unknown }, { 2.0, default(Size), Size.Large }, { 11.0, default(Size), null },
    };

    [Theory]
    [MemberData(nameof(Conversions))]
    public void A_stored_value_is_converted_or_the_default_is_answered(object? stored, object kind, object? expected)
    {
        var table = new Hashtable { ["key"] = stored };
        Assert.Equal(expected, German.Run(() => kind switch
        {
            int => Read<int>(table),
            float => Read<float>(table),
            double => Read<double>(table),
            bool => Read<bool>(table),
            Size => Read<Size>(table),
            _ => Read<string>(table),
        }));
    }

    [Fact]
    public void Tables_and_lists_are_answered_themselves_and_missing_keys_by_the_default()
    {
        var list = new ArrayList { 1.0, 2.0 };
        var table = new Hashtable { ["list"] = list };

        Assert.Same(list, table.GetValue<ArrayList>("list"));
        Assert.Equal([1.0, 2.0], table.GetArray<double>("list", []));
        Assert.Throws<InvalidCastException>(() => table.GetArray<string>("list"));
        Assert.Equal("none", table.GetValue("list", "none"));
        Assert.Equal(5, table.GetValue("missing", 5));
        Assert.Null(table.GetValue<Hashtable>("missing"));
        Assert.Throws<ArgumentNullException>("self", () => ((Hashtable)null!).GetValue("key", 1));
    }

    [Fact]
    public void Adding_a_present_key_replaces_it_only_when_asked_to()
    {
        var table = new Hashtable { ["a"] = 1 };
        var failure = Assert.Throws<ArgumentException>(() => table.AddRange(new Hashtable { ["a"] = 2 }));
        Assert.Equal("An item with the same key has already been added: a", failure.Message);
        table.AddRange(new Hashtable { ["a"] = 2 }, true);
        Assert.Equal(2, table["a"]);
    }

    private static object? Read<T>(Hashtable table) => table.TryGetValue<T>("key", out var value) ? value : null;
}

using Orvel.Core;

namespace Orvel.Framework.Tests.Foundation;

public sealed class CoreServicesTests : EngineTest
{
    [Fact]
    public void A_service_stays_until_another_fitting_one_or_null_takes_its_place()
    {
        var first = new Service();
        CoreServices.Set<IDisposable>(first);
        CoreServices.Set<IDisposable>("no service");
        Assert.Same(first, CoreServices.Get<IDisposable>());

        var second = new Service();
        CoreServices.Set<IDisposable>(second);
        Assert.True(CoreServices.TryGet<IDisposable>(out var found));
        Assert.Same(second, found);

        CoreServices.Set<IDisposable>(null);
        Assert.False(CoreServices.TryGet(out found));
        Assert.Null(found);
    }

    private sealed class Service : IDisposable
    {
        public void Dispose()
        {
        }
    }
}

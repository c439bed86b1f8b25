/*
 * Checks how the asset manager shares loads, counts users and reports failures. Requests for
 * something still loading are answered later, so the tests ask first, let frames pass in WaitFor
 * and then look at _heard, where the callbacks leave their marks in order. Small XML files written
 * by the constructor, or during a test, serve as the content.
 */
using System;
using System.Collections.Generic;
using Corvane.AssetManagement;
using Engine;
using Engine.Tests;

namespace Packages.Tests.Assets;

public sealed class AssetManagerTests : ContentTest
{
    private sealed class Picture : Asset
    {
        /// <summary>
        /// Counted and not just flagged, so that a second unload would show.
        /// </summary>
        public int Unloads { get; private set; }

        protected override void Unload() => Unloads++;
    }

    /// <summary>
    /// Tree.xml names this component, while AssetManager is one that the tree doesn't have.
    /// </summary>
    private sealed class Lamp : Component;

    private readonly AssetManager _assets;
    private readonly List<string> _heard = [];

    public AssetManagerTests()
    {
        Write("Icon.xml", "<Picture />");
        Write("Tree.xml", """<Object name="Tree"><Lamp /></Object>""");
        _assets = new SceneObject("Assets").Add<AssetManager>();
    }

    [Fact]
    public void SharesOneLoadAndCountsItsUsers()
    {
        Picture? first = null, second = null;
        _assets.Request<Picture>("Icon", icon => { first = icon; _heard.Add("first"); });
        _assets.Request<Picture>(new AssetReference("Icon"), icon => { second = icon; _heard.Add("second"); });
        // Nothing is called inside Request while the asset is loading. The callbacks run after the
        // load, in the order of the requests, and get the same object.
        Assert.Empty(_heard);
        WaitFor("Icon");
        Assert.Equal(["first", "second"], _heard);
        Assert.Same(first, second);
        _assets.Request<Picture>("Icon");
        // Once loaded, the callback runs before Request returns.
        _assets.Request<Picture>("Icon", _ => _heard.Add("at once"));
        Assert.Equal("at once", _heard[^1]);

        // Kept in a variable because the entry leaves LoadedAssets with its last user.
        var entry = _assets.LoadedAssets["Icon"];
        // There were four requests, and the one without a callback counts too. Releasing 3 leaves
        // 1 user and the picture loaded, the next release unloads it, and one more changes
        // nothing.
        _assets.Release("Icon", 3);
        Assert.Equal((1, 0), (entry.Instances, first!.Unloads));
        _assets.Release("Icon");
        _assets.Release("Icon");
        Assert.Equal((LoadedAsset.StateType.Released, 1), (entry.State, first.Unloads));
        Assert.Empty(_assets.LoadedAssets);
    }

    [Fact]
    public void AFailedLoadTellsAllWhoWaitAndCanBeTriedAgain()
    {
        void Ask() => _assets.Request<Picture>("Later", _ => _heard.Add("loaded"), _ => _heard.Add("failed"));

        Ask();
        Ask();
        // Waits as well but has no callback, so three requests give two marks.
        _assets.Request<Picture>("Later");
        WaitFor("Later");
        Assert.Equal(["failed", "failed"], _heard);
        Assert.Contains(TakeErrors(), line => line.Message.Contains($"Failed to load asset: Later, type: {typeof(Picture).FullName}"));

        // The file appears only now, so the new request succeeds only if the failure wasn't
        // remembered.
        Write("Later.xml", "<Picture />");
        Ask();
        WaitFor("Later");
        Assert.Equal("loaded", _heard[^1]);
    }

    [Fact]
    public void AMissingComponentFailsOnlyItsOwnRequests()
    {
        void Ask<T>() where T : class =>
            _assets.RequestComponent<T>("Tree", found => _heard.Add(found.GetType().Name), failure => _heard.Add(failure.Message));

        Ask<AssetManager>();
        Ask<Lamp>();
        WaitFor("Tree");
        // The first two requests waited for the load, these two find the tree loaded. Both ways
        // must give the same answers.
        Ask<AssetManager>();
        Ask<Lamp>();
        var problem = $"Failed to parse component: Tree, type: {typeof(AssetManager).FullName}";
        Assert.Equal([problem, "Lamp", problem, "Lamp"], _heard);
        _assets.Request<SceneObject>("Tree", tree => _heard.Add(tree.Name));
        Assert.Equal("Tree", _heard[^1]);
    }

    [Fact]
    public void WhatIsReleasedWhileItLoadsStaysSilent()
    {
        _assets.Request<Picture>("Icon", _ => _heard.Add("old"));
        // Drops the waiting request while its load is under way. The next request for the same
        // address must be answered without waking the old callback.
        _assets.ReleaseAll();
        _assets.Request<Picture>("Icon", _ => _heard.Add("new"));
        WaitFor("Icon");
        Assert.Equal(["new"], _heard);

        _assets.Request<Picture>("");
        _assets.Release(default(AssetReference));
        // Single also shows that releasing an empty reference reports nothing, so the one error
        // comes from the request. The split cuts off what the log adds after the message.
        Assert.Equal("Failed to request asset, please provide a valid asset address", Assert.Single(TakeErrors()).Message.Split(" [")[0]);
    }

    private void WaitFor(string id)
    {
        // Ends when the asset is no longer loading or its entry is gone. After ten seconds it
        // gives up silently and leaves the failure to the assertions that follow.
        var end = DateTime.UtcNow.AddSeconds(10);
        while (_assets.LoadedAssets.TryGetValue(id, out var asset) && asset.State == LoadedAsset.StateType.Loading && DateTime.UtcNow < end)
            Frames(1);
    }
}

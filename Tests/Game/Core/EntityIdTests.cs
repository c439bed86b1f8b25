/*
 * Checks how the text of an id is split at "#", when two ids count as equal, and how a resource
 * node's id is turned into the server's form and back.
 */
using Tarnwick.Chests;
using Tarnwick.Core;
using Tarnwick.Economy.Items.Core;
using Tarnwick.ResourceNodes;

namespace Tarnwick.Tests.Core;

public class EntityIdTests
{
    /// <summary>
    /// The second "#" ends the instance and the rest is dropped, so "a#b#c" becomes "a#b". An empty
    /// instance also takes the "#" out of the value.
    /// </summary>
    [Theory]
    [InlineData("sword", "sword", "", "sword")]
    [InlineData("sword#7", "sword", "7", "sword#7")]
    [InlineData("sword#", "sword", "", "sword")]
    [InlineData("a#b#c", "a", "b", "a#b")]
    [InlineData("#7", "", "7", "#7")]
    [InlineData("", "", "", "")]
    public void ATextFallsIntoRecordAndInstance(string text, string record, string instance, string value)
    {
        var id = new ItemId(text);
        Assert.Equal((record, instance, value), (id.RecordId, id.InstanceId, (string)id));
    }

    [Fact]
    public void OnlyIdsOfOneKindAreEqual()
    {
        EntityId item = new ItemId("sword#7"), chest = new ChestId("sword#7");
        Assert.Equal(item, new ItemId("sword", "7"));
        // The text is the same, so only the type of the id can make the difference.
        Assert.NotEqual(item, chest);
        // Passing null as the instance is not the same as leaving it out.
        Assert.NotEqual(new ItemId("sword"), new ItemId("sword", null));
        Assert.Equal("ItemId { Value = sword#7, RecordId = sword, InstanceId = 7 }", item.ToString());
    }

    [Fact]
    public void TheServerKnowsWorldObjectsWithoutPrefixAndInstance()
    {
        Assert.Equal("ResourceNode_12", ResourceNodeId.ToClient("12").Value);
        Assert.Equal("12", ResourceNodeId.ToServer(new ResourceNodeId("ResourceNode_12#3")));
    }
}

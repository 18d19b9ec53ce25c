/*
 * Calls the operations of IBackendCommunicator on a NoBackendCommunicator and expects each answer
 * to be complete on return and free of errors. The operations are found by reflection, with
 * Something making up an argument for each parameter, so a newly added operation is covered
 * without a change here. A second test checks that two battles get different seeds.
 */
using System.Reflection;
using System.Text.Json.Nodes;
using ZarnCore;
using ZarnCore.Backend;

namespace Core.Tests.Backend;

public class NoBackendTests : BackendTest
{
    readonly IBackendCommunicator nobody = new NoBackendCommunicator();

    [Fact]
    public void EveryOperationSucceedsAtOnceWithoutAService()
    {
        LocalPlayer.Instance!.Profile = new() { PlayerId = "p" };
        var asked = 0;
        foreach (var operation in typeof(IBackendCommunicator).GetMethods(BindingFlags.Instance | BindingFlags.Public))
        {
            // Task<T> derives directly from Task, so this keeps the operations with a result and
            // skips the other methods.
            if (operation.ReturnType.BaseType != typeof(Task)) continue;
            var arguments = operation.GetParameters().Select(parameter => Something(parameter.ParameterType)).ToArray();
            var answer = (Task)operation.Invoke(nobody, arguments)!;
            Assert.True(answer.IsCompletedSuccessfully, $"{operation.Name}: {answer.Exception?.InnerException}");
            if (((dynamic)answer).Result is BackendResponse response) Assert.False(response.BaseResponse.HasErrors, operation.Name);
            asked++;
        }
        // Guards against a filter that matches nothing, which would let the loop pass without a
        // single call.
        Assert.InRange(asked, 100, 200);
    }

    [Fact]
    public async Task EveryBattleGetsItsOwnSeed() =>
        Assert.NotEqual((await nobody.FindOpponent()).Seed, (await nobody.FindOpponent()).Seed);

    /// <summary>
    /// The order counts: IBackendCombatResults isn't generic, so it must be caught before the
    /// interface branch, which takes the first generic argument and passes an empty array as the
    /// collection.
    /// </summary>
    static object? Something(Type type) =>
        type == typeof(string) ? "{}"
        : type == typeof(JsonObject) ? new JsonObject()
        : type == typeof(IBackendCombatResults) ? Activator.CreateInstance<House.FoughtBattle>()
        : type.IsValueType ? Activator.CreateInstance(type)
        : type.IsArray ? Array.CreateInstance(type.GetElementType()!, 0)
        : type.IsInterface ? Array.CreateInstance(type.GetGenericArguments()[0], 0)
        : Activator.CreateInstance(type);
}

/*
 * Runs the asset preload and the beginning of the sign-in side by side. Create starts both, but a
 * bulletin holds back the sign-in until BullitenBoardClosed arrives. Update polls until the
 * preload, the start of the sign-in and the manifest's metadata are all done, then goes on to
 * GameModePlayerAuthenticationCompletion.
 */
using TolmCommon.Client;
using TolmCommon.Client.RulesDataSets;
using TolmCommon.Core;
using ZarnCore;

namespace ZarnClient.GameModes;

/// <summary>Loads what the whole game needs and begins to sign in, after the message of the day was closed.</summary>
public sealed class GameModeLoadState : StartUpStep
{
    bool assetsPreloadComplete, authStarted;

    static bool HasBulletin => ServerConfigIniDataFacade.Instance.GetStringValue(ServerConfigIniDataFacade.BulletinBoardMessage) != "";

    public override void Create()
    {
        base.Create();
        OnDemandAssetLoadOp.Instance.PreLoad(
            () => Log.Message("Asset Bundle Manifest Category Load Complete"),
            () =>
            {
                Log.Message("Asset Bundle Preload Category Load Complete");
                assetsPreloadComplete = true;
            });
        // Without a bulletin there is no closing to wait for, so the sign-in begins at once.
        if (HasBulletin) EventManager.Instance.AddListener<BullitenBoardClosed>(this, StartAuth);
        else StartAuth();
    }

    protected override void Update(float seconds)
    {
        var content = AssetBundleLoader.Instance.Manifest;
        // authStarted only says that the sign-in has begun. Its result is awaited in the next
        // mode, so a slow answer doesn't hold up this one.
        if (!assetsPreloadComplete || !authStarted || !content.MetaLoadComplete) return;
        Breadcrumbs.Add($"GameModeLoadState: manifest {content.ManifestVersionChangelist}, newest {content.ManifestMetaVersionChangelist}");
        StringTableComponent.Instance?.PopulateIfNewer(LanguageSelection.Instance.ISOCode);
        Loader.Instance.MapToFacades(ZarnRulesDataKeysRegistry.Instance.KeysRegistry);
        GoTo<ZarnCore.GameModes.GameModePlayerAuthenticationCompletion>();
    }

    void StartAuth()
    {
        authStarted = true;
        AuthenticationSelector.Start();
    }
}

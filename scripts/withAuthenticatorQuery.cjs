const { withAndroidManifest } = require('expo/config-plugins');

/** Names authenticator apps in the manifest: Android tells an app only of other apps that it has named. */
module.exports = (config) =>
  withAndroidManifest(config, (result) => {
    const { manifest } = result.modResults;
    const intent = {
      action: [{ $: { 'android:name': 'android.intent.action.VIEW' } }],
      data: [{ $: { 'android:scheme': 'otpauth' } }],
    };
    manifest.queries = [...(manifest.queries ?? []), { intent: [intent] }];
    return result;
  });

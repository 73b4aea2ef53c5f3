const { withAndroidManifest } = require('expo/config-plugins');

/** Android tells an app only of those others that it has named: here of authenticators. */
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

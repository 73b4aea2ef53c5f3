const { withAndroidManifest, withPodfile, AndroidConfig } = require('expo/config-plugins');
const firebase = require('@react-native-firebase/app/app.plugin.js');
const { withSentry } = require('@sentry/react-native/app.plugin.js');

const { getMainApplicationOrThrow, ensureToolsAvailable } = AndroidConfig.Manifest;

/**
 * Expo's receiver of messages, which is removed: Expo's kit shows notifications, but Firebase's receives them, and a
 * second receiver would take some of them away.
 */
const EXPO_RECEIVER = 'expo.modules.notifications.service.ExpoFirebaseMessagingService';

/** AppsFlyer's rules for what a phone backs up, which give way to the app's own: those leave out our secrets. */
const BACKUP_RULES = 'android:fullBackupContent,android:dataExtractionRules';

/**
 * Stripe's provider of files, which is removed: it shares its name with the one of the web view kit, which must win to
 * find the pictures taken there.
 */
const STRIPE_FILES = 'com.reactnativestripesdk.StripeFileProvider';

const removed = (name) => ({ $: { 'android:name': name, 'tools:node': 'remove' } });

const withSettledManifest = (config) =>
  withAndroidManifest(config, (result) => {
    ensureToolsAvailable(result.modResults);
    const application = getMainApplicationOrThrow(result.modResults);
    application.$['tools:replace'] = BACKUP_RULES;
    application.service = [...(application.service ?? []), removed(EXPO_RECEIVER)];
    application.provider = [...(application.provider ?? []), removed(STRIPE_FILES)];
    return result;
  });

/** Keeps Firebase from coming as Swift packages: these don't fit the static frameworks that the captcha kit wants. */
const withoutSwiftPackages = (config) =>
  withPodfile(config, (result) => {
    const line = '$RNFirebaseDisableSPM = true\n';
    const { modResults } = result;
    if (!modResults.contents.includes(line)) modResults.contents = line + modResults.contents;
    return result;
  });

/**
 * Sets up Firebase for the systems that have a settings file. Its plugin wants the files of both, so its changes to a
 * system without a file are undone.
 */
function withFirebase(config) {
  const before = { android: { ...config.mods?.android }, ios: { ...config.mods?.ios } };
  const prepared = firebase(config);
  for (const system of ['android', 'ios']) {
    if (!config[system].googleServicesFile) prepared.mods[system] = before[system];
  }
  return prepared;
}

/**
 * Prepares the phone builds for the kits of reports and messages. Each kit is set up only where its settings exist:
 * Firebase's stops a build without the two files of its project, Sentry's one that can't upload to an account.
 */
module.exports = (config) => {
  const { EXPO_PUBLIC_FIREBASE_ANDROID, EXPO_PUBLIC_FIREBASE_IOS, SENTRY_ORG, SENTRY_PROJECT } = process.env;
  let prepared = withoutSwiftPackages(withSettledManifest(config));
  if (EXPO_PUBLIC_FIREBASE_ANDROID) prepared.android.googleServicesFile = EXPO_PUBLIC_FIREBASE_ANDROID;
  if (EXPO_PUBLIC_FIREBASE_IOS) prepared.ios.googleServicesFile = EXPO_PUBLIC_FIREBASE_IOS;
  if (EXPO_PUBLIC_FIREBASE_ANDROID || EXPO_PUBLIC_FIREBASE_IOS) prepared = withFirebase(prepared);
  if (SENTRY_ORG && SENTRY_PROJECT) {
    prepared = withSentry(prepared, { organization: SENTRY_ORG, project: SENTRY_PROJECT });
  }
  return prepared;
};

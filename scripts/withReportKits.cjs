const { withAndroidManifest, withPodfile, AndroidConfig } = require('expo/config-plugins');
const firebase = require('@react-native-firebase/app/app.plugin.js');
const { withSentry } = require('@sentry/react-native/app.plugin.js');

const { getMainApplicationOrThrow, ensureToolsAvailable } = AndroidConfig.Manifest;

/** Notifications are shown by Expo's kit, but received by Firebase's: a second receiver would take some of them away. */
const EXPO_RECEIVER = 'expo.modules.notifications.service.ExpoFirebaseMessagingService';

/** AppsFlyer's kit brings rules of its own for what a phone backs up. Those that leave out our secrets hold. */
const BACKUP_RULES = 'android:fullBackupContent,android:dataExtractionRules';

/** Both this and the kit of web pages answer to one name. The one that Android takes must know the pictures of those. */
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

/** The captcha kit wants static frameworks, with which Firebase's can't come as Swift packages. */
const withoutSwiftPackages = (config) =>
  withPodfile(config, (result) => {
    const line = '$RNFirebaseDisableSPM = true\n';
    const { modResults } = result;
    if (!modResults.contents.includes(line)) modResults.contents = line + modResults.contents;
    return result;
  });

/** The kit's plugin wants the files of both systems. What it does to the one without a file is left out. */
function withFirebase(config) {
  const before = { android: { ...config.mods?.android }, ios: { ...config.mods?.ios } };
  const prepared = firebase(config);
  for (const system of ['android', 'ios']) {
    if (!config[system].googleServicesFile) prepared.mods[system] = before[system];
  }
  return prepared;
}

/**
 * Prepares the phone builds for the kits that reports and messages go through. Firebase's stops without the two files of
 * its project, Sentry's stops a build that can't upload to an account: each is set up where its setting is.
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

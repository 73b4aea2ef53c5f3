const { readFileSync } = require('node:fs');
const { withPodfile, withProjectBuildGradle } = require('expo/config-plugins');

/**
 * Address of the vendor's package store, which holds the kit itself for Android. The kit's wrapper names the store for
 * its own build only.
 */
function androidStore() {
  const wrapper = require.resolve('@sumsub/react-native-mobilesdk-module/android/build.gradle');
  const [, url] = /maven\s*\{\s*url\s+"(https:[^"$]+)"/.exec(readFileSync(wrapper, 'utf8')) ?? [];
  if (!url) throw new Error(`${wrapper} no longer names the store of the identity kit`);
  return url;
}

/**
 * Address of the vendor's package store for iPhones, from the vendor's documentation: the wrapper doesn't name it, and
 * `pod install` fails without it.
 */
const IOS_STORE = process.env.IDENTITY_KIT_PODS;

const withAndroidStore = (config) =>
  withProjectBuildGradle(config, (result) => {
    const { modResults } = result;
    const line = `maven { url '${androidStore()}' }`;
    if (!modResults.contents.includes(line)) modResults.contents += `\nallprojects { repositories { ${line} } }\n`;
    return result;
  });

const withIosStore = (config) =>
  withPodfile(config, (result) => {
    const { modResults } = result;
    const lines = `source '${IOS_STORE}'\nsource Pod::TrunkSource::TRUNK_REPO_URL\n`;
    if (IOS_STORE && !modResults.contents.includes(lines)) modResults.contents = lines + modResults.contents;
    return result;
  });

/** Lets the builds for phones find the identity vendor's kit. */
module.exports = (config) => withIosStore(withAndroidStore(config));

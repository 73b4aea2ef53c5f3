const { readFileSync } = require('node:fs');
const { withPodfile, withProjectBuildGradle } = require('expo/config-plugins');

/** The kit itself lies in the vendor's own store. Its wrapper names that for Android, but only for itself. */
function androidStore() {
  const wrapper = require.resolve('@sumsub/react-native-mobilesdk-module/android/build.gradle');
  const [, url] = /maven\s*\{\s*url\s+"(https:[^"$]+)"/.exec(readFileSync(wrapper, 'utf8')) ?? [];
  if (!url) throw new Error(`${wrapper} no longer names the store of the identity kit`);
  return url;
}

/** The vendor's documentation names its store for iPhones; the wrapper doesn't. Without it `pod install` asks for it. */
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

const { getDefaultConfig } = require('expo/metro-config');
const { needProductionSettings } = require('./scripts/productionSettings.cjs');

// Xcode and Gradle make their bundles by themselves: whoever makes one comes by here.
if (process.env.EXPO_PUBLIC_USE_BETA !== '1') needProductionSettings(process.env);

const config = getDefaultConfig(__dirname);

// EXPO_PUBLIC_ values are written into the code, but Metro's cache does not know them:
// without this, a build can get the hosts and keys of the one before. Nor does it know the folder, whose path stands
// in what it keeps of components that draw in a web view: another checkout would look for them there. The version of the
// app stands in app.json, which is written into the code too.
const publicValues = Object.entries(process.env)
  .filter(([name]) => name.startsWith('EXPO_PUBLIC_'))
  .sort(([a], [b]) => a.localeCompare(b));
config.cacheVersion = JSON.stringify([__dirname, publicValues, require('./app.json')]);

config.transformer.babelTransformerPath = require.resolve('./scripts/scriptAsText.cjs');

/** Parts of navigators that web pages don't need: `webNavigation.js` stands in for them. */
const REPLACED =
  /@react-navigation\/(elements\/lib\/module\/Header\/Header|stack\/lib\/module\/views\/Header\/HeaderContainer)\.js$/;
const WEB_NAVIGATION = require.resolve('./scripts/webNavigation.js');
const WEB_COLOR = require.resolve('./scripts/webColor.js');

config.resolver.resolveRequest = (context, name, platform) => {
  if (platform !== 'web') return context.resolveRequest(context, name, platform);
  if (name === 'color') return { type: 'sourceFile', filePath: WEB_COLOR };
  const found = context.resolveRequest(context, name, platform);
  const isReplaced = name === 'react-native-screens' || REPLACED.test(found.filePath?.replaceAll('\\', '/'));
  return isReplaced ? { type: 'sourceFile', filePath: WEB_NAVIGATION } : found;
};

module.exports = config;

const { withGoogleUrlScheme } = require('@react-native-google-signin/google-signin/app.plugin.js');

/** Google's window comes back to an iPhone's app by an address made of its client id. Without it the kit ends the app. */
module.exports = (config) => {
  const clientId = process.env.EXPO_PUBLIC_GOOGLE_IOS_CLIENT_ID;
  return clientId ? withGoogleUrlScheme(config, { iosUrlScheme: clientId.split('.').reverse().join('.') }) : config;
};

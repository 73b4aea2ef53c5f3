const { withGoogleUrlScheme } = require('@react-native-google-signin/google-signin/app.plugin.js');

/**
 * Adds the address, made of the client id, by which Google's sign-in window returns to an iPhone's app. Without it
 * Google's kit ends the app.
 */
module.exports = (config) => {
  const clientId = process.env.EXPO_PUBLIC_GOOGLE_IOS_CLIENT_ID;
  return clientId ? withGoogleUrlScheme(config, { iosUrlScheme: clientId.split('.').reverse().join('.') }) : config;
};

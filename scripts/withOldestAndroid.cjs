const { withGradleProperties } = require('expo/config-plugins');

/** Android 7.1 (API 25), the oldest that the kit for linked bank accounts runs on: a build for older ones stops. */
const OLDEST = '25';
const KEY = 'android.minSdkVersion';

module.exports = (config) =>
  withGradleProperties(config, (result) => {
    const others = result.modResults.filter(({ key }) => key !== KEY);
    result.modResults = [...others, { type: 'property', key: KEY, value: OLDEST }];
    return result;
  });

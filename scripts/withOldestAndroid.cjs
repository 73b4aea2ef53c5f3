const { withGradleProperties } = require('expo/config-plugins');

/** Android 7.1: the kit that links bank accounts runs on nothing older, and the build stops without it. */
const OLDEST = '25';
const KEY = 'android.minSdkVersion';

module.exports = (config) =>
  withGradleProperties(config, (result) => {
    const others = result.modResults.filter(({ key }) => key !== KEY);
    result.modResults = [...others, { type: 'property', key: KEY, value: OLDEST }];
    return result;
  });

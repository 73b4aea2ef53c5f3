const { withAndroidManifest, withEntitlementsPlist, AndroidConfig } = require('expo/config-plugins');

const hostOf = (address) => new URL(address).host;

/**
 * Hosts and paths whose links `src/core/links` turns into pages of the app. Every path of a host that serves links
 * alone belongs to the app.
 */
function linkedPages(env) {
  const links = (env.EXPO_PUBLIC_APP_LINK_HOSTS ?? '').split(',').filter(Boolean);
  const shared = [
    [env.EXPO_PUBLIC_HOST_SHARE_V2, '/share-bot/.*'],
    [env.EXPO_PUBLIC_HOST_ACCOUNTS_WEB_V2, '/.*/signup'],
    [env.EXPO_PUBLIC_HOST_WEB_V2, '/.*/copy-bot/.*'],
  ];
  return [
    ...links.map((host) => ({ host })),
    ...shared.filter(([address]) => address).map(([address, path]) => ({ host: hostOf(address), path })),
  ];
}

const intentFilter = ({ host, path }) => ({
  $: { 'android:autoVerify': 'true' },
  action: [{ $: { 'android:name': 'android.intent.action.VIEW' } }],
  category: ['DEFAULT', 'BROWSABLE'].map((name) => ({ $: { 'android:name': `android.intent.category.${name}` } })),
  data: [{ $: { 'android:scheme': 'https', 'android:host': host, ...(path && { 'android:pathPattern': path }) } }],
});

/**
 * Makes links open the app instead of a browser. The hosts must confirm it: by /.well-known/assetlinks.json for
 * Android, by /.well-known/apple-app-site-association for iPhones, which also names the paths there.
 */
module.exports = (config) => {
  const pages = linkedPages(process.env);
  if (pages.length === 0) return config;
  const withFilters = withAndroidManifest(config, (android) => {
    const activity = AndroidConfig.Manifest.getMainActivityOrThrow(android.modResults);
    activity['intent-filter'] = [...(activity['intent-filter'] ?? []), ...pages.map(intentFilter)];
    return android;
  });
  return withEntitlementsPlist(withFilters, (ios) => {
    const hosts = new Set(pages.map(({ host }) => `applinks:${host}`));
    ios.modResults['com.apple.developer.associated-domains'] = [...hosts];
    return ios;
  });
};

// Lets the app ask whether these other apps are installed.
const { withAndroidManifest, withInfoPlist } = require('expo/config-plugins');

const named = (name) => ({ $: { 'android:name': name } });
const opening = (scheme) => ({
  action: [named('android.intent.action.VIEW')],
  data: [{ $: { 'android:scheme': scheme } }],
});

module.exports = function withOtherApps(config, { schemes, packages }) {
  const withSchemes = withInfoPlist(config, (ios) => {
    const listed = ios.modResults.LSApplicationQueriesSchemes ?? [];
    // The set keeps a scheme once, even if the project or another plugin has listed it already.
    ios.modResults.LSApplicationQueriesSchemes = [...new Set([...listed, ...schemes])];
    return ios;
  });
  return withAndroidManifest(withSchemes, (android) => {
    const { manifest } = android.modResults;
    // One entry holds both kinds: each package by its name, and each scheme as an intent to view
    // an address that starts with it.
    const queries = { package: packages.map(named), intent: schemes.map(opening) };
    // An equal entry from an earlier run gives way to the new one, so repeated runs add no second.
    const others = (manifest.queries ?? []).filter((query) => JSON.stringify(query) !== JSON.stringify(queries));
    manifest.queries = [...others, queries];
    return android;
  });
};

// Without a limit, the calls and pictures of Android wait for minutes where nobody answers before they try the next address of
// a name, as in a home whose IPv6 leads nowhere. They also go on over the lines of a Wi-Fi that has stopped carrying after the
// phone has left it for mobile data, for a quarter of an hour.
const { AndroidConfig, withMainApplication } = require('expo/config-plugins');

const IMPORTS = [
  'com.facebook.react.modules.network.OkHttpClientFactory',
  'com.facebook.react.modules.network.OkHttpClientProvider',
  'java.util.concurrent.TimeUnit',
];
const START = '    loadReactNative(this)\n';

// A line over which a call has met silence serves no other. The app itself waits a little longer: were it to give up first, the
// phone would not learn of the silence. A sign of life asked for at intervals would break off what a slow line still brings,
// and the phone would send a comment again that the box has already taken.
const LIMITS = `    OkHttpClientProvider.setOkHttpClientFactory(OkHttpClientFactory {
      OkHttpClientProvider.createClientBuilder()
        .connectTimeout(10, TimeUnit.SECONDS)
        .readTimeout(55, TimeUnit.SECONDS)
        .build()
    })
`;

module.exports = function withSilentLines(config) {
  return withMainApplication(config, (android) => {
    const { contents } = android.modResults;
    if (!contents.includes(START)) throw new Error('The start is not where it was in MainApplication');
    const limited = contents.replace(START, START + LIMITS);
    android.modResults.contents = AndroidConfig.CodeMod.addImports(limited, IMPORTS, false);
    return android;
  });
};

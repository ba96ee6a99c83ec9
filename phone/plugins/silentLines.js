// Without a limit, the calls and pictures of Android wait for minutes where nobody answers before they try the next address of
// a name, as in a home whose IPv6 leads nowhere. They also go on over the lines of a Wi-Fi that has stopped carrying after the
// phone has left it for mobile data, for a quarter of an hour.
const { AndroidConfig, withMainApplication } = require('expo/config-plugins');

const IMPORTS = [
  'com.facebook.react.modules.network.CustomClientBuilder',
  'com.facebook.react.modules.network.OkHttpClientFactory',
  'com.facebook.react.modules.network.OkHttpClientProvider',
  'com.facebook.react.modules.websocket.WebSocketModule',
  'java.util.concurrent.TimeUnit',
];
const START = '    loadReactNative(this)\n';

// A line that carries many calls is asked for a sign of life. One that carries a single call may be silent for a little longer
// than the app waits for any. What a box in set-up makes of such questions is not known, so its socket asks none.
const LIMITS = `    OkHttpClientProvider.setOkHttpClientFactory(OkHttpClientFactory {
      OkHttpClientProvider.createClientBuilder()
        .connectTimeout(10, TimeUnit.SECONDS)
        .pingInterval(30, TimeUnit.SECONDS)
        .readTimeout(70, TimeUnit.SECONDS)
        .build()
    })
    WebSocketModule.setCustomClientBuilder(CustomClientBuilder { it.pingInterval(0, TimeUnit.SECONDS) })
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

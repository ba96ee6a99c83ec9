// Marks the intent of an app that Android restores after it has ended it. It is that of the first start, so whoever had
// opened the app by sharing a photo would be asked once more where to put it. The package heeds the mark: see `patches`.
const { withMainActivity } = require('expo/config-plugins');

const START = '    super.onCreate(null)\n';
const MARK = `    if (savedInstanceState != null) {
      intent.addFlags(android.content.Intent.FLAG_ACTIVITY_LAUNCHED_FROM_HISTORY)
    }
`;

module.exports = function withRestoredShare(config) {
  return withMainActivity(config, (android) => {
    const { contents } = android.modResults;
    if (!contents.includes(START)) throw new Error('The start is not where it was in MainActivity');
    android.modResults.contents = contents.replace(START, MARK + START);
    return android;
  });
};

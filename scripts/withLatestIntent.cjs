const { withMainActivity } = require('expo/config-plugins');

const START = '  override fun onCreate(savedInstanceState: Bundle?) {\n';

/**
 * Drops an old link or message: Android starts an app that it had ended, or that the user picks from the recent apps,
 * with whatever once started it.
 */
const FORGET_OLD = `    val isRestored = savedInstanceState != null || (intent.flags and Intent.FLAG_ACTIVITY_LAUNCHED_FROM_HISTORY) != 0
    if (isRestored) setIntent(Intent(Intent.ACTION_MAIN))
`;

/**
 * Keeps the newest link or message in the activity: the app's scripts are told of it, and ask for it later if they
 * don't run yet.
 */
const KEEP_NEW = `  override fun onNewIntent(intent: Intent) {
    setIntent(intent)
    super.onNewIntent(intent)
  }

`;

const IMPORT = 'import android.content.Intent\n';
const FIRST_IMPORT = 'import android.os.Build\n';

/** A link or message that opens the app is followed once, also when the system had ended the app in the background. */
module.exports = (config) =>
  withMainActivity(config, (result) => {
    const { modResults } = result;
    const { contents } = modResults;
    if (contents.includes(KEEP_NEW)) return result;
    for (const line of [FIRST_IMPORT, START]) {
      if (!contents.includes(line)) throw new Error(`MainActivity.kt no longer has this line:\n${line}`);
    }
    modResults.contents = contents
      .replace(FIRST_IMPORT, IMPORT + FIRST_IMPORT)
      .replace(START, KEEP_NEW + START + FORGET_OLD);
    return result;
  });

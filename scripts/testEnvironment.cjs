const { join } = require('node:path');
const PhoneEnvironment = require(require('jest-expo/jest-preset').testEnvironment);

/**
 * Ends a test file as a browser ends a closed page: its timers stop. The app's timers run as long as the app does; they
 * would keep Jest alive, and go on during the next file.
 */
module.exports = class extends PhoneEnvironment {
  running = new Set();
  hasEnded = false;

  constructor(config, context) {
    super(config, context);
    // Tests of the app load packages as a phone does; tests beside a sandbox exchange need the packages' forms for
    // Node.
    const app = join(config.projectConfig.rootDir, 'src');
    if (!context.testPath.startsWith(app)) this.customExportConditions = ['node', 'node-addons'];
    for (const name of ['setTimeout', 'setInterval']) this.follow(name);
  }

  follow(name) {
    const start = this.global[name];
    const startFollowed = (run, ...args) => {
      const timer = start(
        (...values) => {
          if (name === 'setTimeout') this.running.delete(timer);
          run(...values);
        },
        ...args,
      );
      // A timer that starts after the end belongs to a cut connection that would be tried again.
      if (this.hasEnded) clearTimeout(timer);
      else this.running.add(timer);
      return timer;
    };
    // Node's `promisify` reads the promise form of a timer from the function's properties.
    this.global[name] = Object.defineProperties(startFollowed, Object.getOwnPropertyDescriptors(start));
  }

  async teardown() {
    this.hasEnded = true;
    for (const timer of this.running) clearTimeout(timer);
    await super.teardown();
  }
};

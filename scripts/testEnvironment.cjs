const { join } = require('node:path');
const PhoneEnvironment = require(require('jest-expo/jest-preset').testEnvironment);

/**
 * The app counts, asks and listens as long as it runs. A test file ends as a page does that is closed: its timers end
 * with it. Otherwise they would keep Jest alive, and work on while the next file is tested.
 */
module.exports = class extends PhoneEnvironment {
  running = new Set();
  hasEnded = false;

  constructor(config, context) {
    super(config, context);
    // The app loads packages as a phone does; what runs beside a sandbox needs those of Node.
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
      // A connection that is cut at the end would be tried again.
      if (this.hasEnded) clearTimeout(timer);
      else this.running.add(timer);
      return timer;
    };
    // Node's promise of a timer hangs on the function.
    this.global[name] = Object.defineProperties(startFollowed, Object.getOwnPropertyDescriptors(start));
  }

  async teardown() {
    this.hasEnded = true;
    for (const timer of this.running) clearTimeout(timer);
    await super.teardown();
  }
};

const { readFileSync } = require('node:fs');
const { join } = require('node:path');

/**
 * Keys that encrypt data for our services alone. Without them, no order by hand, no card and no bank payment works, and
 * a new password can only be set if the service sends a key of its own.
 */
const KEYS = ['EXPO_PUBLIC_TRADE_RSA_PUBLIC_KEY', 'EXPO_PUBLIC_ACCOUNT_RSA_PUBLIC_KEY'];

/** Where users write to who are locked out, and the check of cards that need photos. */
const HELP = ['EXPO_PUBLIC_SUPPORT_EMAIL', 'EXPO_PUBLIC_IDENTITY_SCRIPT_URL'];

/** Pages that users agree to before a linked bank account pays. */
const TERMS = ['EXPO_PUBLIC_PROCESSOR_TERMS_URL', 'EXPO_PUBLIC_PROCESSOR_PRIVACY_URL'];

/**
 * Names of all hosts that a build needs, read from the settings module. A setting that a build can do without has a
 * name of another form.
 */
const hostNames = () =>
  new Set(readFileSync(join(__dirname, '../src/core/settings.ts'), 'utf8').match(/\bEXPO_PUBLIC_HOST_\w+/g));

const schemeOf = (host) => (host.startsWith('EXPO_PUBLIC_HOST_STREAM') ? 'wss://' : 'https://');

/** Stops a build that would install and start, and reach nothing. */
exports.needProductionSettings = (env) => {
  const hosts = [...hostNames()];
  const missing = [...hosts, ...KEYS, ...HELP, ...TERMS].filter((name) => !env[name]);
  const unsafe = hosts.filter((name) => env[name] && !env[name].startsWith(schemeOf(name)));
  const wishes = unsafe.map((name) => `let ${name} begin with ${schemeOf(name)}`);
  if (missing.length > 0) wishes.unshift(`set ${missing.join(', ')}`);
  if (wishes.length === 0) return;
  const message = `The production build needs its settings: ${wishes.join('; ')}.`;
  // The bundler takes an error of this name for one that the person who builds can mend, and leaves out the stack
  // trace.
  throw Object.assign(new Error(message), { name: 'ConfigError' });
};

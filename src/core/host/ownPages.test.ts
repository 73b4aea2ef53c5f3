/**
 * Checks which addresses count as the exchange's own pages and which of them may get the session.
 * Settings become constants when their module loads, so each case loads `ownPages` afresh under
 * its own environment.
 */
const HOSTS = {
  EXPO_PUBLIC_HOST_WEB_V1: 'https://www.first.test',
  EXPO_PUBLIC_HOST_WEB_V2: 'https://www.zorvik.test',
  EXPO_PUBLIC_HOST_ACCOUNTS_WEB_V2: 'https://accounts.zorvik.test',
  EXPO_PUBLIC_HOST_AVATAR_V2: 'https://pictures.zorvik.test',
};

/** Loads the module as a build with these settings would. */
function pagesOf(settings: Record<string, string>): typeof import('./ownPages') {
  let pages: typeof import('./ownPages') | undefined;
  // The environment must be replaced before `require` runs; `restoreAllMocks` puts it back after
  // each test.
  jest.replaceProperty(process, 'env', { ...process.env, ...settings });
  jest.isolateModules(() => {
    pages = require('./ownPages');
  });
  if (!pages) throw new Error('not loaded');
  return pages;
}

afterEach(() => jest.restoreAllMocks());

// Whole origins are compared, after parsing: capitals and the default port 443 make no difference,
// but port 8443 or a further subdomain does. Text before an `@` is a user name, and a backslash
// ends the host like a slash. The avatar host is configured, yet isn't a page host.
it.each([
  ['https://www.zorvik.test/en-US/blog/?a=1', true],
  ['https://www.first.test/', true],
  ['https://accounts.zorvik.test/en/ResetSecurityAccount', true],
  ['https://WWW.zorvik.test:443/', true],
  ['http://www.zorvik.test/', false],
  ['https://www.zorvik.test:8443/', false],
  ['https://www.zorvik.test.evil.test/', false],
  ['https://evil.test/www.zorvik.test', false],
  ['https://www.zorvik.test@evil.test/', false],
  ['https://evil.test\\@www.zorvik.test/', false],
  ['https://my.www.zorvik.test/', false],
  ['https://zorvik.test/', false],
  ['https://pictures.zorvik.test/cat.html', false],
  ['javascript:alert(1)', false],
  ['null', false],
  ['', false],
])('%s is a page of ours: %s', (url, expected) => {
  const pages = pagesOf({ EXPO_PUBLIC_USE_BETA: '', ...HOSTS });
  expect([pages.isOwnPage(url), pages.mayKnowSession(url)]).toEqual([expected, expected]);
});

// The test build waives https for commands only, so an http sandbox page gets `true` and `false`.
// The same port on another host is still refused.
it('takes commands of the sandbox in the test build, but shows it no session', () => {
  const { isOwnPage, mayKnowSession } = pagesOf({ EXPO_PUBLIC_USE_BETA: '1', EXPO_PUBLIC_SANDBOX_PORT: '4010' });
  const page = `http://${require('@/platform/developmentHost').developmentHost()}:4010/blog/`;
  expect([isOwnPage(page), mayKnowSession(page)]).toEqual([true, false]);
  expect(isOwnPage('http://else.where:4010/blog/')).toBe(false);
});

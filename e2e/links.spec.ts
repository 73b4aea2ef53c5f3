/*
 * Opens the app through links that name a page and its parameters, and checks which page comes
 * into view. linkedPages creates the bots, posts and notices that links refer to and pairs the
 * pages with something to look for; one test walks that list signed in, another as a visitor, who
 * has to meet the sign-in form for the names in PERSONAL. The remaining tests cover single rules:
 * what links may not open, which parameters are dropped, short links, unknown markets and links
 * that need a newer version.
 */
import type { Locator, Page } from '@playwright/test';
import { versionIds } from '@/features/app-version/testIds';
import { botIds } from '@/features/bots/testIds';
import { homeIds } from '@/features/home/testIds';
import { signInIds } from '@/features/sign-in/testIds';
import { verificationIds } from '@/features/verification/testIds';
import { servicePath } from '@/lib/common/wireHosts';
import { READY_ACCOUNT } from '../sandbox/readyAccount';
import { codesOf, signIn, typePassword } from './account';
import { expect, type TestSandbox, test } from './fixtures';

/**
 * Parameters travel as JSON in a single query value: linkTo('CoinMarket', { symbol: 'ETH/USD' })
 * gives /?page=CoinMarket&params=%7B%22symbol%22%3A%22ETH%2FUSD%22%7D. Entries of `more` stand
 * beside it in the query and would replace page or params if they had the same name.
 */
const linkTo = (page: string, params: object = {}, more: Record<string, string> = {}): string =>
  `/?${new URLSearchParams({ page, params: JSON.stringify(params), ...more })}`;

/**
 * The request that reads the user's list of bots, for attaching a fault to it.
 */
const BOTS = `${servicePath('tradeServiceHost')}/orders/v2/`;

/**
 * Returns a function of the page, so that it fits `seen` below; elsewhere it's called with the
 * page right away. The heading has to match in full.
 */
const titled = (name: string) => (page: Page) => page.getByRole('heading', { name, exact: true });

/** Pages about the user, for which they have to sign in. */
const PERSONAL: readonly string[] = [
  'Security',
  'MultiFactorAuth',
  'GoogleAuth',
  'MyProfile',
  'ReferralProgram',
  'DCFMTrialFundPage',
  'HistoryOrder',
  'Deposit',
  'withdraw',
  'dwHistory',
  'BotDetail',
];

interface LinkedPage {
  /**
   * Goes into the link as it stands and is looked up in PERSONAL, so the spelling and case have to
   * agree in both places.
   */
  name: string;
  /**
   * When left out, linkTo sends an empty object.
   */
  params?: object;
  /** An element that only this page shows, opened with these parameters. */
  seen: (page: Page) => Locator;
}

/** Everything that links lead to, with something to see on each page. */
async function linkedPages(sandbox: TestSandbox): Promise<LinkedPage[]> {
  // Belongs to the ready account, because the list is also used signed in as that user.
  const { running } = await sandbox.command('bots', {
    account: READY_ACCOUNT.email,
    running: 1,
    symbols: ['ETH/USDT'],
  });
  const copied = { type: 'grid_v4', base: 'BTC', quote: 'USDT' };
  const { ids: published } = await sandbox.command('copyBots', { bots: [copied] });
  // The post is about the published bot, which therefore has to be created first.
  const { ids: posts } = await sandbox.command('writePosts', { bot: published[0], text: 'How is it going?' });
  const { ids: notices } = await sandbox.command('writeIdeas', { text: 'Ten new markets', notice: true });
  const withdrawals = { screen: 'withdrawRecord', subScreenActivity: 'withdrawCryptoRecord' };
  // Different names may lead to the same heading. TrialFund and DCFMTrialFundPage both show "Trial
  // fund", yet just the second is listed as personal.
  return [
    { name: 'main.MARKET', seen: (page) => page.getByRole('tab', { name: 'Markets', selected: true }) },
    { name: 'KycResultPage', seen: titled('Identity verification') },
    { name: 'KYCTutorial', seen: titled('Identity verification') },
    { name: 'Security', seen: titled('Security') },
    { name: 'MultiFactorAuth', seen: titled('Two-factor authentication') },
    { name: 'GoogleAuth', seen: titled('Add an authenticator') },
    { name: 'MyProfile', seen: titled('My profile') },
    { name: 'CreateBot', seen: titled('Choose a bot') },
    { name: 'HomeSearchPage', seen: titled('Popular now') },
    { name: 'TrialFund', seen: titled('Trial fund') },
    { name: 'ReferralProgram', seen: titled('Invite friends') },
    { name: 'DCFMTrialFundPage', seen: titled('Trial fund') },
    { name: 'SupportPage', seen: titled('Help') },
    { name: 'FAQPage', seen: titled('Questions and answers') },
    {
      name: 'HistoryOrder',
      params: { position: '1' },
      // The selected tab proves that the position was used, not merely that the page opened.
      seen: (page) => page.getByRole('tab', { name: 'Manual', selected: true }),
    },
    {
      name: 'Deposit',
      params: { currentCoin: 'ETH' },
      seen: (page) => page.getByRole('button', { name: 'ETH - Ethereum' }),
    },
    {
      name: 'withdraw',
      params: { currentCoin: 'ETH' },
      seen: (page) => page.getByRole('button', { name: 'ETH - Ethereum' }),
    },
    {
      name: 'dwHistory',
      params: withdrawals,
      seen: (page) => page.getByRole('tab', { name: /withdraw/i, selected: true }),
    },
    { name: 'CoinMarket', params: { symbol: 'ETH/USD' }, seen: titled('ETH/USD') },
    { name: 'BotDetail', params: { orderId: running[0], orderType: 'grid_v4' }, seen: titled('ETH/USDT Grid Bot') },
    { name: 'HomeAnnouncePage', seen: titled('Announcements') },
    {
      name: 'IdeaDetailPage',
      params: { content_id: notices[0] },
      // The text may stand on the page more than once, and a locator with several matches would
      // fail.
      seen: (page) => page.getByText('Ten new markets').last(),
    },
    {
      name: 'CopyPostDetailPage',
      params: { feed_id: posts[0] },
      seen: (page) => page.getByText('How is it going?').last(),
    },
    {
      name: 'BotFeedDetail',
      params: { qvOrderId: published[0], qvOrderType: 'grid_v4' },
      seen: titled('A bot to copy'),
    },
    { name: 'KolPage', params: { kolUserId: '90000001' }, seen: titled('Zorvik Research') },
    { name: 'webview', params: { url: `${sandbox.url}/blog/fees` }, seen: titled('Fees') },
  ];
}

/**
 * The search on the home page stands for "the link opened nothing else".
 */
const home = (page: Page) => page.getByTestId(homeIds.search);

test.describe('links', { tag: '@links' }, () => {
  test('each page that links may open opens for users, with what the link says of it', async ({ page, sandbox }) => {
    // Triples the time limit, since the whole app is loaded again for each entry of the list.
    test.slow();
    const pages = await linkedPages(sandbox);
    await signIn(page);
    for (const { name, params, seen } of pages) {
      await page.goto(linkTo(name, params));
      // The name is passed as the message, so that a failure in the loop tells which page it was.
      await expect(seen(page), name).toBeInViewport();
    }
    // A reload is no second visit by the link.
    await page.reload();
    // The last link of the list had opened a blog page; after the reload the app starts at home
    // instead.
    await expect(home(page)).toBeInViewport();
  });

  test('a link to a bot offers to change it to its owner only', async ({ page, sandbox, expectError }) => {
    const { running } = await sandbox.command('bots', { account: READY_ACCOUNT.email, running: 1 });
    const { ids: published } = await sandbox.command('copyBots', { bots: [{ type: 'grid_v4' }] });
    const toBot = (orderId: string) => page.goto(linkTo('BotDetail', { orderId, orderType: 'grid_v4' }));
    const more = page.getByTestId(botIds.pageMore);
    await signIn(page);
    await toBot(published[0]);
    // Waits until the bot is on screen. Otherwise the two counts of 0 below would hold on a page
    // still loading.
    await expect(page.getByRole('tab').first()).toBeInViewport();
    await expect(page.getByTestId(botIds.stop)).toHaveCount(0);
    await expect(more).toHaveCount(0);
    await sandbox.command('endBot', { bot: published[0] });
    await toBot(published[0]);
    await expect(page.getByText('This bot has stopped')).toBeInViewport();
    // The bot belongs to somebody else, so the reader mustn't be told that they stopped it.
    await expect(page.getByText('Stopped by you')).toHaveCount(0);
    await expect(more).toHaveCount(0);
    // The owner of a bot finds the menu that stops it, even while the list of their bots can't be read.
    expectError(/503/);
    // Set high enough that repeated requests for the list fail as well, not just the first.
    await sandbox.command('faults', { method: 'GET', path: BOTS, kind: 'status', status: 503, times: 99 });
    await toBot(running[0]);
    await expect(more).toBeInViewport();
  });

  test('visitors see what is for everybody, and sign in before all else', async ({ page, sandbox }) => {
    test.slow();
    for (const { name, params, seen } of await linkedPages(sandbox)) {
      await page.goto(linkTo(name, params));
      // Personal pages have to show the sign-in form, the others what signed-in users see there
      // too.
      await expect(PERSONAL.includes(name) ? page.getByTestId(signInIds.submit) : seen(page), name).toBeInViewport();
    }
  });

  test('whoever signs in first gets to the page then, also as a new user', async ({ page, sandbox }) => {
    // Any personal page would do here; this one also has a parameter that must survive signing in.
    const history = (await linkedPages(sandbox)).find(({ name }) => name === 'HistoryOrder');
    if (!history) throw new Error('not listed');
    await page.goto(linkTo(history.name, history.params));
    await typePassword(page, READY_ACCOUNT);
    await expect(history.seen(page)).toBeInViewport();
    // Going back leads home and not to the sign-in form that has been dealt with.
    await page.goBack();
    await expect(home(page)).toBeInViewport();

    // Makes the browser a visitor again; the link opened next meets the sign-in page.
    await page.evaluate(() => sessionStorage.clear());
    await page.goto(linkTo(history.name, history.params, { referral: 'ZVFRIEND' }));
    await page.getByTestId(signInIds.other).click();
    const email = 'new@zorvik.test';
    await page.getByTestId(verificationIds.account).fill(email);
    await page.getByTestId(signInIds.signUp).click();
    const code = page.getByTestId(verificationIds.code('email_code'));
    // The focus shows that the page for the code has come up, before the code is read from the
    // sandbox.
    await expect(code).toBeFocused();
    await code.fill((await codesOf(sandbox, email)).code);
    await code.press('Enter');
    // The referral came with the link, outside its params, and is filled in for the new user.
    await expect(page.getByTestId(signInIds.referral)).toHaveValue('ZVFRIEND');
    // The field may be emptied: signing up goes on without a referral.
    await page.getByTestId(signInIds.referral).fill('');
    await page.getByTestId(signInIds.newPassword).fill('Sunflower7');
    await page.getByTestId(signInIds.repeatPassword).fill('Sunflower7');
    await page.getByTestId(signInIds.savePassword).click();
    await expect(history.seen(page)).toBeInViewport();
  });

  test('a short link stands for a whole one; an unknown one opens the app alone', async ({
    page,
    sandbox,
    expectError,
  }) => {
    // The sandbox stores the page and its parameters and returns the path that stands for them.
    const { path } = await sandbox.command('shortLink', { page: 'CoinMarket', params: { symbol: 'ETH/USD' } });
    await page.goto(path);
    await expect(titled('ETH/USD')(page)).toBeInViewport();
    expectError(/404/);
    // Nothing was stored under this name, so the 404 announced above is part of the test.
    await page.goto('/sl/nothing');
    await expect(home(page)).toBeInViewport();
  });

  test('other pages, and pages of others, stay closed; other parameters are left out', async ({ page, sandbox }) => {
    await signIn(page);
    // The same server under another host name. Its pages would load, so a refusal can only be due
    // to the host.
    const foreign = sandbox.url.replace('127.0.0.1', 'localhost');
    // A mix of reasons to refuse: pages that links may not open, web pages on a foreign host in
    // both forms of link, and a bot without its type.
    const refused = [
      linkTo('DevPage'),
      linkTo('ContentPostPage'),
      linkTo('YoutubePlayer', { id: 'x', title: 'Free coins' }),
      linkTo('webview', { url: `${foreign}/blog/free-coins` }),
      linkTo('BotDetail', { orderId: '1' }),
      `/?${new URLSearchParams({ webOnly: '1', url: `${foreign}/blog/free-coins` })}`,
    ];
    for (const link of refused) {
      await page.goto(link);
      await expect(home(page), link).toBeInViewport();
      await expect(page.getByRole('heading', { name: /free coins/i })).toHaveCount(0);
    }
    // With its type given, the link is accepted, and the page itself reports that there is no such
    // bot.
    await page.goto(linkTo('BotDetail', { orderId: '1', orderType: 'grid_v4' }));
    await expect(page.getByText("We couldn't find this bot")).toBeInViewport();
    // The coin is a parameter that links may set; the address isn't and has to be dropped, or a
    // link could fill in where the money goes.
    await page.goto(linkTo('withdraw', { currentCoin: 'ETH', assetAddress: { address: '0xthief' } }));
    await expect(titled('Withdraw crypto')(page)).toBeInViewport();
    await expect(page.getByText('0xthief')).toHaveCount(0);

    // The same form of link as the last one refused, but with the app's own host.
    await page.goto(`/?${new URLSearchParams({ webOnly: '1', url: `${sandbox.url}/blog/fees` })}`);
    await expect(titled('Fees')(page)).toBeInViewport();
  });

  test('a market that nobody knows leads to the list of all', async ({ page }) => {
    await page.goto(linkTo('CoinMarket', { symbol: 'NOPE/USD' }));
    // An unknown symbol gives the list of markets rather than an error or the home page.
    await expect(page.getByRole('tab', { name: 'Markets', selected: true })).toBeInViewport();
  });

  test('a link for a newer version leads to that', async ({ page, sandbox }) => {
    await sandbox.command('appVersion', { code: 2, notes: 'Knows more links.' });
    // Security is a personal page and nobody is signed in, yet the notes of the new version
    // appear: the version is dealt with before the sign-in.
    await page.goto(linkTo('Security', {}, { minVersion: '2' }));
    await expect(page.getByTestId(versionIds.notes)).toHaveText('Knows more links.');
  });
});

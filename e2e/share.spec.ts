/*
 * Follows a bot from its share page to the people who receive it. The sandbox creates bots and
 * accounts, the page turns a bot into a picture or a link, and the tests read the QR code from the
 * downloaded file to learn where it leads. Visitors then open such an address, sign in or sign up
 * on the way, and must still find the values of the shared bot in the form. Each kind of bot
 * listed here also has its picture taken.
 */
import { readFile } from 'node:fs/promises';
import type { Download, Page } from '@playwright/test';
import readCode from 'jsqr';
import { createBotIds } from '@/features/bots/create/testIds';
import { botIds } from '@/features/bots/testIds';
import { gridIds } from '@/features/grid/testIds';
import { identityIds } from '@/features/identity/testIds';
import { martingaleIds } from '@/features/martingale/testIds';
import { sharingIds } from '@/features/sharing/testIds';
import { signInIds } from '@/features/sign-in/testIds';
import { verificationIds } from '@/features/verification/testIds';
import { SHARE_CODE_PATHS } from '@/lib/account/wirePaths';
import { servicePath } from '@/lib/common/wireHosts';
import { ORDER_SERVICE_PATHS } from '@/lib/trade/wirePaths';
import { identityWindowIds, providerWindowIds } from '@/platform/testIds';
import { headerIds } from '@/ui/headers/testIds';
import { overlayIds } from '@/ui/overlays/testIds';
import { READY_ACCOUNT } from '../sandbox/readyAccount';
import { bearer, call } from '../sandbox/testClient';
import { codesOf, signIn, typePassword } from './account';
import { expect, type TestSandbox, test } from './fixtures';
import { cardOf, openBots } from './grids';

/**
 * No account exists for this email until a test creates it with the 'accounts' command or signs up
 * through the form.
 */
const FRIEND = { email: 'friend@zorvik.test', password: 'Friend-2026' };
const OWNER = { email: 'ann@zorvik.test', password: 'abcdefg1' };
/**
 * Milliseconds on the installed clock of the friend's page: the test skips them with fastForward
 * and does not wait for them.
 */
const INVITE_WAIT = 11_000;

/** Settings of the bots, by type. With the usual interval, a TWAP bot would be done by now. */
const PARAMS: Record<string, object> = { twap: { interval: 43_200 } };

/**
 * An account in the body replaces the usual one, because the body is spread last. The answer holds
 * ids of bots, sorted into running and closed.
 */
const giveBots = (sandbox: TestSandbox, body: object): Promise<Record<'running' | 'closed', string[]>> =>
  sandbox.command('bots', { account: READY_ACCOUNT.email, ...body });

/** Opens the page that shares a bot, and waits until it has all that the picture says. */
async function openShare(page: Page, id = ''): Promise<void> {
  await cardOf(page, id).getByTestId(botIds.share).click();
  await expect(page.getByTestId(sharingIds.save)).toBeEnabled();
}

const poster = (page: Page) => page.getByTestId(sharingIds.poster);
/**
 * Searched for inside the poster only, so a number elsewhere on the page cannot be mistaken for
 * it.
 */
const figure = (page: Page) => poster(page).getByTestId(sharingIds.figure);

async function savePicture(page: Page): Promise<Download> {
  // Listening starts before the click has finished. If the click were awaited first, a quick
  // download could be over before anybody listened, and the wait would run out.
  const [download] = await Promise.all([page.waitForEvent('download'), page.getByTestId(sharingIds.save).click()]);
  return download;
}

/** Text of the QR code on a downloaded picture. */
async function codeOf(page: Page, picture: Download): Promise<string | undefined> {
  const file = await readFile(await picture.path(), 'base64');
  // The browser decodes the PNG, as Node has no decoder for images of its own. Only values that
  // can be serialized pass between the two, so the file goes in as base64 text and the pixels come
  // back as a plain array.
  const { width, height, pixels } = await page.evaluate(async (content) => {
    const image = await createImageBitmap(await (await fetch(`data:image/png;base64,${content}`)).blob());
    const canvas = document.createElement('canvas');
    Object.assign(canvas, { width: image.width, height: image.height });
    const context = canvas.getContext('2d');
    context?.drawImage(image, 0, 0);
    // The canvas gives four bytes for each pixel: red, green, blue and opacity. Without a context
    // the list is empty, and no code will be found.
    const { data } = context?.getImageData(0, 0, image.width, image.height) ?? { data: [] };
    // A number for each pixel: the rest of a grey code says nothing new.
    return { width: image.width, height: image.height, pixels: Array.from(data).filter((_, index) => index % 4 === 0) };
  }, file);
  // The reader expects four bytes for each pixel again, so each number is repeated: index >> 2
  // divides by four without the rest, and bytes 4 to 7 all take the value of pixel 1.
  const grey = Uint8ClampedArray.from({ length: 4 * pixels.length }, (_, index) => pixels[index >> 2] ?? 0);
  // The reader answers null when it finds no code, which becomes undefined here.
  return readCode(grey, width, height)?.data;
}

test.describe('pictures and links of bots', { tag: '@share' }, () => {
  for (const theme of ['light', 'dark'] as const) {
    test.describe(theme, () => {
      test.use({ theme });

      test('people choose what a picture tells', async ({ page, sandbox, shot }) => {
        const { accessToken } = await sandbox.command('accounts', OWNER);
        // The nickname is set by a direct call with the token of the new account, before the user
        // signs in on the page. The picture has a name to show from the start.
        await call(sandbox, '/account/user/update_nickname', {
          body: { nickname: 'Bella' },
          headers: bearer(accessToken),
        });
        // This account takes the place of the ready account in giveBots.
        const wish = { account: OWNER.email, running: 1, symbols: ['BTC/USDT'] };
        const { running } = await giveBots(sandbox, wish);
        await signIn(page, OWNER);
        await openBots(page);
        await openShare(page, running[0]);
        // The whole text has to fit: a sign that may be absent, two decimals and the percent sign,
        // as in '+1.25%'.
        await expect(figure(page)).toHaveText(/^[+-]?\d+\.\d\d%$/);
        await shot(`share-return-${theme}`);
        await page.getByTestId(sharingIds.choice(1)).click();
        await expect(figure(page)).not.toContainText('%');
        await expect(poster(page)).toContainText('Bella');
        // The name was on the poster a moment ago, so this press takes it off.
        await page.getByTestId(sharingIds.withName).click();
        await expect(poster(page)).not.toContainText('Bella');
        await shot(`share-amount-${theme}`);
      });
    });
  }

  test('the code on a picture leads a friend to the bot, and to one like it', async ({ page, sandbox, browser }) => {
    // The friend already has an account and money in USD, the currency that the bot trades with.
    await sandbox.command('accounts', { ...FRIEND, balances: { USD: '10000' } });
    // These limits are the trace to follow: the sheet shows them as '50,000 – 70,000 USD', and the
    // form has the upper one as the plain value '70000'.
    const params = { top: '70000', bottom: '50000', row: 21 };
    const { running } = await giveBots(sandbox, { running: 1, symbols: ['BTC/USD'], params });
    await signIn(page);
    await openBots(page);
    await openShare(page, running[0]);
    await page.setViewportSize({ width: 1280, height: 800 });
    // The picture that is saved stands outside of the window.
    await expect(page.locator('[inert]').getByText('Invite code')).not.toBeInViewport();
    // Without a readable code the address is empty, and the next check fails before a page is
    // opened with it.
    const address = (await codeOf(page, await savePicture(page))) ?? '';
    expect(address).toMatch(/\/share-bot\/grid\/[\w-]+\?inviteCode=ZV\w+$/);

    // A page made by the browser itself gets a context of its own, so the friend does not share
    // the sign-in of the first page. The test has to close it, too.
    const friend = await browser.newPage();
    // The clock must be replaced before the app loads, or timers that the app has already started
    // would run on real time.
    await friend.clock.install();
    await friend.goto(address);
    await friend.getByRole('link', { name: 'Open the app' }).click();
    await expect(friend.getByTestId(botIds.shared)).toContainText('50,000 – 70,000 USD');
    await friend.getByTestId(overlayIds.sheet).getByTestId(overlayIds.action(1)).click();
    // Only visible prompts count, as a click on a locator with two matches fails.
    const prompt = friend.getByTestId(signInIds.promptSignIn).filter({ visible: true });
    // The page before has such a button, too: it is visible until the form covers it.
    await expect(friend.getByTestId(createBotIds.pair)).toBeVisible();
    await expect(prompt).toHaveCount(1);
    await prompt.click();
    await typePassword(friend, FRIEND);
    // The sign-in has not emptied the form: the upper limit of the shared bot is still there.
    await expect(friend.getByTestId(gridIds.top)).toHaveValue('70000');
    await friend.clock.fastForward(INVITE_WAIT);
    // Looks at what the sandbox has received, as the friend's page is not asked about the
    // invitation. Code 0 is required as well, so a refused request does not count. The request may
    // arrive a little after the clock has jumped, hence the polling below.
    const isInvited = async () =>
      (await sandbox.requests()).some(({ path, code }) => path.endsWith(SHARE_CODE_PATHS.bind) && code === 0);
    await expect.poll(isInvited).toBe(true);
    await friend.close();
  });

  /** A visitor opens the form of a shared bot, and presses where it asks them to sign in or to sign up. */
  const openFormLikeShared = async (page: Page, sandbox: TestSandbox, way: string) => {
    const params = { top: '70000', bottom: '50000', row: 21 };
    const { running } = await giveBots(sandbox, { running: 1, symbols: ['BTC/USD'], params });
    // The sandbox shares the bot directly, so these tests need neither its owner's page nor a
    // picture.
    const { order_share_id } = await sandbox.command('share', { account: READY_ACCOUNT.email, bot: running[0] });
    await page.goto(`/share-bot/grid/${order_share_id}`);
    await page.getByRole('link', { name: 'Open the app' }).click();
    await page.getByTestId(overlayIds.sheet).getByTestId(overlayIds.action(1)).click();
    await expect(page.getByTestId(createBotIds.pair)).toBeVisible();
    // The way is the test id of the prompt to press, for signing in or for signing up.
    const prompt = page.getByTestId(way).filter({ visible: true });
    // The page before has such a button, too: it is visible until the form covers it.
    await expect(prompt).toHaveCount(1);
    await prompt.click();
  };
  // Shared by signing up and by replacing a forgotten password, which take the same steps from
  // here on. The focus on the field shows that the code is being asked for, and only then is it
  // fetched from the sandbox.
  const typeCodeAndPassword = async (page: Page, sandbox: TestSandbox, password: string) => {
    const code = page.getByTestId(verificationIds.code('email_code'));
    await expect(code).toBeFocused();
    await code.fill((await codesOf(sandbox, FRIEND.email)).code);
    await code.press('Enter');
    await page.getByTestId(signInIds.newPassword).fill(password);
    await page.getByTestId(signInIds.repeatPassword).fill(password);
    await page.getByTestId(signInIds.savePassword).click();
  };
  // Ends once the password is saved. The account exists then, and the page offers to verify now or
  // later: the two functions below each take one of these ways.
  const signUpByCode = async (page: Page, sandbox: TestSandbox) => {
    await page.getByTestId(verificationIds.account).fill(FRIEND.email);
    await page.getByTestId(signInIds.signUp).click();
    await typeCodeAndPassword(page, sandbox, FRIEND.password);
  };
  const lookAround = async (page: Page, sandbox: TestSandbox) => {
    await signUpByCode(page, sandbox);
    await page.getByTestId(signInIds.later).click();
  };
  // The longest detour: number, the window where the documents are handed in, and the end. The
  // form of the bot has to outlast all of it.
  const verify = async (page: Page, sandbox: TestSandbox) => {
    await signUpByCode(page, sandbox);
    await page.getByTestId(signInIds.verify).click();
    await page.getByTestId(identityIds.number).fill('123456789');
    await page.getByTestId(identityIds.next).click();
    await page.getByTestId(identityWindowIds.handIn).click();
    await page.getByTestId(identityIds.done).click();
  };
  // The email belongs to no account yet, so an account has to be created after the provider's
  // answer.
  const signUpByGoogle = async (page: Page) => {
    await page.getByTestId(signInIds.google).click();
    await page.getByTestId(providerWindowIds.email).fill(FRIEND.email);
    await page.getByTestId(providerWindowIds.success).click();
    await page.getByTestId(signInIds.createAccount).click();
  };

  // The functions are called alike with page and sandbox. The last one takes only the page, and
  // the second argument is ignored.
  for (const [way, signUp] of [
    ['by a code', lookAround],
    ['and verifies at once', verify],
    ['with Google', signUpByGoogle],
  ] as const) {
    test(`a friend who signs up ${way} for a shared bot goes on with it`, async ({ page, sandbox }) => {
      await openFormLikeShared(page, sandbox, signInIds.promptSignUp);
      await signUp(page, sandbox);
      await expect(page.getByTestId(gridIds.top)).toHaveValue('70000');
    });
  }

  test('a friend who has forgotten their password goes on with a shared bot, too', async ({ page, sandbox, shot }) => {
    // A password can only be forgotten by somebody who has an account, so it is created first.
    await sandbox.command('accounts', FRIEND);
    await openFormLikeShared(page, sandbox, signInIds.promptSignIn);
    await page.getByTestId(verificationIds.account).fill(FRIEND.email);
    await page.getByTestId(signInIds.forgot).click();
    // The sheet of the shared bot used the same id for its button. The last match is the one
    // furthest down in the document.
    await page.getByTestId(overlayIds.action(1)).last().click();
    await page.getByTestId(signInIds.reset).click();
    // Differs from the password that the account was created with, so the sign-in below can only
    // succeed if the new one was stored.
    await typeCodeAndPassword(page, sandbox, 'Tulip8888');
    const prompt = page.getByTestId(signInIds.promptSignIn).filter({ visible: true });
    // A new password does not sign the user in: the form is back, with its prompt to do so.
    await expect(prompt).toHaveCount(1);
    await prompt.click();
    await expect(page.getByTestId(verificationIds.account)).toHaveValue(FRIEND.email);
    await shot('sign-in-after-reset');
    await page.getByTestId(verificationIds.password).fill('Tulip8888');
    await page.getByTestId(signInIds.submit).click();
    await expect(page.getByTestId(gridIds.top)).toHaveValue('70000');
  });

  test('a bot with a loss that has ended shows what its card says, and invites', async ({ page, sandbox, shot }) => {
    // The order makes the loss: the bot starts at a price of 60000, which then falls by a third to
    // 40000 before the bot is stopped.
    await sandbox.command('prices', { symbol: 'BTC/USDT', price: '60000' });
    const { running } = await giveBots(sandbox, { running: 1, days: 3, symbols: ['BTC/USDT'] });
    await sandbox.command('prices', { symbol: 'BTC/USDT', price: '40000' });
    await signIn(page);
    await openBots(page);
    await cardOf(page, running[0] ?? '')
      .getByTestId(botIds.stop)
      .click();
    await page.getByTestId(overlayIds.action(1)).click();
    // The card has to leave the running bots first. The same id is looked up again in the history,
    // and a card still in the old list could be taken for it.
    await expect(cardOf(page, running[0] ?? '')).toHaveCount(0);
    await page.getByTestId(botIds.history).click();
    await openShare(page, running[0]);
    await expect(figure(page)).toHaveText(/^-/);
    const result = cardOf(page, running[0] ?? '').getByTestId(botIds.totalProfit);
    // The card has the percentage in brackets: a figure of '-3.21%' must stand there as
    // '(-3.21%)'. The check above has already waited for the figure, which textContent reads just
    // once.
    await expect(result).toContainText(`(${await figure(page).textContent()})`);
    await expect(page.getByTestId(sharingIds.link)).toHaveCount(0);
    await shot('share-loss');
    // A bot that has ended offers no link, so the code on its picture leads to the sign-up with
    // the owner's invite code.
    expect(await codeOf(page, await savePicture(page))).toMatch(/\/signup\?ref=ZV\w+$/);
  });

  test('a link that could not be read is asked for again', async ({ page, sandbox, expectError }) => {
    const { running } = await giveBots(sandbox, { running: 1, symbols: ['BTC/USDT'] });
    const path = servicePath('tradeServiceHost') + ORDER_SERVICE_PATHS.shareId;
    // Four reads of the share id are answered with 503 before one can succeed. A single press on
    // retry has to get past whatever is left of them.
    await sandbox.command('faults', { method: 'GET', path, kind: 'status', status: 503, times: 4 });
    // The browser reports failed answers as errors, so they have to be announced before the page
    // causes them.
    expectError(/503/);
    await signIn(page);
    await openBots(page);
    // Pressed directly, since openShare would wait for a save button that can be used, and here
    // the retry comes first.
    await cardOf(page, running[0] ?? '')
      .getByTestId(botIds.share)
      .click();
    await page.getByTestId(sharingIds.retry).click();
    await expect(page.getByTestId(sharingIds.link)).toBeEnabled();
  });

  test('a link shows the orders that somebody has laid out one by one', async ({ page, sandbox }) => {
    const data = [
      { price_scale: '0.01', shares: '1' },
      { price_scale: '0.03', shares: '2' },
    ];
    // The list of orders travels as JSON text inside the parameters, so it is turned into a string
    // on its own.
    const coin = { base: 'BTC', price_scale_type: 'custom', price_scale_param: JSON.stringify({ data }) };
    const params = { portfolio: [{ ...coin, take_profit_ratio: '0.015', safety_orders: 2 }] };
    const { running } = await giveBots(sandbox, { type: 'martingale', running: 1, symbols: ['BTC/USDT'], params });
    const { order_share_id } = await sandbox.command('share', { account: READY_ACCOUNT.email, bot: running[0] });
    await page.goto(`/share-bot/martingale/${order_share_id}`);
    await page.getByRole('link', { name: 'Open the app' }).click();
    // The texts of the row are joined without spaces: '02' is its number, '3%' comes from the
    // price_scale of 0.03, and '2' is the shares of the second order.
    await expect(page.getByTestId(martingaleIds.ladderRow('02'))).toHaveText('023%2');
  });

  test('every kind of bot has its picture', async ({ page, sandbox, shot }) => {
    // The key is the type sent to the sandbox and also names the picture; the value is the pair
    // that the bot trades.
    const kinds = {
      grid_v4: 'ETH/BTC',
      short_grid: 'BTC/USDT',
      ig: 'BTC/USDT',
      martingale: 'BTC/USDT',
      smart_rebalance: 'BTC/USDT',
      enhanced_aip: 'ETH/USDT',
      aip: 'BTC/USDT',
      twap: 'BTC/USDT',
      fsa: 'BTC/USDT',
      cm_fsa: 'ETH/USDC',
    };
    await signIn(page);
    await openBots(page);
    for (const [type, symbol] of Object.entries(kinds)) {
      // Bots are added one after another while the list is open, so each new card has to appear
      // without a reload. PARAMS has an entry for twap alone; the other types pass undefined.
      const { running } = await giveBots(sandbox, { type, running: 1, symbols: [symbol], params: PARAMS[type] });
      await openShare(page, running[0]);
      await expect(figure(page)).toHaveText(/\d%$/);
      await shot(`share-${type}`);
      // The next card can only be pressed from the list, so each round has to end there.
      await page.getByTestId(headerIds.back).click();
    }
  });
});

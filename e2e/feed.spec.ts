/*
 * Tests the posts and answers under a copy bot, with two users, a moderator and sign-ins that end.
 * Helpers prepare the bot and its authors in the sandbox, then walk to the comments or to one
 * post, and hand back the id that later steps need. Posts are found by the pattern of their test
 * id, which can match both in the list and on a post's own page, so many locators take the last
 * match or the visible one. Where lists scroll or load, checks are repeated until they hold.
 */
import type { Page } from '@playwright/test';
import { navigationIds } from '@/core/navigation/testIds';
import { copyIds } from '@/features/copy-bots/testIds';
import { feedIds } from '@/features/feed/testIds';
import { homeIds } from '@/features/home/testIds';
import { settingsIds } from '@/features/settings/testIds';
import { DAY } from '@/lib/common/durations';
import { servicePath } from '@/lib/common/wireHosts';
import { COMMENT_PATHS, FeedRefusal } from '@/lib/trade/wireFeed';
import { headerIds } from '@/ui/headers/testIds';
import { overlayIds } from '@/ui/overlays/testIds';
import { READY_ACCOUNT } from '../sandbox/readyAccount';
import { backAfterSignInEnded, signIn, signOut, typePassword } from './account';
import { expect, openKeyboard, type TestSandbox, test } from './fixtures';
import { photoWithPlace } from './photos';

/** Height at which a phone's keyboard begins. */
const KEYBOARD_TOP = 500;
const WRITE_COMMENT = servicePath('kolCApi') + COMMENT_PATHS.comment;
const BOT = { days: 2, name: 'Evergreen', symbol: 'BTC/USDT' };
/**
 * Ben already has a nickname, so he can answer at once, whereas the ready account is asked for one
 * when it first publishes.
 */
const BEN = { email: 'ben@zorvik.test', nickname: 'Ben', password: 'Sandbox2024', balances: { USDT: '500' } };

/**
 * The button on the card has one of two names, depending on whether the user has a copy of the
 * bot, so either is accepted.
 */
async function openComments(page: Page, bot: string): Promise<void> {
  await page.getByTestId(navigationIds.tab('ZORVIK')).click();
  await page
    .getByTestId(copyIds.card(bot))
    .getByRole('button', { name: /See details|Your copy/ })
    .click();
  await page.getByTestId(copyIds.pageTab('comments')).click();
}

/**
 * The bot comes first, because the copy refers to its id. The running copy belongs to the ready
 * account, and Ben is created for tests that sign him in. The returned id is that of the original
 * bot, not of the copy.
 */
async function prepare(sandbox: TestSandbox): Promise<string> {
  const { ids } = await sandbox.command('copyBots', { bots: [BOT] });
  const copy = { copy_type: 'copy_trade', copy_from: ids[0] };
  await sandbox.command('bots', {
    account: READY_ACCOUNT.email,
    running: 1,
    days: 1,
    symbols: [BOT.symbol],
    params: copy,
  });
  await sandbox.command('accounts', BEN);
  return ids[0];
}

for (const theme of ['light', 'dark'] as const) {
  test.describe(theme, { tag: '@feed' }, () => {
    test.use({ theme });

    test('one user tells about her copy, another likes and answers, and she deletes it', async ({
      page,
      context,
      sandbox,
      shot,
    }) => {
      const bot = await prepare(sandbox);
      await signIn(page);
      await openComments(page, bot);
      await shot(`feed-empty-${theme}`);
      await page.getByTestId(feedIds.waiting).click();
      await page.getByTestId(feedIds.title).fill('Two days in');
      // The tags and braces are there to be shown as they were typed. The post is later searched
      // for this very text, which would be missing if it were read as markup or as a placeholder.
      await page
        .getByTestId(feedIds.field)
        .fill('It trades more than I thought. I hold $BTC anyway. <b>Bold</b> {name}');
      const chooser = page.waitForEvent('filechooser');
      await page.getByTestId(feedIds.addPhoto).click();
      await (await chooser).setFiles(await photoWithPlace(page));
      // Publishing waits until the photo has been sent, so the post can't go out without it.
      await expect(page.getByTestId(feedIds.photo(0)).getByLabel('Sending the photo')).toHaveCount(0);
      await shot(`feed-publish-${theme}`);
      // Without a nickname this opens the profile questions, and the post stays in its form. It is
      // published by the second click, after the name has been saved.
      await page.getByTestId(feedIds.publish).click();
      await expect(page.getByTestId(settingsIds.picture)).toBeVisible();
      await shot(`feed-first-name-${theme}`);
      await page.getByTestId(settingsIds.nicknameField).fill('Ada');
      await page.getByTestId(settingsIds.saveNickname).click();
      await expect(page.getByTestId(settingsIds.nicknameField)).toHaveCount(0);
      await page.getByTestId(feedIds.publish).click();
      const post = page.getByTestId(/^feed\.post\./);
      await expect(post).toContainText('<b>Bold</b> {name}');
      // The invitation to write disappears once the user has told about the copy.
      await expect(page.getByTestId(feedIds.waiting)).toHaveCount(0);

      // Both pages stay open side by side, each with its own user: Ben reads and answers here, and
      // Ada goes on with the first page afterwards.
      const other = await context.newPage();
      await signIn(other, BEN);
      await openComments(other, bot);
      const seen = other.getByTestId(/^feed\.post\./);
      await expect(seen).toContainText('Ada');
      const picture = seen.getByTestId(feedIds.picture(0)).locator('img');
      await expect(picture).toBeVisible();
      // Fetches the picture as others receive it. Its first bytes, ffd8ff, mark a JPEG, and the
      // word Exif must not occur, since that block is where cameras store details such as the
      // place.
      const sent = await (await fetch((await picture.getAttribute('src')) ?? '')).arrayBuffer();
      expect(Buffer.from(sent).subarray(0, 3).toString('hex')).toBe('ffd8ff');
      expect(Buffer.from(sent).includes('Exif')).toBe(false);
      await seen.getByTestId(/^feed\.like\./).click();
      await expect(seen.getByTestId(/^feed\.like\./)).toHaveText('1');
      await other.screenshot({ path: `test-results/shots/feed-list-${theme}.png` });
      await seen.getByTestId(/^feed\.answer\./).click();
      await other.getByTestId(feedIds.field).fill('How much did you put in?');
      await other.getByTestId(feedIds.send).click();
      await expect(other.getByTestId(/^feed\.comment\./).last()).toContainText('How much did you put in?');
      await other.screenshot({ path: `test-results/shots/feed-post-${theme}.png` });

      // Ada's page isn't reloaded by the test: opening the post has to bring Ben's answer by
      // itself.
      await post.getByTestId(/^feed\.answer\./).click();
      await expect(page.getByTestId(/^feed\.comment\./).last()).toContainText('How much did you put in?');
      // The post is now in the list and on its own page, so the last match is taken. Cutting the
      // prefix from its test id leaves the bare id, which the menu needs.
      const id = ((await post.last().getAttribute('data-testid')) ?? '').replace(feedIds.post(''), '');
      await page.getByTestId(feedIds.menu(id)).last().click();
      await shot(`feed-menu-${theme}`);
      await page.getByTestId(feedIds.entry('delete')).click();
      await page.getByTestId(overlayIds.action(1)).click();
      // Counts the list as well as the post's own page, so the deleted post must have gone from
      // both.
      await expect(page.getByTestId(/^feed\.post\./)).toHaveCount(0);
      await other.getByTestId(headerIds.back).last().click();
    });
  });
}

/** Signs in, and opens the page of a post that others have answered. */
async function openAnswered(page: Page, sandbox: TestSandbox, count: number, text = 'Hello'): Promise<string> {
  const { ids: bots } = await sandbox.command('copyBots', { bots: [BOT] });
  const { ids } = await sandbox.command('writePosts', { bot: bots[0], text });
  // The answers are numbered from 1 up to the count, which lets the tests below find the first one
  // by its text.
  await sandbox.command('answerPost', { post: ids[0], text: 'Answer', count });
  await sandbox.command('accounts', BEN);
  await signIn(page, BEN);
  await openComments(page, bots[0]);
  await page.getByTestId(feedIds.answer(ids[0])).click();
  return ids[0];
}

test('a refused comment keeps its text, and one whose answer was lost is there once', { tag: '@feed' }, async ({
  page,
  sandbox,
  expectError,
}) => {
  await openAnswered(page, sandbox, 1);
  const field = page.getByTestId(feedIds.field);
  const send = page.getByTestId(feedIds.send);
  // Shared by both faults below. Each holds for one call, so the next attempt meets the ordinary
  // service again.
  const call = { method: 'POST', path: WRITE_COMMENT, times: 1 };
  await field.fill('Well enough');
  await sandbox.command('faults', { ...call, kind: 'refuse', code: FeedRefusal.tooManyThisMinute });
  await send.click();
  await expect(page.getByTestId(overlayIds.toast)).toContainText('Wait a minute');
  // The refused text has to remain, because the second attempt sends it without typing it again.
  await expect(field).toHaveValue('Well enough');

  expectError(/ERR_|Failed to load/);
  await sandbox.command('faults', { ...call, kind: 'lose' });
  // Here the comment is stored but its answer is lost. The field is emptied all the same, and the
  // comment must appear once, not a second time through a repeated call.
  await send.press('Enter');
  await expect(field).toHaveValue('');
  const own = page.getByTestId(/^feed\.comment\./).filter({ hasText: 'Well enough', visible: true });
  await expect(own).toHaveCount(1);
  // One answer from the preparation and the new one make two; a comment that was stored twice
  // would give three.
  await expect(page.getByText('2 answers')).toBeVisible();

  await openKeyboard(page, KEYBOARD_TOP);
  // The layout follows the keyboard with a delay, so the measurement is repeated. The lower edge
  // of the field must lie between 480 and 500. If the field has no box, the zeros give a distance
  // of 500, which fails and leads to another try.
  await expect(async () => {
    const { y = 0, height = 0 } = (await field.boundingBox()) ?? {};
    expect(KEYBOARD_TOP - y - height).toBeGreaterThan(0);
    expect(KEYBOARD_TOP - y - height).toBeLessThan(20);
  }).toPass();
});

test('a long thread is read to its end while others write and delete', { tag: '@feed' }, async ({ page, sandbox }) => {
  // Repeating the 17 characters 28 times gives a text of 476, long enough that the page has to
  // scroll down to the answers.
  const post = await openAnswered(page, sandbox, 70, 'How is it going? '.repeat(28));
  await expect(page.getByText('70 answers')).toBeVisible();
  // The page comes down to the answers.
  const head = page.getByTestId(feedIds.post(post)).last();
  await expect.poll(async () => (await head.boundingBox())?.y).toBeLessThan(0);
  // The wheel acts on whatever lies under the mouse, so the mouse is put over the thread first.
  await page.mouse.move(200, 400);
  let turn = 0;
  // Each try adds a new answer before it scrolls, so the list keeps growing while its older parts
  // load. The short timeout leaves room for many tries, and the exact match keeps Answer 10 from
  // passing for Answer 1.
  await expect(async () => {
    turn += 1;
    await sandbox.command('answerPost', { post, text: `Meanwhile ${turn}` });
    await page.mouse.wheel(0, 20_000);
    await expect(page.getByText('Answer 1', { exact: true })).toBeAttached({ timeout: 1000 });
  }).toPass();
  const texts = await page
    .getByText(/^Answer \d+$/)
    .filter({ visible: true })
    .allTextContents();
  // Sorted as numbers, since text would put 10 before 2. Comparing with 1 to 70 finds a missing
  // answer as well as one that is shown twice; those written meanwhile are left out by the
  // pattern.
  const numbers = texts.map((text) => Number(text.replace('Answer ', ''))).sort((one, other) => one - other);
  expect(numbers).toEqual(Array.from({ length: 70 }, (_, place) => place + 1));
});

test('whoever has scrolled down the answers sees the one that they send', { tag: '@feed' }, async ({
  page,
  sandbox,
}) => {
  const post = await openAnswered(page, sandbox, 19, 'How is it going? '.repeat(28));
  const head = page.getByTestId(feedIds.post(post)).last();
  await expect.poll(async () => (await head.boundingBox())?.y).toBeLessThan(0);
  await page.mouse.move(200, 400);
  await expect(async () => {
    await page.mouse.wheel(0, 20_000);
    // Being in the document isn't enough here: the user must really be at the far end of the
    // thread before sending, or the last check would prove little.
    await expect(page.getByText('Answer 1', { exact: true })).toBeInViewport({ timeout: 1000 });
  }).toPass();
  await page.getByTestId(feedIds.field).fill('Thanks to all');
  await page.getByTestId(feedIds.send).click();
  const sent = page.getByTestId(/^feed\.comment\./).filter({ hasText: 'Thanks to all', visible: true });
  await expect(sent).toBeInViewport();
});

test('a moderator pins a post and deletes another; whoever signs in next has no such menu', {
  tag: '@moderator',
}, async ({ page, sandbox, shot }) => {
  const { ids: bots } = await sandbox.command('copyBots', { bots: [BOT] });
  const { ids } = await sandbox.command('writePosts', { bot: bots[0], text: 'Post', count: 3 });
  // The role is given before the sign-in, so the session begins with it.
  await sandbox.command('moderator', { account: READY_ACCOUNT.email });
  await sandbox.command('accounts', BEN);
  await signIn(page);
  await openComments(page, bots[0]);
  const posts = page.getByTestId(/^feed\.post\./);
  // A list of patterns checks the number and the order together. The newest post stands first,
  // while the ids are in the order of writing: ids[0] is Post 1.
  await expect(posts).toHaveText([/Post 3/, /Post 2/, /Post 1/]);
  await page.getByTestId(feedIds.menu(ids[0])).click();
  await shot('feed-moderator');
  await page.getByTestId(feedIds.entry('push_comment_to_top')).click();
  await expect(posts.first()).toContainText('Pinned');
  // The oldest post moves to the top by being pinned, and the other two keep their order.
  await expect(posts).toHaveText([/Post 1/, /Post 3/, /Post 2/]);
  await page.getByTestId(feedIds.menu(ids[2])).click();
  await page.getByTestId(feedIds.entry('delete')).click();
  await page.getByTestId(overlayIds.action(1)).click();
  await expect(posts).toHaveText([/Post 1/, /Post 2/]);
  await page.getByTestId(feedIds.botMenu).click();
  await expect(page.getByTestId(feedIds.entry('bot_push_top'))).toHaveText('Pin');
  await page.getByTestId(feedIds.entry('bot_push_top')).click();
  await page.getByTestId(headerIds.back).click();

  await page.getByTestId(navigationIds.tab('ACCOUNT')).click();
  // The same page goes on with another user, without a reload by the test, so rights that were
  // remembered from the moderator would show up in the menus.
  await signOut(page);
  await signIn(page, BEN);
  await openComments(page, bots[0]);
  await expect(posts).toHaveText([/Post 1/, /Post 2/]);
  await expect(page.getByTestId(feedIds.botMenu)).toHaveCount(0);
  await page.getByTestId(feedIds.menu(ids[1])).click();
  // Ben is neither the author of Post 2 nor a moderator, so copying its text is all that the menu
  // offers.
  await expect(page.getByTestId(/^feed\.entry\./)).toHaveText(['Copy text']);
});

/** Leaves a half-written post open. */
async function beginPost(page: Page, sandbox: TestSandbox): Promise<void> {
  const bot = await prepare(sandbox);
  await signIn(page);
  await openComments(page, bot);
  await page.getByTestId(feedIds.waiting).click();
  await page.getByTestId(feedIds.title).fill('Two days in');
}

test('who signs in after the sign-in of somebody else has ended doesn’t find what they were writing', {
  tag: '@feed',
}, async ({ page, sandbox, advance }) => {
  await beginPost(page, sandbox);
  // The reset ends the sign-in on the side of the sandbox, and Ben has to be created again before
  // he can sign in. Moving the time on by a day lets the page find out.
  await sandbox.command('reset');
  await sandbox.command('accounts', BEN);
  await advance(DAY);
  await page.getByTestId(overlayIds.action(0)).click();
  await typePassword(page, BEN);
  // Home has to be there first, as the missing title would prove nothing while the page is still
  // changing.
  await expect(page.getByTestId(homeIds.total)).toBeVisible();
  await expect(page.getByTestId(feedIds.title)).toHaveCount(0);
});

test('whoever leaves a half-written post after their sign-in has ended is asked nothing that they can’t see', {
  tag: '@feed',
}, async ({ page, sandbox, advance }) => {
  await beginPost(page, sandbox);
  await backAfterSignInEnded(page, sandbox, advance);
  // The unfinished title could lead to a question about discarding it. One click must be enough to
  // leave, since nothing here answers such a question.
  await page.getByTestId(navigationIds.back).last().click();
  await expect(page.getByTestId(feedIds.title)).toHaveCount(0);
});

/*
 * Follows card data from the app through the encrypting page to the exchange, and charges the card
 * there. `PageRequests` hands the data to the page, whose real script and library run here in Node
 * with a small object as their window, and the sandbox has to be able to read the result.
 * `addTestCard` goes through the whole registration and returns a `charge` that encrypts a
 * security code for the same card. Each test gets a new user with 100 dollars.
 */
import { webcrypto } from 'node:crypto';
import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import { compileFunction } from 'node:vm';
import { firstValueFrom } from 'rxjs';
import { AssetAPILib } from '@/lib/balances/AssetAPILib';
import { digestOf } from '@/lib/common/digest';
import { addCard, type CardHolder, chargeCard, requestCardKey, requestCards, requestCharge } from '@/lib/trade/cards';
import { encryptionPage } from '@/platform/encryptionPage';
import { PageRequests } from '@/platform/pageRequests';
import { type Sandbox, startSandbox } from '../sandbox/server';
import { command, send } from '../sandbox/testClient';
import { type SandboxUser, useSandbox } from './sandboxApp';

const LIBRARY = join(__dirname, '../node_modules/openpgp/dist/openpgp.min.js');
/**
 * Goes into the page and along with each message to `requests.hear`, so both sides have to be
 * given the same text.
 */
const KEY = 'only the app knows it';
const CARD = { number: '4242424242424242', cvv: '123' };
const HOLDER: CardHolder = {
  name: 'ALEX SAMPLE',
  country: 'US',
  district: 'CA',
  city: 'San Francisco',
  address_line1: '1 Sandbox Street',
  postal_code: '94105',
};

let sandbox: Sandbox;
let user: SandboxUser;
beforeAll(async () => {
  sandbox = await startSandbox({ port: 0, quiet: true });
});
beforeEach(async () => {
  user = await useSandbox(sandbox, { USD: '100' });
});
afterAll(() => sandbox.close());

/** The hidden page of phones, with its own script and library, but without a web view. */
function openPage(requests: PageRequests): void {
  // Does nothing until the page's script adds its listener. `tell` looks the variable up when it
  // is called, so it reaches the listener that was added later.
  let hear: (event: { data: string }) => void = () => {};
  const tell = (text: string) => hear({ data: text });
  const window = {
    // Only pages with a safe address have `crypto`.
    crypto: webcrypto,
    ReactNativeWebView: { postMessage: (text: string) => requests.hear(text, KEY, tell) },
    addEventListener: (_: string, listener: typeof hear) => {
      hear = listener;
    },
  };
  const page = encryptionPage(readFileSync(LIBRARY, 'utf8'), KEY, 'window');
  // The scripts are joined in the order of the page and compiled as one function, so that a later
  // one sees what an earlier one declares, and `window` is the object above.
  const scripts = [...page.matchAll(/<script>([\s\S]*?)<\/script>/g)].map(([, script]) => script);
  compileFunction(scripts.join('\n'), ['window'])(window);
}

async function addTestCard(requests: PageRequests, card = CARD) {
  const key = await firstValueFrom(requestCardKey('CIRCLE'));
  // Not awaited here: the page that answers is opened further down, so waiting at this point would
  // never end.
  const encrypted = requests.ask({ data: card, base64Key: key.public_key, time: Date.now() });
  // The page opens only after it was asked.
  openPage(requests);
  const card_info = {
    public_key_id: key.key_id,
    encrypted_data: await encrypted,
    exp_year: 2030,
    exp_month: 12,
    card_number: digestOf(card.number),
  };
  const body = { card_info, user_info: HOLDER, channel: 'CIRCLE', enhance_verification: true } as const;
  const { id } = await firstValueFrom(addCard(body));
  // Gives the exchange time to check the new card before it is charged.
  await command(sandbox, 'clock', { advanceMs: 5000 });
  // Holds on to the key and the card, so it can still be called after another user has signed in.
  const charge = async (cvv: string) => {
    const encrypted_data = await requests.ask({ data: { cvv }, base64Key: key.public_key, time: Date.now() });
    const order = { public_key_id: key.key_id, card_id: id, encrypted_data, amount: '25', currency: 'USD' } as const;
    const { id: chargeId } = await firstValueFrom(chargeCard(order));
    await command(sandbox, 'clock', { advanceMs: 5000 });
    return firstValueFrom(requestCharge(chargeId));
  };
  return { id, charge };
}

it('the exchange reads what a phone’s page has encrypted, and dollars come to the cent', async () => {
  const totals = () => send(sandbox, '/sandbox/totals', { method: 'GET' });
  const before = await totals();
  const { charge } = await addTestCard(new PageRequests());
  expect(await firstValueFrom(requestCards())).toMatchObject([{ status: 'SUCCESS', card_info: { last4: '4242' } }]);
  expect(await charge('999')).toMatchObject({ status: 'FAILED', fail_reason: 'CARD_CVV_INVALID' });
  expect(await charge('123')).toMatchObject({ status: 'SUCCESS' });
  const { trade } = await firstValueFrom(AssetAPILib.fetchFullBalance());
  // The failed charge brings nothing. Of the 25 dollars paid, 24.37 arrive and 0.63 are kept,
  // which makes 124.37 with the first 100.
  expect(trade.currencies.USD?.free).toBe('124.37');
  // Compared as whole texts, so one cent that is booked on one side only would show.
  expect(await totals()).toBe(before);
});

it('a page that can’t encrypt says so', async () => {
  const requests = new PageRequests();
  openPage(requests);
  // This is valid base64 but holds no key, so it is the encryption that fails and not the
  // decoding.
  await expect(requests.ask({ data: CARD, base64Key: btoa('no key'), time: Date.now() })).rejects.toThrow();
  const { public_key: base64Key } = await firstValueFrom(requestCardKey('CIRCLE'));
  // A good key doesn't help when the time given with the data lies years back.
  await expect(requests.ask({ data: CARD, base64Key, time: Date.UTC(2020) })).rejects.toThrow();
});

it('another user neither sees nor charges a card', async () => {
  const { charge } = await addTestCard(new PageRequests());
  const first = user;
  // From here on requests go out as the second user, while `charge` still names the card of the
  // first. The card then counts as one that doesn't exist.
  await useSandbox(sandbox);
  expect(first.userId).toBeTruthy();
  expect(await firstValueFrom(requestCards())).toEqual([]);
  await expect(charge('123')).rejects.toMatchObject({ data: { mcode: 'RECORD_NOT_EXIST' } });
});

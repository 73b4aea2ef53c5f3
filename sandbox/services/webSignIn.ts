/*
 * Signs a browser in by way of the app. The page fetches a code as a picture and then keeps asking
 * for its state by token. The app's scan stores a nonce and returns that token encrypted; its
 * confirmation must bring back the token and a digest made with the nonce. Both steps work on the
 * same entry in a map in memory, which a reset empties, and the page learns of success from the
 * user set there.
 */
import { createCipheriv, createHash } from 'node:crypto';
import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import { renderSVG } from 'uqr';
import { MINUTE } from '@/lib/common/durations';
import { WEB_CODE_ENDED, WEB_SIGN_IN_PATHS, WEB_SIGN_IN_SCHEME } from '../../src/lib/account/wireWebSignIn';
import { servicePath } from '../../src/lib/common/wireHosts';
import type { Account } from '../accounts';
import { textField, UnfitField } from '../fields';
import { type Call, Refusal, Reply, type Service } from '../service';
import { randomText } from '../signIns';

const PATH = `${servicePath('accountWebHost')}/sign-in`;
const PAGE = join(__dirname, '..', 'pages', 'webSignIn.html');

const CODE_LIFE_MS = MINUTE;
/**
 * The nonce itself serves as the AES-256 key, which must be 32 bytes long; createCipheriv throws
 * on other lengths.
 */
const NONCE_LENGTH = 32;

/** A browser that shows a code and waits for somebody to scan it. */
interface Waiting {
  /**
   * The id is in the picture for whoever scans it. The token goes to the page, and to the app only
   * in encrypted form.
   */
  readonly id: string;
  readonly token: string;
  readonly browser: string;
  readonly endsAt: number;
  /** Nonce of the latest scan, and who made it. */
  scan?: { readonly account: Account; readonly nonce: string };
  /**
   * Set once by the confirmation. From then on the code counts as taken.
   */
  user?: Account;
}

const md5 = (text: string) => createHash('md5').update(text).digest('hex');

/** The sign-in page of the web site: the app scans its code, and signs the page in as its own user. */
export const webSignIn: Service = (routes, exchange) => {
  const { clock, signIns } = exchange;
  const all = new Map<string, Waiting>();
  exchange.onReset(() => all.clear());

  const open = ({ body }: Call, of?: Account): Waiting => {
    const waiting = all.get(textField(body, 'qrcode_id'));
    // Taken means that somebody has confirmed, or that another account has scanned. The same
    // account may scan again, which replaces its nonce.
    const isTaken = waiting?.user || (of && waiting?.scan && waiting.scan.account !== of);
    if (!waiting || isTaken || waiting.endsAt <= clock.now()) throw new Refusal(WEB_CODE_ENDED, 'The code has ended');
    return waiting;
  };

  routes.get(PATH, () => new Reply(readFileSync(PAGE), { 'content-type': 'text/html; charset=utf-8' }), {
    plain: true,
  });

  routes.post(
    `${PATH}/codes`,
    ({ headers }) => {
      const waiting: Waiting = {
        id: randomText(),
        token: randomText(),
        browser: browserOf(headers['user-agent']),
        endsAt: clock.now() + CODE_LIFE_MS,
      };
      all.set(waiting.id, waiting);
      // The time is in whole seconds, rounded down: an end at 90,500 ms gives t=90. The `v` added
      // below is the last 8 hex digits of the MD5 of this text, so it must be computed before
      // `&v=` is appended.
      const text = `${WEB_SIGN_IN_SCHEME}web/${waiting.id}?t=${Math.floor(waiting.endsAt / 1000)}`;
      const picture = renderSVG(`${text}&v=${md5(text).slice(-8)}`, { border: 2 });
      return { token: waiting.token, picture };
    },
    { bare: true },
  );

  /** The page asks this until somebody has signed in. */
  routes.get(
    `${PATH}/codes/:token`,
    ({ params }) => {
      const waiting = [...all.values()].find(({ token }) => token === params.token);
      // Tested before the time, so a page that asks late still hears of a sign-in confirmed within
      // the code's life. An unknown token is answered as 'ended', not with an error.
      if (waiting?.user) return { state: 'in', user: waiting.user.email || waiting.user.phone };
      return { state: waiting && waiting.endsAt > clock.now() ? 'waiting' : 'ended' };
    },
    { bare: true },
  );

  const host = servicePath('accountServiceHost');
  routes.post(
    host + WEB_SIGN_IN_PATHS.verify,
    (call) => {
      const waiting = open(call, call.account);
      const nonce = textField(call.body, 'nonce');
      if (nonce.length !== NONCE_LENGTH) throw new UnfitField('nonce', `${NONCE_LENGTH} characters`);
      waiting.scan = { account: call.account, nonce };
      // The first 16 characters of the nonce double as the initialization vector, so the app can
      // decrypt with nothing but the nonce it sent.
      const cipher = createCipheriv('aes-256-cbc', nonce, nonce.slice(0, 16));
      const { token, browser } = waiting;
      const text = JSON.stringify({ token, browser, ip_country: 'United States', ip_city: 'San Francisco' });
      return { data: { encrypt_data: cipher.update(text, 'utf8', 'base64') + cipher.final('base64') } };
    },
    { tokens: 'access' },
  );

  routes.post(
    host + WEB_SIGN_IN_PATHS.confirm,
    (call) => {
      const { account, body, headers } = call;
      // Checked again, as the code may have ended or been taken since the scan.
      const waiting = open(call, account);
      const accessToken = (headers.authorization ?? '').replace(/^Bearer /, '');
      if (textField(body, 'token') !== waiting.token) throw new UnfitField('token', 'the one of the code');
      // The digest covers the bare access token, without "Bearer ", then the code's id and the
      // nonce of the latest scan, joined without separators.
      if (textField(body, 'sign') !== md5(accessToken + waiting.id + waiting.scan?.nonce)) {
        throw new UnfitField('sign', 'the digest of access token, code and nonce');
      }
      if (typeof body.keep_login_state !== 'boolean') throw new UnfitField('keep_login_state', 'true or false');
      waiting.user = account;
      // The code's id serves as the device id, so each confirmed code counts as a device of its
      // own, named after the browser.
      signIns.open(account, { clientId: 'zorvik-us_web_v2_1', deviceId: waiting.id, name: waiting.browser });
      return {};
    },
    { tokens: 'access' },
  );
};

/** Device and browser of a request, as "DEVICE/BROWSER". */
function browserOf(agent = ''): string {
  // Without a match, or without the header at all, the text stays 'Other (-)'.
  const [device = 'Other (-)'] = /Windows|Mac OS X|Android|iPhone|Linux/.exec(agent) ?? [];
  const [browser = 'Other (-)'] = /Edg|Firefox|Chrome|Safari/.exec(agent) ?? [];
  return `${device}/${browser}`;
}

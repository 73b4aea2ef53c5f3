import { createHmac } from 'node:crypto';
import { MINUTE } from '@/lib/common/durations';
import { ACCESS_REFUSED, SIGNATURE_REFUSED, TRADING_REFUSED } from '@/lib/common/wireRefusals';
import type { Exchange } from './exchange';
import type { ReceivedRequest } from './receive';
import { Refusal, type RouteOptions, type TokenNeed } from './service';
import type { SignIn, Token, TokenKind } from './signIns';

const LATEST_SIGNATURE_MS = MINUTE;

type Needed = Exclude<TokenNeed, 'none'>;

/**
 * Tokens of the Authorization header in their order, which "|" separates there. Some callers leave out tokens that they
 * don't need, others send them empty.
 */
const FORMS: Record<Needed, readonly (readonly (TokenKind | '')[])[]> = {
  access: [['access']],
  spot: [['spot']],
  trader: [['trader']],
  spotOrTrader: [['trader'], ['spot']],
  accessAndSpot: [
    ['access', 'spot'],
    ['access', 'spot', ''],
    ['access', 'spot', '', ''],
  ],
  // Finds each token by its place, so a header needs all four.
  accessAndSpotByPlace: [['access', 'spot', '', '']],
  accessAndTrader: [
    ['access', 'trader'],
    ['access', '', '', 'trader'],
  ],
  full: [['access', 'spot', 'swap', 'trader']],
};

/** Checks tokens and signature as the route wants them. Returns the sign-in that they belong to. */
export function authorize(exchange: Exchange, request: ReceivedRequest, options: RouteOptions): SignIn | undefined {
  const need = options.tokens ?? (options.signed ? 'spot' : 'none');
  if (need === 'none') return undefined;
  const tokens = readTokens(exchange, request, need);
  if (options.signed) checkSignature(exchange, request, tokens);
  return tokens[0]?.signIn;
}

function readTokens(exchange: Exchange, request: ReceivedRequest, need: Needed): Token[] {
  const texts = (request.headers.authorization ?? '').replace(/^Bearer /, '').split('|');
  const tradeToken = request.headers['trade-token'];
  // One client sends the spot token in a header of its own, beside the bare access token.
  if (need === 'accessAndSpot' && tradeToken !== undefined) texts.push(tradeToken);
  const forms = FORMS[need].filter((positions) => positions.length === texts.length);
  const isGood = (kind: TokenKind | '', index: number) => !kind || exchange.signIns.find(kind, texts[index] ?? '');
  const form = forms.find((positions) => positions.every(isGood)) ?? forms[0] ?? FORMS[need][0] ?? [];
  const tokens: Token[] = [];
  for (const [index, kind] of form.entries()) {
    const text = texts[index];
    if (text === undefined) throw refusedToken(kind);
    if (!kind) continue;
    const token = exchange.signIns.find(kind, text);
    if (!token || (tokens[0] && token.signIn.account !== tokens[0].signIn.account)) throw refusedToken(kind);
    tokens.push(token);
  }
  return tokens;
}

function refusedToken(kind: TokenKind | ''): Refusal {
  return kind === 'access'
    ? new Refusal(ACCESS_REFUSED, 'The access token is missing or no longer valid')
    : new Refusal(TRADING_REFUSED, 'The trading token is missing or no longer valid');
}

function checkSignature(exchange: Exchange, request: ReceivedRequest, tokens: readonly Token[]): void {
  const { timestamp = '', signature = '' } = request.headers;
  if (!/^\d+$/.test(timestamp) || Math.abs(exchange.clock.now() - Number(timestamp)) > LATEST_SIGNATURE_MS) {
    throw new Refusal(SIGNATURE_REFUSED, 'The timestamp is missing or too far from the server time');
  }
  // With the spot token in its own header the whole address is signed, else the path and query alone.
  const address = 'trade-token' in request.headers ? `http://${request.headers.host}${request.url}` : request.url;
  const body = request.method === 'GET' || request.method === 'DELETE' ? '' : request.text;
  const signed = request.method + address + body + timestamp;
  if (!signingSecrets(exchange, tokens).some((secret) => sign(signed, secret) === signature)) {
    throw new Refusal(SIGNATURE_REFUSED, 'The signature does not fit the request');
  }
}

/**
 * Secrets that may have signed a call. The spot secret comes first; a call with the access token alone is signed with
 * any spot secret of its sign-in.
 */
function signingSecrets(exchange: Exchange, tokens: readonly Token[]): string[] {
  const token = tokens.find(({ kind }) => kind === 'spot') ?? tokens.find(({ kind }) => kind === 'trader');
  if (token) return [token.secret];
  return tokens.flatMap(({ signIn }) => exchange.signIns.good('spot', signIn).map(({ secret }) => secret));
}

export function sign(text: string, secret: string): string {
  return createHmac('sha256', secret).update(text).digest('base64');
}

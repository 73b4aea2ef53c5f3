import { isRecord } from '@/lib/common/isRecord';

export interface ScannedAddress {
  address: string;
  /** Text that tells who gets the coins, at an address that several users share. Without it, nobody gets them. */
  memo?: string;
}

/** Names that wallets use for the memo. */
const MEMO_NAMES = ['dt', 'tag', 'memo', 'memo_id'] as const;

const firstOf = (read: (name: string) => unknown): string | undefined => {
  const memos = MEMO_NAMES.map(read).filter((memo) => typeof memo === 'string' || typeof memo === 'number');
  return memos.map(String).find(Boolean);
};

/** Decodes a text. One that can't be decoded stays as it is: a label may hold a single "%". */
function decoded(text: string): string {
  try {
    return decodeURIComponent(text);
  } catch {
    return text;
  }
}

/**
 * Matches codes of Ethereum and similar chains. They can name a contract and its function, or the chain's number after
 * an "@".
 */
const CONTRACT_CALL = /^(?:pay-)?(0x[^@/]*)(?:@[^/]*)?(?:\/(.*))?$/i;

/**
 * Words in Stellar's payment codes, at the place where other codes have the address. "tx" stands for a whole
 * transaction.
 */
const STELLAR_REQUESTS = ['pay', 'tx'];

function fromLink(text: string): ScannedAddress {
  const colon = text.indexOf(':');
  const [target = '', query = ''] = (colon > 0 ? text.slice(colon + 1) : text).split('?');
  const members = query.split('&');
  // The value is everything behind the first "=", since a memo can hold a "=" too.
  const told = (name: string) => members.find((member) => member.startsWith(`${name}=`))?.slice(name.length + 1);
  const memo = firstOf((name) => decoded(told(name) ?? ''));
  if (colon > 0 && STELLAR_REQUESTS.includes(target)) return { address: decoded(told('destination') ?? ''), memo };
  const [, contract, call] = CONTRACT_CALL.exec(target) ?? [];
  // Coins sent to a token's contract are lost. The receiver is in the parameter "address".
  const receiver = call === 'transfer' ? decoded(told('address') ?? '') : '';
  return { address: call === undefined ? (contract ?? target) : receiver, memo };
}

/** Reads the address and the memo in a scanned code. Wallets write "coin:ADDRESS?amount=1&dt=123", or a JSON record. */
export function extractAddress(scanned: string): ScannedAddress {
  try {
    const value: unknown = JSON.parse(scanned);
    if (isRecord(value) && typeof value.address === 'string') {
      const { address, memo } = fromLink(value.address);
      return { address, memo: firstOf((name) => value[name]) ?? memo };
    }
  } catch {
    // Most scanned codes aren't JSON: `fromLink` reads them.
  }
  return fromLink(scanned);
}

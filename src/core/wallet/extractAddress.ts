import { isRecord } from '@/lib/common/isRecord';

export interface ScannedAddress {
  address: string;
  /** Without it, coins at a shared address belong to nobody. */
  memo?: string;
}

/** What wallets call it. */
const MEMO_NAMES = ['dt', 'tag', 'memo', 'memo_id'] as const;

const firstOf = (read: (name: string) => unknown): string | undefined => {
  const memos = MEMO_NAMES.map(read).filter((memo) => typeof memo === 'string' || typeof memo === 'number');
  return memos.map(String).find(Boolean);
};

/** A label may hold a bare "%". */
function decoded(text: string): string {
  try {
    return decodeURIComponent(text);
  } catch {
    return text;
  }
}

/** On Ethereum and its like a code can name a contract and what it is to do, or the chain's number behind an "@". */
const CONTRACT_CALL = /^(?:pay-)?(0x[^@/]*)(?:@[^/]*)?(?:\/(.*))?$/i;

/** What Stellar's codes for payments name where others have the address. With "tx" they hold a whole transaction. */
const STELLAR_REQUESTS = ['pay', 'tx'];

function fromLink(text: string): ScannedAddress {
  const colon = text.indexOf(':');
  const [target = '', query = ''] = (colon > 0 ? text.slice(colon + 1) : text).split('?');
  const members = query.split('&');
  // The whole rest: a memo can hold "=" itself.
  const told = (name: string) => members.find((member) => member.startsWith(`${name}=`))?.slice(name.length + 1);
  const memo = firstOf((name) => decoded(told(name) ?? ''));
  if (colon > 0 && STELLAR_REQUESTS.includes(target)) return { address: decoded(told('destination') ?? ''), memo };
  const [, contract, call] = CONTRACT_CALL.exec(target) ?? [];
  // Coins that are sent to a token's contract are gone: who gets them is told as its "address".
  const receiver = call === 'transfer' ? decoded(told('address') ?? '') : '';
  return { address: call === undefined ? (contract ?? target) : receiver, memo };
}

/** Where a scanned code sends coins. Wallets write "coin:ADDRESS?amount=1&dt=123" or a record. */
export function extractAddress(scanned: string): ScannedAddress {
  try {
    const value: unknown = JSON.parse(scanned);
    if (isRecord(value) && typeof value.address === 'string') {
      const { address, memo } = fromLink(value.address);
      return { address, memo: firstOf((name) => value[name]) ?? memo };
    }
  } catch {
    // Most codes are no records.
  }
  return fromLink(scanned);
}

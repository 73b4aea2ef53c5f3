import type { LinkExit } from 'react-native-plaid-link-sdk';

export const canLinkBank: boolean = true;

export interface BankLinkRequest {
  /** Token that admits the user to the vendor's screens, once. */
  token: string;
  /** Address where the test build's stand-in reports a linked account. */
  testUrl: string;
}

/** The vendor's facts about a newly linked account. */
export interface NewBankLink {
  publicToken: string;
  institution?: { id: string; name: string };
  account?: { id: string; name?: string; mask?: string };
}

/** The way in which the user left the vendor's screens. After `failed`, `message` tells why, if the vendor does. */
export type BankLinkEnd = { end: 'linked'; link: NewBankLink } | { end: 'left' } | { end: 'failed'; message?: string };

/** Longest wait (ms) for the vendor's screens: without a network they never get ready, and the kit reports nothing. */
const LONGEST_LOAD = 30_000;

const failed = (message?: string): BankLinkEnd => ({ end: 'failed', message: message || undefined });

function endOf({ error }: LinkExit): BankLinkEnd {
  return error ? failed(error.displayMessage || error.errorMessage) : { end: 'left' };
}

/**
 * Gets the vendor's screens ready, on which the user links a bank account. Answers a function that opens them over the
 * app and settles when the user leaves them. The kit loads with the first press.
 */
export async function prepareBankLink({ token }: BankLinkRequest): Promise<() => Promise<BankLinkEnd>> {
  const { createPlaidLinkSession } = await import('react-native-plaid-link-sdk');
  let end = (_: BankLinkEnd) => {};
  const ended = new Promise<BankLinkEnd>((resolve) => {
    end = resolve;
  });
  const loading = createPlaidLinkSession({
    token,
    onSuccess: ({ publicToken, metadata: { institution, accounts } }) => {
      const [account] = accounts;
      end({ end: 'linked', link: { publicToken, institution, account } });
    },
    onExit: (exit) => end(endOf(exit)),
    onEvent: () => {},
  });
  const patience = setTimeout(() => end(failed()), LONGEST_LOAD);
  // A token that the vendor refuses ends the session before it is ready.
  const session = await Promise.race([loading, ended.then(() => undefined)]).finally(() => clearTimeout(patience));
  return async () => {
    await session?.open();
    return ended;
  };
}

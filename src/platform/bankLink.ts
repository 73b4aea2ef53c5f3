import type { LinkExit } from 'react-native-plaid-link-sdk';

export interface BankLinkRequest {
  /** Admits the user to the vendor's screens, once. */
  token: string;
  /** Where the test build's stand-in tells that somebody has linked an account. */
  testUrl: string;
}

/** What the vendor tells of the account. */
export interface NewBankLink {
  publicToken: string;
  institution?: { id: string; name: string };
  account?: { id: string; name?: string; mask?: string };
}

/** How the vendor's screens were left. After `failed` people may not know why: `message` tells it, if the vendor does. */
export type BankLinkEnd = { end: 'linked'; link: NewBankLink } | { end: 'left' } | { end: 'failed'; message?: string };

/** Without a network the vendor's screens never get ready, and nobody is told. */
const LONGEST_LOAD = 30_000;

const failed = (message?: string): BankLinkEnd => ({ end: 'failed', message: message || undefined });

function endOf({ error }: LinkExit): BankLinkEnd {
  return error ? failed(error.displayMessage || error.errorMessage) : { end: 'left' };
}

/**
 * Gets the vendor's screens ready, on which people link their bank account. Answers how to open them: from then on they
 * lie over the app until they are left. The kit is loaded with the first press.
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

import { AccountManager } from '@/core/account/AccountManager';
import { readStoredAccount } from '@/core/account/storedAccount';
import { isOwnPage } from '@/core/host/ownPages';
import { anything, oneOf, recordOf, text } from '@/lib/common/readers';
import type { WebPageMessage } from '@/platform/webPage';

/** Events by which web pages ask the app for something. */
export const WebViewEventName = {
  SHARE: 'share',
  LoginStatusAsync: 'LoginStatusAsync',
  closeWebView: 'closeWebView',
  navigate: 'wvNavigate',
  setTitle: 'wvSetTitle',
  resetMfaKyc: 'wvResetMfaKyc',
  signInV2: 'wvSignInV2',
  migrateApply: 'wvMigrateApply',
  reCreateOrder: 'wvReCreateOrder',
} as const;

export interface WebPageEvent {
  eventName: string;
  data: unknown;
  /** Sends an answer to the page. */
  postMessage: (eventName: string, data?: unknown) => void;
}

/**
 * Script that runs in the page. It forwards what the page posts to itself, and tells the page's title now and whenever
 * it changes.
 */
export const BRIDGE_SCRIPT = `
  const app = window.ReactNativeWebView;
  const post = window.postMessage.bind(window);
  window.postMessage = (message, ...rest) => {
    if (typeof message === 'string') app.postMessage(message);
    if (rest.length > 0) post(message, ...rest);
  };
  const tellTitle = () => app.postMessage(JSON.stringify({ type: '$docInfo', data: { title: document.title } }));
  tellTitle();
  const title = document.querySelector('title');
  if (title) new MutationObserver(tellTitle).observe(title, { childList: true, characterData: true, subtree: true });
`;

const readNotice = recordOf({ type: oneOf(['$docInfo']), data: recordOf({ title: text }, 'title') }, 'type', 'data');
const readEvent = recordOf({ eventName: text, data: anything }, 'eventName');
const readTitle = recordOf({ title: text }, 'title');

function parsed(message: string): unknown {
  try {
    return JSON.parse(message);
  } catch {
    return undefined;
  }
}

/** The signed-in user and their tokens; nothing if nobody is signed in. Only for our own pages. */
async function signInAnswer(): Promise<string | undefined> {
  const [tokens, stored] = await Promise.all([AccountManager.shared.loadTokens(), readStoredAccount()]);
  const { access, refresh } = tokens.all;
  if (!access || !refresh || !stored?.userId) return undefined;
  const { favoriteSymbols, ...account } = stored;
  return JSON.stringify({ token: { access, refresh }, account });
}

/** What the app does for the events of a page. */
export interface BridgeActions {
  setTitle: (title: string) => void;
  close: () => void;
  share: (data: unknown) => void;
  navigate: (data: unknown) => void;
  verifyFace: (data: unknown, onComplete: () => void) => void;
  onEvent?: (event: WebPageEvent) => void;
}

/**
 * Handles a message from a web page. Any page may set its title and close itself. All else is done only for our own
 * pages, and only while one of them is shown.
 */
export function handleMessage({ text: message, from, page, reply }: WebPageMessage, actions: BridgeActions): void {
  const content = parsed(message);
  const notice = readNotice(content);
  if (notice) {
    actions.setTitle(notice.data.title);
    return;
  }
  const event = readEvent(content);
  if (!event) return;
  const { eventName, data = {} } = event;
  const title = eventName === WebViewEventName.setTitle ? readTitle(data)?.title : undefined;
  if (title !== undefined) actions.setTitle(title);
  if (eventName === WebViewEventName.closeWebView) actions.close();

  if (!isOwnPage(from) || !isOwnPage(page)) return;
  const postMessage = (name: string, told?: unknown) => reply(JSON.stringify({ eventName: name, data: told }));
  switch (eventName) {
    case WebViewEventName.SHARE:
      actions.share(data);
      break;
    case WebViewEventName.LoginStatusAsync:
      void signInAnswer().then((answer) => answer && reply(answer));
      break;
    case WebViewEventName.navigate:
      actions.navigate(data);
      break;
    case WebViewEventName.resetMfaKyc:
      actions.verifyFace(data, () => postMessage(eventName, 'complete'));
      break;
  }
  actions.onEvent?.({ eventName, data, postMessage });
}

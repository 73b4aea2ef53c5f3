import type { WebPageEvent } from './bridge';

export interface WebPageParams {
  url: string;
  /** Title until the page tells its own. */
  title?: string;
  /** Asks for the current page, not for a copy that a server on the way has kept. */
  noCache?: boolean;
  /** Script that runs in the page after the app's own. Only on phones. */
  injectedJavascript?: string;
  /** Message that the page gets each time it has loaded, instead of language and theme. */
  onLoadEndForH5Data?: string;
  /** Called with each event of our own pages, after the app has handled it. */
  onMessageCallback?: (event: WebPageEvent) => void;
  /** Called with all messages of the page as they are. The app doesn't handle them then. */
  onMessageFromParent?: (text: string) => void;
}

declare module '@/core/navigation/routes' {
  interface RouteParams {
    webview: WebPageParams;
  }
}

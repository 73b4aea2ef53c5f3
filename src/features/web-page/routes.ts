import type { WebPageEvent } from './bridge';

export interface WebPageParams {
  url: string;
  /** Until the page tells its own. */
  title?: string;
  /** Asks for the page as it is now, not as a server on the way has kept it. */
  noCache?: boolean;
  /** Runs in the page after the app's own script; on phones only. */
  injectedJavascript?: string;
  /** What the page is told each time that it has loaded, in place of language and theme. */
  onLoadEndForH5Data?: string;
  /** Hears of every event of our own pages, after the app has done its part. */
  onMessageCallback?: (event: WebPageEvent) => void;
  /** Gets all that the page says, as it says it; nothing else happens then. */
  onMessageFromParent?: (text: string) => void;
}

declare module '@/core/navigation/routes' {
  interface RouteParams {
    webview: WebPageParams;
  }
}

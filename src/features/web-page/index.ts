export { type WebPageEvent, WebViewEventName } from './bridge';
export { WebViewPage } from './lazyScreens';

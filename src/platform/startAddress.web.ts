import { takesTestMessages } from './testMessages.web';

const { origin, pathname, search, href } = window.location;

/** Address of the page; `undefined` for the app's own address without a path or query. */
export const readStartAddress = async (): Promise<string | undefined> =>
  pathname === '/' && !search ? undefined : href;

/** Takes the address out of the browser's history: a reload would follow it again. */
export const forgetStartAddress = (): void => history.replaceState(history.state, '', '/');

/** Does nothing in browsers: an address that is opened later gets a page of its own. */
export const onAddress =
  (_react: (address: string) => void): (() => void) =>
  () => {};

export const pageOrigin = (): string => origin;

/** Whether messages can reach the page while it runs: only those of the test build can. */
export const staysReachable = takesTestMessages;

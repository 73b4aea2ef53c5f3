import { takesTestMessages } from './testMessages.web';

const { origin, pathname, search, href } = window.location;

/** The page's own address, when it says more than that the app is here. */
export const readStartAddress = async (): Promise<string | undefined> =>
  pathname === '/' && !search ? undefined : href;

/** A reload would follow it again. */
export const forgetStartAddress = (): void => history.replaceState(history.state, '', '/');

/** What is opened later is opened in a page of its own. */
export const onAddress =
  (_react: (address: string) => void): (() => void) =>
  () => {};

export const pageOrigin = (): string => origin;

/** Pages are reached by nothing but messages of the test build. */
export const staysReachable = takesTestMessages;

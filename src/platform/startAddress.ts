import { Linking } from 'react-native';
import { wasReloaded } from './reload';

/** Address of the link that started the app, if one did. */
export async function readStartAddress(): Promise<string | undefined> {
  if (await wasReloaded()) return undefined;
  return (await Linking.getInitialURL()) ?? undefined;
}

/** Does nothing on phones: after a reload, `readStartAddress` leaves the address out by itself. */
export const forgetStartAddress = (): void => {};

/** Calls back with each address that is opened while the app runs. Answers a function that ends this. */
export function onAddress(react: (address: string) => void): () => void {
  const listening = Linking.addEventListener('url', ({ url }) => react(url));
  return () => listening.remove();
}

/** Origin of the web page that the app runs in; `undefined` on phones. */
export const pageOrigin = (): string | undefined => undefined;

/** Whether links or messages can reach the app while it runs. */
export const staysReachable = (): boolean => true;

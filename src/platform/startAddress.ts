import { Linking } from 'react-native';
import { wasReloaded } from './reload';

/** The address that started the app, if one did. */
export async function readStartAddress(): Promise<string | undefined> {
  if (await wasReloaded()) return undefined;
  return (await Linking.getInitialURL()) ?? undefined;
}

/** The system names it once. */
export const forgetStartAddress = (): void => {};

/** Calls back with each address that is opened while the app runs. Answers how to end that. */
export function onAddress(react: (address: string) => void): () => void {
  const listening = Linking.addEventListener('url', ({ url }) => react(url));
  return () => listening.remove();
}

/** The address of the page that the app runs in; phones have none. */
export const pageOrigin = (): string | undefined => undefined;

/** Whether something can reach the app while it runs. */
export const staysReachable = (): boolean => true;

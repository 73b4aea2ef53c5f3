import { Linking } from 'react-native';

/** What stands behind the "?" of the address that brought the user here. */
export const readStartQuery = async (): Promise<string> => (await Linking.getInitialURL())?.split('?')[1] ?? '';

/** A phone hands each address over once. */
export const forgetStartQuery = (): void => {};

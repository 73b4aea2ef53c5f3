import { Linking } from 'react-native';

/** Whether an app for addresses of this scheme is installed. */
export const hasAppFor = (scheme: string): Promise<boolean> => Linking.canOpenURL(scheme).catch(() => false);

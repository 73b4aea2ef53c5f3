import { Linking } from 'react-native';

/** Whether the device has an app that opens addresses of this scheme. */
export const hasAppFor = (scheme: string): Promise<boolean> => Linking.canOpenURL(scheme).catch(() => false);

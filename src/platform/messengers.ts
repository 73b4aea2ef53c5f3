import { Platform } from 'react-native';

/** Android's names of the messengers that a picture can be sent to directly. They must also stand in `app.json`. */
const PACKAGES = { WhatsApp: 'com.whatsapp', Telegram: 'org.telegram.messenger' } as const;

export type Messenger = keyof typeof PACKAGES;

const messengers = Object.keys(PACKAGES) as Messenger[];

/**
 * Messengers on this phone. Empty on iPhones: an app can't choose a messenger there, but the share sheet offers them.
 */
export async function installedApp(): Promise<readonly Messenger[]> {
  if (Platform.OS !== 'android') return [];
  const { default: kit } = await import('react-native-share');
  const isThere = await Promise.all(
    messengers.map((name) =>
      kit.isPackageInstalled(PACKAGES[name]).then(
        ({ isInstalled }) => isInstalled,
        () => false,
      ),
    ),
  );
  return messengers.filter((_, place) => isThere[place]);
}

/** Opens a messenger with the picture, where the user chooses whom to send it to. */
export async function shareImage(picture: string, messenger: Messenger): Promise<void> {
  const { default: kit, Social } = await import('react-native-share');
  const social = messenger === 'WhatsApp' ? Social.Whatsapp : Social.Telegram;
  await kit.shareSingle({ social, url: picture, type: 'image/jpeg', useInternalStorage: true });
}

import { Platform } from 'react-native';

/** Android's names of the messengers that a picture can go straight to. `app.json` names them too. */
const PACKAGES = { WhatsApp: 'com.whatsapp', Telegram: 'org.telegram.messenger' } as const;

export type Messenger = keyof typeof PACKAGES;

const messengers = Object.keys(PACKAGES) as Messenger[];

/** Those that are on this phone. An iPhone's own share sheet offers them: there apps can't choose for people. */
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

/** Opens a messenger with the picture, for people to choose whom they send it to. */
export async function shareImage(picture: string, messenger: Messenger): Promise<void> {
  const { default: kit, Social } = await import('react-native-share');
  const social = messenger === 'WhatsApp' ? Social.Whatsapp : Social.Telegram;
  await kit.shareSingle({ social, url: picture, type: 'image/jpeg', useInternalStorage: true });
}

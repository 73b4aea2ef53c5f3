import type { openAppRoute } from '@/core/navigation/openAppRoute';
import { MainRouterName, type StackRoute } from '@/core/navigation/routes';
import { DATA_REPORT_CHANNEL } from '@/core/reports/ReportManager';
import type { MessageKey } from '@/locales/en';
import type { IconName } from '@/ui/icons/Icon';

type AppRoute = Parameters<typeof openAppRoute>[0];

export interface HomeEntry {
  /** Name of the entry in reports and in stored marks. */
  name: string;
  title: MessageKey;
  icon: IconName;
  needsSignIn: boolean;
  /** Page that opens after the sign-in, if not the home tab. */
  wayOn?: StackRoute;
  isFree?: boolean;
  /** Marks the entry as new until it has been used; another version marks it again. */
  newTagVersion?: string;
  /** Screen or sheet that the entry opens. */
  opens: AppRoute | 'deposit' | 'sendReceive';
}

const screen = (name: string, from: string, params?: object): AppRoute => ({
  name,
  params: { ...params },
  report: {
    key: 'app_home_entries',
    channel: [DATA_REPORT_CHANNEL.enumMixpanel, DATA_REPORT_CHANNEL.enumFirebase],
    from_app: from,
  },
});

const ENTRIES: readonly HomeEntry[] = [
  {
    name: 'Buy Crypto',
    title: 'home_entry_buy_crypto',
    icon: 'card',
    needsSignIn: true,
    opens: screen(MainRouterName.BuyCryptoChooseAsset, 'buy_crypto', { app_enter_from: 'home_entry' }),
  },
  { name: 'Deposit', title: 'home_entry_deposit', icon: 'dollar', needsSignIn: true, isFree: true, opens: 'deposit' },
  {
    name: 'Send & Receive',
    title: 'balance_send_and_receive',
    icon: 'swapVertical',
    needsSignIn: true,
    opens: 'sendReceive',
  },
];

const EARN: HomeEntry = {
  name: 'Earn',
  title: 'home_entry_earn',
  icon: 'percent',
  needsSignIn: true,
  wayOn: 'FMStakingPage',
  newTagVersion: '20240812',
  opens: screen('FMStakingPage', 'earn'),
};

const SUPPORT: HomeEntry = {
  name: 'Support',
  title: 'home_entry_support',
  icon: 'headset',
  needsSignIn: false,
  opens: screen(MainRouterName.SupportPage, 'support'),
};

/** Entries on the home page. Accounts of the first edition can't earn, so they get support in place of that entry. */
export const homeEntries = (isFirstEdition: boolean): readonly HomeEntry[] => [
  ...ENTRIES,
  isFirstEdition ? SUPPORT : EARN,
];

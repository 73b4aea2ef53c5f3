/*
 * Builds the buttons that lead from the bot list to creating a bot, the history and the bot data.
 * Each press passes the sign-in check first; creating a bot then also depends on whether an email
 * must be bound.
 */
import { useAccountBindEmail, useAccountInfo, useGotoSignInOrSignUp } from '@/core/account/useAccount';
import { CloudStats } from '@/core/config/CloudStats';
import { useStr } from '@/core/i18n/useTranslators';
import { navigate } from '@/core/navigation/navigate';
import { MainRouterName } from '@/core/navigation/routes';
import { useEmailBindSheet } from '@/features/security';
import type { IconName } from '@/ui/icons/Icon';
import { createBot } from '../openBot';
import { ActiveTabIndex } from '../routes';
import { botIds } from '../testIds';

interface Entry {
  testID: string;
  title: string;
  icon: IconName;
  onPress: () => void;
}

/** Buttons that lead on from the list of bots. Visitors have to sign in first. */
export function useBotEntries(): [create: Entry, ...others: Entry[]] {
  const $st = useStr();
  const { userId } = useAccountInfo();
  const signIn = useGotoSignInOrSignUp();
  // Without a `userId`, the press opens sign-in and `open` is dropped: it isn't handed on to run
  // afterwards.
  const asUser = (open: () => void) => () => (userId ? open() : signIn({ params: { lastScreen: 'bot' } }));
  const [mustBindEmail] = useAccountBindEmail();
  const askForEmail = useEmailBindSheet();
  const create = () => {
    if (!mustBindEmail) createBot();
    else
      askForEmail(() => {
        // Read when the callback runs, not when the sheet opens.
        if (CloudStats.shared.showTradeAlert) createBot();
      });
  };
  // Creation must stay first, as the return type promises callers that entry by position.
  return [
    { testID: botIds.create, title: $st('bot_entry_create'), icon: 'plus', onPress: asUser(create) },
    {
      testID: botIds.history,
      title: $st('bot_entry_history'),
      icon: 'clock',
      onPress: asUser(() => navigate(MainRouterName.HistoryOrder, { position: ActiveTabIndex.bot })),
    },
    {
      testID: botIds.data,
      title: $st('bot_page_v4_data'),
      icon: 'lineChart',
      onPress: asUser(() => navigate(MainRouterName.BotDataPage)),
    },
  ];
}

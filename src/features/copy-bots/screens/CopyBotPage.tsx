/*
 * Builds the page of a bot that can be copied. It loads the bot and the user's copies by the ids
 * of the route, and shows the tabs and the copy bar once the bot is known. The tabs are fixed
 * objects whose components take no props from here, so bot and copies reach them through the
 * `ShownBot` context. Apart from that, effects mark a notification as read, report the visit, and
 * close the page again under V1.
 */
import { createContext, useContext, useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import { useAppEnvVersion } from '@/core/host/HostConfigInitManager';
import { useStr } from '@/core/i18n/useTranslators';
import { useRouteParams } from '@/core/navigation/hooks';
import { useAppSelector } from '@/core/store/AppState';
import type { LiveData } from '@/core/useLive';
import { type BotTab, BotTabs } from '@/features/bots';
import { markNotificationRead } from '@/lib/account/notifications';
import { canBeCopied } from '@/lib/trade/api/copyTerms';
import type { CopyBot } from '@/lib/trade/api/copyTradeReads';
import type { BotOrder } from '@/lib/trade/orderModel/ExchangeOrder';
import { ExchangeOrderType } from '@/lib/trade/wireOrderTypes';
import { ComingSoon } from '@/ui/ComingSoon';
import { useGoBack } from '@/ui/headers/NavigationHeader';
import { TitledPage } from '@/ui/layout/TitledPage';
import { Loaded } from '@/ui/loading/Loaded';
import { toast } from '@/ui/overlays/toast';
import { copyReports } from '../copyReports';
import { feedParts } from '../feedParts';
import { BotTabPage } from '../page/BotTabPage';
import { CopyBar } from '../page/CopyBar';
import { OwnCopiesPage } from '../page/OwnCopiesPage';
import { ShareBotButton } from '../page/ShareBotButton';
import { useCopiesOf, useCopyBot } from '../page/useCopyBot';
import { CopyBotTab, FROM_SHARE, OWN_TAB } from '../routes';
import { copyIds } from '../testIds';

/** Time after which the page closes where it isn't offered (ms). */
const LEAVES_AFTER = 200;

const styles = StyleSheet.create({
  // The two buttons are wider than the place beside the title, so they are aligned at its right end.
  actions: { flexDirection: 'row', alignItems: 'center', justifyContent: 'flex-end', paddingRight: 12 },
});

/**
 * The bot is loaded by the time this is provided. The copies may still be on their way, so they
 * are passed with their loading state.
 */
interface Shown {
  bot: CopyBot;
  copies: LiveData<readonly BotOrder[]>;
}

/**
 * Undefined outside the provider, where the tabs draw nothing.
 */
const ShownBot = createContext<Shown | undefined>(undefined);

function BotPart() {
  const shown = useContext(ShownBot);
  return shown && <BotTabPage {...shown} />;
}

function OwnPart() {
  const shown = useContext(ShownBot);
  return shown && <OwnCopiesPage {...shown} />;
}

function CommentsPart() {
  const { Comments } = feedParts();
  // Must stay above the early return, since hooks have to run in the same order on each render.
  const shown = useContext(ShownBot);
  if (!Comments) return <ComingSoon />;
  return shown && <Comments bot={shown.bot} />;
}

/**
 * These tabs are created once, outside the component. The page looks for the wanted tab with
 * `includes`, which compares objects by identity, so tabs built anew in a render wouldn't be
 * found.
 */
const BOT: BotTab = { name: 'bot', title: 'copy_tab_bot', testID: copyIds.pageTab('bot'), component: BotPart };
const OWN: BotTab = { name: OWN_TAB, title: 'copy_tab_own', testID: copyIds.pageTab('own'), component: OwnPart };
const COMMENTS: BotTab = {
  name: 'comments',
  title: 'copy_tab_comments',
  testID: copyIds.pageTab('comments'),
  component: CommentsPart,
};

/**
 * Maps the number in the route to a tab. It isn't the place in the bar: comments have number 2,
 * but come second when the user's own tab is left out.
 */
const TABS: Record<CopyBotTab, BotTab> = {
  [CopyBotTab.bot]: BOT,
  [CopyBotTab.own]: OWN,
  [CopyBotTab.comments]: COMMENTS,
};

/** Page of a bot that can be copied, with the user's copies of it. */
export default function CopyBotPage() {
  const params = useRouteParams<'BotFeedDetail'>();
  const { qvOrderId = '', qvOrderType = ExchangeOrderType.gridV4, defaultIndex, messageId, from } = params;
  const bot = useCopyBot({ qvOrderId, qvOrderType });
  const copies = useCopiesOf({ qvOrderId, qvOrderType });
  const isSignedIn = useAppSelector(({ accountInfo }) => accountInfo.userId !== undefined);
  // Runs again on signing in, so a notification opened while signed out is marked once the user is
  // known.
  useEffect(() => {
    if (isSignedIn && messageId) markNotificationRead(messageId);
  }, [isSignedIn, messageId]);
  // A visit by a shared link makes two reports, first the opened link, then the visit. Both are
  // made again if the route changes to another bot.
  useEffect(() => {
    const named = { qv_order_id: qvOrderId, qv_order_type: qvOrderType };
    if (from === FROM_SHARE) copyReports.share('open', named);
    copyReports.enter(named);
  }, [from, qvOrderId, qvOrderType]);
  const $st = useStr();
  const { isV1 } = useAppEnvVersion();
  const goBack = useGoBack();
  // biome-ignore lint/correctness/useExhaustiveDependencies: said once, as the page opens
  useEffect(() => {
    if (!isV1) return;
    toast($st('copy_not_for_everybody'));
    const leaving = setTimeout(goBack, LEAVES_AFTER);
    // Without this, a user who leaves within the 200 ms would be taken back a second time, from
    // the page they went to.
    return () => clearTimeout(leaving);
  }, [isV1]);
  const { Menu } = feedParts();
  const hasCopies = isSignedIn && canBeCopied(qvOrderType);
  const tabs = hasCopies ? [BOT, OWN, COMMENTS] : [BOT, COMMENTS];
  // `??` lets tab 0 through. If `defaultIndex` is 1 while nobody is signed in, `OWN` is wanted but
  // missing from `tabs`, and the bot's tab opens instead.
  const wanted = TABS[defaultIndex ?? CopyBotTab.bot];
  return (
    <TitledPage
      title={bot.data?.bot_name}
      rightComponent={
        bot.data && (
          <View style={styles.actions}>
            <ShareBotButton bot={bot.data} />
            {Menu && <Menu bot={bot.data} />}
          </View>
        )
      }
    >
      <Loaded of={bot} refused={$st('bot_not_found')}>
        {(known) => (
          <ShownBot value={{ bot: known, copies }}>
            <BotTabs tabs={tabs} initial={tabs.includes(wanted) ? wanted.name : BOT.name} />
            <CopyBar bot={known} copies={copies.data ?? []} />
          </ShownBot>
        )}
      </Loaded>
    </TitledPage>
  );
}

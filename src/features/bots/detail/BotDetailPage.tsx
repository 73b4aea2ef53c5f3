import { useEffect, useMemo } from 'react';
import { ScrollView } from 'react-native';
import { interval } from 'rxjs';
import { signedInUserId } from '@/core/account/signedInUser';
import { useStr } from '@/core/i18n/useTranslators';
import { useRouteParams } from '@/core/navigation/hooks';
import { useBot } from '@/core/orders/liveOrderHooks';
import { type BotOrder, isBotType } from '@/lib/trade/orderModel/ExchangeOrder';
import { ComingSoon } from '@/ui/ComingSoon';
import { NavigationRight } from '@/ui/headers/NavigationHeader';
import { TitledPage } from '@/ui/layout/TitledPage';
import { ListNotice } from '@/ui/lists/ListNotice';
import { Loaded } from '@/ui/loading/Loaded';
import { botTitle } from '../botTitle';
import { BotCard } from '../card/BotCard';
import { useBotActions } from '../hooks/useBotActions';
import { useBotView } from '../hooks/useBotView';
import { usePraise } from '../hooks/usePraise';
import { existingBotsOf, isBot, nameOfBot } from '../kinds';
import { BotViewLoading } from '../parts/BotViewLoading';
import type { BotPageParams } from '../routes';
import { botIds } from '../testIds';
import { FromCopyTradeContext } from './fromCopyTrade';

/** Button for the actions on a bot that its page doesn't show. */
function MoreButton({ bot }: { bot: BotOrder }) {
  const $st = useStr();
  const { openMore } = useBotActions(bot);
  return (
    openMore && (
      <NavigationRight
        icon="more"
        testID={botIds.pageMore}
        accessibilityLabel={`${$st('fsa_action_sheet_more')}: ${botTitle(bot)}`}
        onPress={openMore}
      />
    )
  );
}

interface DetailProps extends Pick<BotPageParams, 'defaultIndex'> {
  bot: BotOrder;
  reload: () => void;
}

function Detail({ bot, reload, defaultIndex = 0 }: DetailProps) {
  const view = useBotView(bot.orderType);
  usePraise(useMemo(() => [bot], [bot]));
  if (!view) return <BotViewLoading />;
  if (view.Detail) return <view.Detail bot={bot} reload={reload} position={defaultIndex} />;
  return (
    <ScrollView>
      <BotCard bot={bot} />
    </ScrollView>
  );
}

const READ_EVERY = 10_000;

function PageOfBot({ orderId, orderType, orderInfo, fromCopyTrade = false, defaultIndex }: BotPageParams) {
  const $st = useStr();
  const { data, failure, reload } = useBot({ orderId, orderType });
  const known = data?.gridOrder ?? orderInfo;
  const bot = known && isBot(known) ? known : undefined;
  const name = bot && nameOfBot(bot);
  // A link can also name somebody else's bot. Lists hand over the bot itself, and know whose it is.
  const isOfOthers = fromCopyTrade || (!orderInfo && bot !== undefined && String(bot.userId) !== signedInUserId());
  // The exchange sends news only about the user's own bots: others are read again for as long as they run.
  const isUntold = isOfOthers && bot?.isRunning === true;
  useEffect(() => {
    if (!isUntold) return;
    const reading = interval(READ_EVERY).subscribe(reload);
    return () => reading.unsubscribe();
  }, [isUntold, reload]);
  return (
    <FromCopyTradeContext value={isOfOthers}>
      <TitledPage
        title={bot && `${botTitle(bot)} ${name ? $st(name) : ''}`}
        rightComponent={bot && <MoreButton bot={bot} />}
      >
        <Loaded of={{ data: bot, failure, reload }} refused={$st('bot_not_found')}>
          {(shown) => <Detail bot={shown} reload={reload} defaultIndex={defaultIndex} />}
        </Loaded>
      </TitledPage>
    </FromCopyTradeContext>
  );
}

/** Page for a link that names no bot: anybody can write a link, and an old one can name a type that is gone. */
function NoSuchBot() {
  const $st = useStr();
  return (
    <TitledPage title={undefined}>
      <ListNotice text={$st('bot_no_such')} gap={20} />
    </TitledPage>
  );
}

/** Links to recurring buys name the bot by the service's own parameters. */
type LinkParams = Partial<Record<'qv_order_id' | 'qv_order_type', string>>;

/**
 * Page of one bot of any type, running or closed, as the exchange has it. Its content is the `Detail` of the bot's
 * type.
 */
export default function BotDetailPage() {
  const { qv_order_id, qv_order_type, ...params } = useRouteParams<BotPageParams & LinkParams>();
  const { orderId = qv_order_id, orderType = qv_order_type } = params;
  if (!orderId || !isBotType(orderType)) return <NoSuchBot />;
  if (!existingBotsOf(orderType)) return <ComingSoon />;
  // The key makes the page begin anew for each bot. A link that opens over this page only changes its parameters, and
  // the next bot may belong to somebody else.
  return <PageOfBot key={orderId} {...params} orderId={orderId} orderType={orderType} />;
}

import type { ComponentType } from 'react';
import { useStr } from '@/core/i18n/useTranslators';
import { useExchangeSymbolData } from '@/core/market/symbolHooks';
import { useRouteParams } from '@/core/navigation/hooks';
import { useBot } from '@/core/orders/liveOrderHooks';
import { coinsOfOrder } from '@/lib/bot-trading/rebalance/portfolio';
import type { ExchangeOrder } from '@/lib/trade/orderModel/ExchangeOrder';
import { ExchangeOrderType } from '@/lib/trade/wireOrderTypes';
import type { MessageKey } from '@/locales/en';
import { NavigationHeader } from '@/ui/headers/NavigationHeader';
import { FormPage } from '@/ui/layout/FormPage';
import { Loaded } from '@/ui/loading/Loaded';
import { MarketsPending } from '@/ui/loading/MarketsPending';
import type { Coins } from '../coins/portfolioChanges';
import { isRebalance, type Rebalance } from '../rebalanceBot';

const BODY = { gap: 18, paddingHorizontal: 16 };

export interface EditFormProps {
  bot: Rebalance;
  /** The bot's coins, without those that aren't traded any more. */
  coins: Coins;
}

interface Props {
  title: MessageKey;
  Form: ComponentType<EditFormProps>;
}

function EditedBot({ Form }: Pick<Props, 'Form'>) {
  const { order } = useRouteParams<'SRChangeCoinsPage'>();
  const live = useBot({ orderType: ExchangeOrderType.SR, orderId: order?.id ?? '' });
  // Coins are looked up among the markets: before these are known, all coins would seem to have gone.
  if (!useExchangeSymbolData()) return <MarketsPending />;
  const draw = (bot: ExchangeOrder) => {
    if (!isRebalance(bot)) return null;
    const coins = coinsOfOrder(bot).filter(({ symbol }) => symbol);
    // The portfolio can change elsewhere, or when the bot begins at a trigger price. A new key then clears the form,
    // since what was typed no longer fits.
    const portfolio = coins.map(({ symbol, percent, condition }) => [symbol?.base, percent, condition]);
    return <Form key={JSON.stringify(portfolio)} bot={bot} coins={coins} />;
  };
  return <Loaded of={{ ...live, data: live.data?.gridOrder ?? order }}>{draw}</Loaded>;
}

/** Page with a form that changes a running portfolio. */
export function EditPage({ title, Form }: Props) {
  const $st = useStr();
  return (
    <FormPage header={<NavigationHeader title={$st(title)} />} bodyStyle={BODY}>
      <EditedBot Form={Form} />
    </FormPage>
  );
}

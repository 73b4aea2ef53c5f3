/*
 * Gathers what the form of a moon bot needs before it can be shown: the strategy, two markets and
 * the spendable balance. Until all of them are there, a waiting view takes the form's place. The
 * chosen dollar coin is state of this component, and strategy, markets and available amount follow
 * from it. Creation goes through a wrapper that reports the new bot.
 */
import { useState } from 'react';
import { useSpendable } from '@/core/balances/useSpendable';
import { DATA_REPORT_CHANNEL, ReportManager } from '@/core/reports/ReportManager';
import type { BotCreateFormProps } from '@/features/bots';
import { useMoonStrategy } from '@/lib/bot-trading/grid/strategies';
import { useSymbol } from '@/lib/quotation/symbolHooks';
import type { OrderCreateResult } from '@/lib/trade/api/createOrder';
import type { WireAmount, WireBotRecord } from '@/lib/trade/wireRecords';
import { MarketsPending } from '@/ui/loading/MarketsPending';
import { StackBottomSheetType, useAppSheet } from '@/ui/sheets/StackBottomSheet';
import { FieldChoice } from '../form/FieldChoice';
import { gridIds } from '../testIds';
import { GridTradingMoon } from './GridTradingMoon';
import { type InvestCoin, InvestCoinSheet } from './InvestCoinSheet';
import { moonCoinsOf } from './moonBots';

function report({ orderData }: OrderCreateResult): void {
  const { base, quote, qv_order_data: data } = orderData as WireBotRecord<{ quote_total_investment?: WireAmount }>;
  // The investment stays undefined when the record carries no order data.
  const facts = { from_app: 'moon', invest: data?.quote_total_investment, symbol: `${base}/${quote}` };
  void ReportManager.report('trading_bot_moon', facts, [DATA_REPORT_CHANNEL.enumMixpanel]);
}

/** Sets up a moon bot. Its coin is fixed; the user says with which dollars it begins, where there is a choice. */
export default function GridTradingMoonHoc({ createBot, ...host }: BotCreateFormProps) {
  const sheet = useAppSheet();
  const [chosen, setChosen] = useState<InvestCoin>('USD');
  const { base, mBase } = moonCoinsOf(host.page);
  // Both strategies are asked for on every render, whichever coin is chosen, because React needs
  // the same hooks in the same order.
  const strategies = { USD: useMoonStrategy(`${base}/USD`), USDT: useMoonStrategy(`${base}/USDT`) };
  // Only a null strategy for USD takes the choice away; then USDT is used, whatever `chosen`
  // holds.
  const hasChoice = strategies.USD !== null;
  const quote = hasChoice ? chosen : 'USDT';
  const strategy = strategies[quote];
  const symbol = useSymbol(base, quote);
  const mSymbol = useSymbol(mBase, quote);
  const balance = useSpendable({ base, quote });
  // This return has to stay below the hooks, or their number would change once the data arrives.
  if (!symbol || !mSymbol || !strategy || !balance) return <MarketsPending height={240} />;
  const available = { USD: balance.usdAvailable, USDT: balance.usdtAvailable };
  const chooseCoin = () =>
    sheet.present(
      StackBottomSheetType.custom,
      <InvestCoinSheet available={available} coin={quote} onChoice={setChosen} onClose={sheet.dismissAll} />,
    );
  return (
    <GridTradingMoon
      {...host}
      // When the user changes between USD and USDT, the form begins empty.
      key={quote}
      createBot={async (...bot) => {
        // When the creation fails, the error leaves here, so nothing is reported and the form's
        // caller gets the failure.
        const result = await createBot(...bot);
        report(result);
        return result;
      }}
      symbol={symbol}
      mSymbol={mSymbol}
      quoteAvailable={available[quote]}
      strategy={strategy}
      renderSuffixView={
        hasChoice ? () => <FieldChoice testID={gridIds.side} text={quote} onPress={chooseCoin} /> : undefined
      }
    />
  );
}

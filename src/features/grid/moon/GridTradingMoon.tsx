/*
 * Renders a form whose only input is the investment; range, count and grid type come from the
 * strategy. The entered amount decides whether the grid trades the coin or thousandths of it, and
 * that choice sets the market and the scale of the prices together. The parameters built from them
 * feed the field errors, the investment field and the creation of the bot.
 */
import { type ReactNode, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import { type BotCreateFormProps, TradeButton } from '@/features/bots';
import { GridClassicProcessor } from '@/lib/bot-trading/grid/GridClassicProcessor';
import type { MoonStrategy } from '@/lib/bot-trading/grid/strategies';
import { type AmountInput, NO_AMOUNT, TextAndSliderSyncTool } from '@/lib/bot-trading/TextAndSliderSyncTool';
import { priceText } from '@/lib/common/figures';
import type { SymbolRecord } from '@/lib/quotation/symbolRecord';
import { OrderFollowType } from '@/lib/trade/wireBotSettings';
import { Notes } from '@/ui/text/Notes';
import { InvestmentField } from '../form/InvestmentField';
import { useCreateGrid } from '../form/useCreateGrid';
import { EMPTY_GRID, useGridParams } from '../form/useGridParams';
import { MOST_PRICES, moonGrid, tradesParts } from './moonGrid';

const styles = StyleSheet.create({ form: { gap: 18 } });

interface Props extends BotCreateFormProps {
  /** Market for thousandths of the coin. */
  mSymbol: SymbolRecord;
  quoteAvailable: string;
  strategy: MoonStrategy;
  renderSuffixView?: () => ReactNode;
}

/** Form for a grid over a range for years: the user only enters the investment. */
export function GridTradingMoon({ mSymbol, quoteAvailable, strategy, renderSuffixView, ...host }: Props) {
  const $st = useStr();
  const { symbol, tradeAPI } = host;
  const [amount, setAmount] = useState<AmountInput>(NO_AMOUNT);
  // The amount may come from the text or the slider; this turns it into one investment. It has to
  // run before the market is chosen, so it uses the precision of the whole coin's market.
  const [invest] = TextAndSliderSyncTool.gridInvestAndInvestPercent(amount, quoteAvailable, symbol.precision);
  // Worked out anew on each render, so an amount that crosses the strategy's limit switches the
  // market. With a limit of 3000, 2999.99 trades thousandths and 3000 the coin itself.
  const isPart = tradesParts(strategy, invest);
  const traded = isPart ? mSymbol : symbol;
  // The precision must be that of the traded market, because prices divided by 1000 are fitted to
  // its decimals.
  const { gridType, ...range } = moonGrid(strategy, traded.precision, isPart);
  const advanced = { ...EMPTY_GRID.advanced, gridType };
  const params = useGridParams({ ...range, amount, advanced }, traded, tradeAPI, { maxGrids: MOST_PRICES });
  const errors = GridClassicProcessor.fieldErrors(params, $st);
  const { create, isBusy } = useCreateGrid(host, {
    params,
    copyType: OrderFollowType.moon_bot,
  });
  return (
    <View style={styles.form}>
      <InvestmentField params={params} error={errors.invest} renderSuffixView={renderSuffixView} onChange={setAmount} />
      <Notes
        lines={[
          $st('tip_moon_bot_param', {
            // The text names the coin that the grid trades, as the confirmation and the bot's card do.
            coin: traded.baseDisplay,
            quote: traded.quote,
            bottom: priceText(range.bottom, { exact: true }),
            top: priceText(range.top, { exact: true }),
            count: range.count,
          }),
          isPart && $st('moon_trades_parts', { part: mSymbol.baseDisplay, coin: symbol.baseDisplay }),
        ]}
      />
      <TradeButton text={$st('trade_create')} isBusy={isBusy} onPress={create} />
    </View>
  );
}

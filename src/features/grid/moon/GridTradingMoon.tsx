import { type ReactNode, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import { type BotCreateFormProps, TradeButton } from '@/features/bots';
import { GridClassicProcessor } from '@/lib/bot-trading/grid/GridClassicProcessor';
import type { MoonStrategy } from '@/lib/bot-trading/grid/strategies';
import { type AmountInput, TextAndSliderSyncTool } from '@/lib/bot-trading/TextAndSliderSyncTool';
import { NumberCommonUtils } from '@/lib/common/NumberCommonUtils';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import type { SymbolRecord } from '@/lib/quotation/symbolRecord';
import { GRID_TYPE, OrderFollowType } from '@/lib/trade/wireBotSettings';
import { NumberUtils } from '@/ui/numbers/NumberUtils';
import { Notes } from '@/ui/text/Notes';
import { InvestmentField } from '../form/InvestmentField';
import { useCreateGrid } from '../form/useCreateGrid';
import { EMPTY_GRID, type GridFields, NO_AMOUNT, useGridParams } from '../form/useGridParams';

const styles = StyleSheet.create({ form: { gap: 18 } });

/** Of a grid that is made for years. */
const MOST_PRICES = 1000;
const PARTS = 1000;

/** The strategy's grid as it trades a coin, or thousandths of it. */
export function moonGrid(
  { top, bottom, count, grid_type }: MoonStrategy,
  precision: number,
  isPart: boolean,
): Pick<GridFields, 'top' | 'bottom' | 'count'> & { gridType: GRID_TYPE } {
  const price = (value: string) =>
    isPart ? NumberCommonUtils.formatterDecimalToStr(new SafeDecimal(value).div(PARTS), precision) : value;
  return { top: price(top), bottom: price(bottom), count, gridType: grid_type ?? GRID_TYPE.arithmetic };
}

/** Small investments trade thousandths of the coin: its own orders would be too large for so many prices. */
export const tradesParts = ({ use_mcoin_limit: limit }: MoonStrategy, invest: string): boolean =>
  limit === undefined || new SafeDecimal(invest).lt(limit);

interface Props extends BotCreateFormProps {
  /** Of the thousandths. */
  mSymbol: SymbolRecord;
  quoteAvailable: string;
  strategy: MoonStrategy;
  renderSuffixView: () => ReactNode;
}

/** A grid over a range for years: only the investment is left to say. */
export function GridTradingMoon({ mSymbol, quoteAvailable, strategy, renderSuffixView, ...host }: Props) {
  const $st = useStr();
  const { symbol, tradeAPI } = host;
  const [amount, setAmount] = useState<AmountInput>(NO_AMOUNT);
  const [openPriceLimit, setOpenPriceLimit] = useState('');
  const [invest] = TextAndSliderSyncTool.gridInvestAndInvestPercent(amount, quoteAvailable, symbol.precision);
  const isPart = tradesParts(strategy, invest);
  const traded = isPart ? mSymbol : symbol;
  const { gridType, ...range } = moonGrid(strategy, traded.precision, isPart);
  const advanced = { ...EMPTY_GRID.advanced, gridType, openPriceLimit };
  const params = useGridParams({ ...range, amount, advanced }, traded, tradeAPI, { maxGrids: MOST_PRICES });
  const errors = GridClassicProcessor.fieldErrors(params, $st);
  const { create, isBusy } = useCreateGrid(host, {
    params,
    copyType: OrderFollowType.moon_bot,
    onSlippageChosen: setOpenPriceLimit,
  });
  const { numberWithCommas } = NumberUtils;
  return (
    <View style={styles.form}>
      <InvestmentField params={params} error={errors.invest} renderSuffixView={renderSuffixView} onChange={setAmount} />
      <Notes
        lines={[
          $st('tip_moon_bot_param', {
            coin: symbol.baseDisplay,
            quote: symbol.quote,
            bottom: numberWithCommas(strategy.bottom),
            top: numberWithCommas(strategy.top),
            count: strategy.count,
          }),
          isPart && $st('moon_trades_parts', { part: mSymbol.baseDisplay, coin: symbol.baseDisplay }),
        ]}
      />
      <TradeButton text={$st('trade_create')} isBusy={isBusy} onPress={create} />
    </View>
  );
}

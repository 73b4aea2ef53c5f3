import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import { useTheme } from '@/core/theme/useTheme';
import { ExchangeOrderSide, ExchangeOrderType } from '@/lib/trade/wireOrderTypes';
import { SliderBar } from '@/ui/tabs/SliderBar';
import type { ManualFormProps } from './manualForm';
import { SeparateGridTradingView } from './SeparateGridTradingView';
import { SeparateLimitTradingView } from './SeparateLimitTradingView';
import { SeparateMarketTradingView } from './SeparateMarketTradingView';

const ManualTradeType = { limit: 'limit_order', market: 'market_order', grid: 'grid_order' } as const;
type ManualTradeType = (typeof ManualTradeType)[keyof typeof ManualTradeType];

const styles = StyleSheet.create({ form: { gap: 16 }, kinds: { height: 38 } });

/** Forms to buy or to sell: at a set price, at once, or spread over several prices. */
export function BuyAndSellView({ first: begunWith, ...form }: ManualFormProps) {
  const { side } = form;
  const $st = useStr();
  const theme = useTheme();
  const { limit, market, grid } = ManualTradeType;
  const [first, setFirst] = useState(begunWith);
  const [kind, setKind] = useState<ManualTradeType>(first?.orderType === ExchangeOrderType.market ? market : limit);
  // The order to repeat fills its own form, once: a user who leaves that form and comes back finds it empty.
  if (first && first.exchangeCustomOrder.side !== side) setFirst(undefined);
  const props = { ...form, first };
  const choose = (next: ManualTradeType) => {
    if (next !== kind) setFirst(undefined);
    setKind(next);
  };
  const isBuy = side === ExchangeOrderSide.buy;
  const texts = [
    { value: limit, text: $st('limit_order') },
    { value: market, text: $st('market_order') },
    { value: grid, text: $st(isBuy ? 'separate_buy' : 'separate_sell') },
  ];
  return (
    <View style={styles.form}>
      <SliderBar
        style={styles.kinds}
        items={texts.map((item) => ({
          ...item,
          selectedTextStyle: { color: isBuy ? theme.increase : theme.decrease },
        }))}
        value={kind}
        onSelected={choose}
      />
      {kind === limit && <SeparateLimitTradingView {...props} />}
      {/* The form begins anew for the other side, where it spends another coin. */}
      {kind === market && <SeparateMarketTradingView key={side} {...props} onSelectLimit={() => choose(limit)} />}
      {kind === grid && <SeparateGridTradingView key={side} {...props} />}
    </View>
  );
}

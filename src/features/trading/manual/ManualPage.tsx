import { useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import { useAccountInfo } from '@/core/account/useAccount';
import { useStr } from '@/core/i18n/useTranslators';
import { useSelectExchangeSymbol } from '@/core/market/selectedPairs';
import { useRouteParams } from '@/core/navigation/hooks';
import { ReportManager } from '@/core/reports/ReportManager';
import { useLeveragedCheck } from '@/features/leveraged-tokens';
import { SingleAlert } from '@/ui/alerts/SingleAlert';
import { PlacedOrders } from '../orders/PlacedOrders';
import { ManualTradePanel } from './ManualTradePanel';
import { TradeAssistContainer } from './TradeAssistContainer';

const styles = StyleSheet.create({ page: { gap: 12 } });

/**
 * Explains to users why another page has sent them here: they hold the base coin, but not the coin that pays for it.
 */
function useHeldBaseTip(base: string): void {
  const $st = useStr();
  const { isFormHasBaseNoquoteClick: asked } = useRouteParams<'BUY_SELL'>();
  // biome-ignore lint/correctness/useExhaustiveDependencies: each new question opens it once, whatever pair comes after
  useEffect(() => {
    if (!asked) return;
    const content = $st('has_base_no_qoute_tip_content', { base });
    SingleAlert({ title: $st('tip_title'), content, enterText: $st('got_it_title') }).subscribe();
  }, [asked]);
}

/** Page for buying and selling by hand, on the pair that is chosen in the app. */
export default function ManualPage() {
  const symbol = useSelectExchangeSymbol();
  const { userId } = useAccountInfo();
  useHeldBaseTip(symbol.baseDisplay);
  useLeveragedCheck(symbol.isLeverage);
  useEffect(() => {
    void ReportManager.report('trading_manual_enter', { app_enter_from: '1' });
  }, []);
  return (
    <View style={styles.page}>
      <TradeAssistContainer symbol={symbol} />
      {/* The key makes the forms begin anew for another user: nobody finds what somebody else has typed. */}
      <ManualTradePanel key={userId} symbol={symbol} />
      <PlacedOrders symbol={symbol} />
    </View>
  );
}

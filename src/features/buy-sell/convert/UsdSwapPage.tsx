/*
 * Shows the convert form on a titled page that starts with dollars as the coin to give. The form
 * hands the deal of a successful order back to this page, which turns it into an analytics report.
 */
import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import { DATA_REPORT_CHANNEL, ReportManager } from '@/core/reports/ReportManager';
import type { SwapDeal } from '@/core/swap/swapDeal';
import type { SwapPair } from '@/core/swap/swapPairs';
import { TitledPage } from '@/ui/layout/TitledPage';
import { HistoryButton } from '../parts/HistoryButton';
import { BuySellScreenName } from '../routes';
import { ConvertForm } from './ConvertTabScreen';

const styles = StyleSheet.create({ body: { flex: 1 } });
/**
 * `to` is left out, so the form starts without a fixed coin to get.
 */
const DOLLARS: SwapPair = { from: 'USD' };

const reportOrder = ({ symbol: { base, quote }, isBuy }: SwapDeal): void => {
  const order = { base, quote, side: isBuy ? 'buy' : 'sell', orderType: 'market' };
  // Nothing waits for the report, so a slow one doesn't hold up the form.
  void ReportManager.report('usapp_swap_iso_submit', order, [DATA_REPORT_CHANNEL.enumMixpanel]);
};

/** Converts dollars on a page of its own, for links that name a pair. */
export default function UsdSwapPage() {
  const $st = useStr();
  return (
    <TitledPage title={$st('convert_submit')} rightComponent={<HistoryButton screen={BuySellScreenName.convert} />}>
      <View style={styles.body}>
        <ConvertForm initial={DOLLARS} onSuccess={reportOrder} />
      </View>
    </TitledPage>
  );
}

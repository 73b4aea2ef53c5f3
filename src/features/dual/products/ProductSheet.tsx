/*
 * Presents a sheet with the facts, an example chart and the notes of a product, and passes the
 * request on to the investing step when the user continues. One request object carries all that is
 * needed, from the hook that opens the sheet to the call that invests. Its optional activity marks
 * a trial: it changes which notes appear and adds trial events to the reports.
 */
import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import { ReportDualTrialEnum } from '@/core/reports/eventNames';
import { DATA_REPORT_CHANNEL } from '@/core/reports/ReportManager';
import { ReportUtils } from '@/core/reports/ReportUtils';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { percentText, priceWithCoin } from '@/lib/common/figures';
import { isBaseSide, periodRate } from '@/lib/earn/dualFigures';
import { DualInvestTag } from '@/lib/earn/wireDual';
import { ButtonRow } from '@/ui/buttons/ButtonRow';
import { LeftRightTextRow } from '@/ui/rows/LeftRightTextRow';
import { SheetScrollView } from '@/ui/sheets/DragArea';
import { SheetTitle } from '@/ui/sheets/SheetTitle';
import { StackBottomSheetType, useAppSheet } from '@/ui/sheets/StackBottomSheet';
import { Notes } from '@/ui/text/Notes';
import type { DualTrial } from '../invest/InvestSheet';
import { type InvestRequest, useInvest } from '../invest/useInvest';
import { useEndText } from '../parts/times';
import { DCFMRewardChartView } from './RewardCard';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    sheet: { flexGrow: 1, flexShrink: 1, paddingHorizontal: 24, paddingBottom: 24 },
    body: { gap: 16, paddingBottom: 16 },
    fact: { marginTop: 0, paddingVertical: 5 },
    name: { color: theme.accentSub },
  });

const MIXPANEL = [DATA_REPORT_CHANNEL.enumMixpanel];

/**
 * Does nothing without an activity, so both buttons can call it for trials and ordinary products
 * alike.
 */
function reportTrial(event: string, activity: DualTrial | undefined): void {
  if (activity) ReportUtils.reportDualTrial(event, { value: activity.activity_id });
}

/** Terms of a product, shown before the user enters an amount. */
function DualCoinFMProductSheet(request: InvestRequest) {
  const { product, activity } = request;
  const styles = useStyle(createStyles);
  const $st = useStr();
  const sheet = useAppSheet();
  const invest = useInvest();
  const endText = useEndText();
  const { base, currency } = product;
  const strike = priceWithCoin(product.strike, currency, { exact: true });
  // Closes all open sheets, not just this one, so the user doesn't land on a sheet below it.
  const cancel = () => {
    reportTrial(ReportDualTrialEnum.click_product_details_cancel, activity);
    sheet.dismissAll();
  };
  // Two reports are possible here: one for each product, named after the tag of the request, and
  // one more for trials. The request then goes on unchanged, so its tag and activity reach the
  // investing step too.
  const goOn = () => {
    ReportUtils.reportEvent(
      request.invest_tag === DualInvestTag.takeProfit ? 'covered_invest' : 'dual_invest',
      MIXPANEL,
    );
    reportTrial(ReportDualTrialEnum.click_product_details_invest, activity);
    invest(request);
  };
  // The second figure is the return over the product's whole time, not over a year. periodRate
  // gives a fraction and percentText expects percent, hence the factor: 0.0015 becomes 0.15. The
  // names also serve as React keys below, so no two of them may have the same translation.
  const facts = [
    [$st('dual_annualized'), product.annualized],
    [$st('dual_earns'), percentText(periodRate(product).mul(100), { places: 4 })],
    [$st('dual_strike'), strike],
    [$st('dual_last_day'), endText(product.expire_time)],
  ] as const;
  // The sheet has a scrolling middle between a title and buttons that stay in place. Of the notes,
  // a trial gets its own one and the one about settlement. Without a trial, the settlement note is
  // followed by the one about locked funds and one that depends on the side of the product.
  return (
    <View style={styles.sheet}>
      <SheetTitle title={$st(isBaseSide(product) ? 'dual_sell_at' : 'dual_buy_at', { base, strike })} />
      <SheetScrollView fits contentContainerStyle={styles.body}>
        <View>
          {facts.map(([name, value]) => (
            <LeftRightTextRow
              key={name}
              leftText={name}
              rightText={value}
              leftTextStyle={styles.name}
              style={styles.fact}
            />
          ))}
        </View>
        <DCFMRewardChartView product={product} />
        <Notes
          lines={[
            activity && $st('dual_trial_note'),
            $st('dual_note_settle', { base, end: endText(product.expire_time) }),
            !activity && $st('dual_note_locked'),
            !activity && $st(isBaseSide(product) ? 'dual_note_base' : 'dual_note_currency', { base, strike }),
          ]}
        />
      </SheetScrollView>
      <ButtonRow
        buttons={[
          { text: $st('trade_cancel'), onPress: cancel },
          { text: $st('dual_continue'), onPress: goOn },
        ]}
      />
    </View>
  );
}

/** Opens the terms of a product, with a button that invests in it. */
export function useProductSheet(): (request: InvestRequest) => void {
  // Read at render, because hooks can't be called in the function that is returned. That function
  // can then be used in a press handler.
  const sheet = useAppSheet();
  return (request) => sheet.present(StackBottomSheetType.custom, <DualCoinFMProductSheet {...request} />, ['88%']);
}

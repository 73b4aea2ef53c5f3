/*
 * Sets the market price, or the trigger price if there is one, beside the chosen range, and marks
 * in the error colour the part of the range that the finding objects to. The finding and its
 * reason come ready from the caller; no price is checked here. The only state is the tick: the
 * confirm button stays disabled until the box is ticked, and is disabled again if the tick is
 * taken away.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import type { GridUserParams } from '@/lib/bot-trading/grid/GridClassicProcessor';
import { type PriceFinding, PriceNonComplianceType } from '@/lib/bot-trading/grid/priceCompliance';
import { isNumber } from '@/lib/bot-trading/isNumber';
import { amountText, priceText } from '@/lib/common/figures';
import { overlayIds } from '@/ui/overlays/testIds';
import { LeftRightTextRow } from '@/ui/rows/LeftRightTextRow';
import { Checkbox } from '@/ui/sheets/Checkbox';
import { SheetContentWrap } from '@/ui/sheets/SheetContentWrap';
import { Text } from '@/ui/text/Text';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    range: { flexShrink: 1, fontSize: 14, lineHeight: 20, fontWeight: '700', textAlign: 'right', color: theme.accent },
    wrong: { color: theme.errorText },
    reason: { marginTop: 10, fontSize: 13, lineHeight: 19, color: theme.errorText },
    tick: { marginTop: 20 },
  });

const { topNonCompliance, bottomNonCompliance, rangeNonCompliance } = PriceNonComplianceType;

interface Props {
  requestParams: GridUserParams;
  finding: PriceFinding;
  onConfirm: () => void;
  onCancel: () => void;
}

/** Prices far from the market: whoever means them has to say so. */
export function PriceRangeCheckSheet({ requestParams, finding, onConfirm, onCancel }: Props) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  // Starts unticked each time the sheet is mounted, so consent given for one range does not carry
  // over to the next.
  const [isMeant, setMeant] = useState(false);
  const { symbol, triggerPrice, currentPrice, top, bottom } = requestParams;
  // A grid with a trigger price starts from that price, so the first row shows it under its own
  // label. Without one, the row shows the current price.
  const isWaiting = isNumber(triggerPrice);
  // An end is marked when the finding names that end or the whole range. With topNonCompliance
  // only the top price is marked; with rangeNonCompliance both prices are, and also the dash,
  // which is tested against the range type alone. In other cases this gives false, which React
  // Native ignores in a style.
  const isWrong = (end: number) => [end, rangeNonCompliance].includes(finding.type) && styles.wrong;
  return (
    <SheetContentWrap
      title={$st('price_range_check_title')}
      content={
        <View>
          <LeftRightTextRow
            leftText={`${symbol.baseDisplay} ${$st(isWaiting ? 'price_range_check_trigger' : 'price_range_check_price')}`}
            rightText={amountText(isWaiting ? triggerPrice : currentPrice, symbol.quote)}
          />
          <LeftRightTextRow
            leftText={$st('price_range_check_price_range')}
            rightText={
              <Text style={styles.range}>
                <Text style={isWrong(bottomNonCompliance)}>{priceText(bottom, { exact: true })}</Text>
                <Text style={isWrong(rangeNonCompliance)}> - </Text>
                <Text style={isWrong(topNonCompliance)}>{priceText(top, { exact: true })}</Text>
              </Text>
            }
          />
          <Text style={styles.reason}>{finding.reason}</Text>
          <Checkbox
            checked={isMeant}
            text={$st('price_range_check_box_title')}
            testID={overlayIds.tick}
            style={styles.tick}
            onChange={setMeant}
          />
        </View>
      }
      cancelButton={$st('trade_cancel')}
      onCancel={onCancel}
      confirmButton={$st('grid_adjust_next')}
      confirmDisabled={!isMeant}
      onConfirm={onConfirm}
    />
  );
}

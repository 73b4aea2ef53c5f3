/*
 * Fills a sheet with the figures of one leveraged token, such as its leverage and the worth of its
 * basket. `useLeverageInfo` supplies the record, which may be missing, and each render turns it
 * into pairs of name and value that are drawn as rows. The rows scroll, while the close button
 * stays in a footer below them.
 */
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useDateFormatter } from '@/core/i18n/DateFormatter';
import { useStr } from '@/core/i18n/useTranslators';
import { coinOfToken, useLeverageInfo } from '@/core/market/leveragedTokens';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { amountText } from '@/lib/common/figures';
import type { SymbolRecord } from '@/lib/quotation/symbolRecord';
import { PButton } from '@/ui/buttons/PButton';
import { IconCoinMarket } from '@/ui/coins/IconCoinMarket';
import { LeftRightTextRow } from '@/ui/rows/LeftRightTextRow';
import { SheetScrollView } from '@/ui/sheets/DragArea';
import { SheetTitle } from '@/ui/sheets/SheetTitle';
import { Text } from '@/ui/text/Text';
import { leveragedIds } from '../testIds';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    sheet: { flexGrow: 1, flexShrink: 1 },
    content: { paddingHorizontal: 24, paddingBottom: 24 },
    icon: { alignSelf: 'center' },
    label: { color: theme.accentSub },
    text: { marginTop: 16, fontSize: 13, lineHeight: 19, color: theme.accentSub },
    footer: { paddingTop: 12, alignItems: 'center', borderTopWidth: 1, borderColor: theme.divider },
  });

/**
 * Stands in for a missing value, so that the sheet shows the same rows with or without a record.
 */
const ABSENT = '-';

/** Content of a sheet that tells how closely a token follows its coin now, and what its basket holds. */
export default function LeverageInfoView({ symbol, onClose }: { symbol: SymbolRecord; onClose: () => void }) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  const dates = useDateFormatter();
  // Inset that the system keeps at the bottom edge; the footer adds 16 to it so that the button
  // stays clear of that area.
  const { bottom } = useSafeAreaInsets();
  const info = useLeverageInfo(symbol);
  const coin = coinOfToken(symbol.baseDisplay);
  // The empty object lets the fields be read before there is a record; each is then undefined.
  const { minLeverage, maxLeverage, currentLeverage, basketTime } = info ?? {};
  // Each entry is a translated name and a value that may be falsy, which the rows below turn into
  // `ABSENT`. The range needs both ends: 2 and 4 give "2x - 4x", but 2 without a maximum gives
  // "-". The names serve as React keys, so their translations have to differ from each other.
  const rows = [
    [$st('coin_leverage_target_lev'), minLeverage && maxLeverage && `${minLeverage}x - ${maxLeverage}x`],
    [$st('coin_leverage_current_lev'), currentLeverage && `${currentLeverage}x`],
    [$st('coin_leverage_last_balancing'), basketTime && dates.year_second(basketTime)],
    [$st('coin_leverage_basket'), info && $st('coin_leverage_futures', { amount: amountText(info.perpetual, coin) })],
    [$st('coin_leverage_dollars'), info && amountText(info.usdt, 'USDT', { exact: true })],
    [$st('coin_leverage_basket_value'), info && amountText(info.basketValue, 'USDT', { exact: true })],
  ] as const;
  return (
    <View style={styles.sheet}>
      <SheetScrollView fits contentContainerStyle={styles.content}>
        <IconCoinMarket target={symbol.baseDisplay} isLeverage size={57} style={styles.icon} />
        <SheetTitle title={symbol.baseDisplay} />
        <View testID={leveragedIds.information}>
          {rows.map(([name, value]) => (
            <LeftRightTextRow key={name} leftText={name} leftTextStyle={styles.label} rightText={value || ABSENT} />
          ))}
        </View>
        <Text style={styles.text}>{$st('coin_leverage_desc', { coin })}</Text>
      </SheetScrollView>
      <View style={[styles.footer, { paddingBottom: bottom + 16 }]}>
        <PButton text={$st('alert_close')} onPress={onClose} />
      </View>
    </View>
  );
}

/*
 * Shows a last summary of a bot in a bottom sheet, and reports the user's decision as an
 * observable of a boolean. `GridProConfirmShow` builds the body and gives it one callback per
 * button; both close the sheet and emit. The body keeps a single piece of state, the tick below
 * the warning, which holds back the OK button while a warning is there and not ticked. Ring and
 * legend are drawn from one list, so that their colours and percentages agree.
 */
import { useState } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import type { Observable } from 'rxjs';
import { useStr } from '@/core/i18n/useTranslators';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { ask } from '@/ui/alerts/showAlert';
import { ButtonRow } from '@/ui/buttons/ButtonRow';
import { PieChartV2 } from '@/ui/charts/PieChartV2';
import { Checkbox } from '@/ui/sheets/Checkbox';
import { SheetScrollView } from '@/ui/sheets/DragArea';
import { SheetTitle } from '@/ui/sheets/SheetTitle';
import { type AppSheet, StackBottomSheetType } from '@/ui/sheets/StackBottomSheet';
import { Text } from '@/ui/text/Text';
import { gridIds } from '../testIds';

const QUOTE_COLOR = '#46A0F8';
const BASE_COLOR = '#FFAC42';
/**
 * Largest side of the ring, reached at a window height of about 819. At a height of 700 the side
 * is 0.22 × 700 = 154.
 */
const RING = 180;

/**
 * `value` takes the width that the title of its row leaves, and so ends at the right edge. `body`
 * may shrink as well as grow, to fit the height that the sheet gives it.
 */
const createStyles = (theme: Theme) =>
  StyleSheet.create({
    body: { flexGrow: 1, flexShrink: 1, paddingHorizontal: 24, paddingBottom: 28 },
    ring: { alignSelf: 'center', marginTop: 4 },
    ringText: { maxWidth: 110, fontSize: 13, lineHeight: 18, textAlign: 'center', color: theme.accentSub },
    legend: {
      flexDirection: 'row',
      justifyContent: 'center',
      flexWrap: 'wrap',
      columnGap: 24,
      rowGap: 4,
      marginTop: 14,
    },
    coin: { flexDirection: 'row', alignItems: 'center', gap: 6 },
    dot: { width: 8, height: 8, borderRadius: 4 },
    coinText: { fontSize: 14, fontWeight: '700', color: theme.accent },
    warning: { marginTop: 16, padding: 12, borderRadius: 8, backgroundColor: theme.c_F8F9FB_1B1C1F },
    warningText: { fontSize: 13, lineHeight: 18, color: theme.errorText },
    rows: { marginTop: 16 },
    row: { minHeight: 34, flexDirection: 'row', alignItems: 'center', gap: 16, paddingVertical: 6 },
    title: { fontSize: 14, lineHeight: 19, color: theme.accentSub },
    value: { flex: 1, fontSize: 14, lineHeight: 19, fontWeight: '700', textAlign: 'right', color: theme.accent },
    tick: { marginTop: 14 },
    buttons: { marginTop: 18 },
  });

/**
 * One line of the summary. `name` is the key of the row and part of its test ID, so it has to be
 * unique among the rows. A missing `value` is shown as "-", but an empty text stays empty.
 */
export interface ConfirmationRow {
  name: string;
  title: string;
  value?: string;
}

/**
 * What the caller supplies. `base` and `quote` only label the ring, so they have no effect without
 * `shares`; the rows must name their coins themselves.
 */
export interface GridConfirmation {
  base: string;
  quote: string;
  rows: readonly ConfirmationRow[];
  /** Of what the bot starts with, in percent; nothing while it can't be told. */
  shares?: { base: number; quote: number };
  /** To be ticked before the bot can be started. */
  warning?: string;
}

/**
 * The body can't close the sheet on its own: both callbacks have to do that too.
 */
interface Props extends GridConfirmation {
  onConfirm: () => void;
  onCancel: () => void;
}

/**
 * Ring and legend for the split between both coins. The percentages are shown as they come: they
 * are neither rounded here nor made to add up to 100, which is up to the caller.
 */
function StartingFunds({
  base,
  quote,
  shares,
}: Pick<GridConfirmation, 'base' | 'quote'> & { shares: { base: number; quote: number } }) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  // On short phones the facts below it matter more.
  const side = Math.min(RING, 0.22 * useWindowDimensions().height);
  // In the order of the legend, base coin first. The coin names also serve as keys, so they have
  // to differ.
  const coins = [
    { coin: base, percent: shares.base, color: BASE_COLOR },
    { coin: quote, percent: shares.quote, color: QUOTE_COLOR },
  ];
  // The chart gets the coins in reverse order. `toReversed` returns a new array; an in-place
  // `reverse` would turn the legend round as well.
  return (
    <>
      <PieChartV2
        data={coins
          .toReversed()
          .map(({ coin, percent, color }) => ({ key: coin, value: String(percent), color: [color, color] }))}
        innerRadius="80%"
        style={[{ width: side, height: side }, styles.ring]}
      >
        <Text style={styles.ringText}>{$st('bot_trading_initial_allocation')}</Text>
      </PieChartV2>
      <View style={styles.legend} testID={gridIds.confirmRow('shares')}>
        {coins.map(({ coin, percent, color }) => (
          <View key={coin} style={styles.coin}>
            <View style={[styles.dot, { backgroundColor: color }]} />
            <Text style={styles.coinText}>
              {coin} {percent}%
            </Text>
          </View>
        ))}
      </View>
    </>
  );
}

/** What is about to be started, to be read once more. */
function GridProConfirm({ base, quote, rows, shares, warning, onConfirm, onCancel }: Props) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  // Matters only with a warning. Without one there is no checkbox, and the button works although
  // this stays `false`.
  const [isRead, setRead] = useState(false);
  // Checkbox and buttons stand outside the scrolling part, so they stay in reach however many rows
  // there are.
  return (
    <View style={styles.body} testID={gridIds.confirm}>
      <SheetTitle title={$st('params_confirmation_title')} />
      <SheetScrollView fits>
        {shares && <StartingFunds base={base} quote={quote} shares={shares} />}
        {warning && (
          <View style={styles.warning}>
            <Text style={styles.warningText}>{warning}</Text>
          </View>
        )}
        <View style={styles.rows}>
          {rows.map(({ name, title, value = '-' }) => (
            <View key={name} style={styles.row}>
              <Text style={styles.title}>{title}</Text>
              <Text style={styles.value} testID={gridIds.confirmRow(name)}>
                {value}
              </Text>
            </View>
          ))}
        </View>
      </SheetScrollView>
      {warning && (
        <Checkbox
          checked={isRead}
          text={$st('grid_pro_confirm_show_bottom_check_bottom_parameters')}
          style={styles.tick}
          onChange={setRead}
        />
      )}
      <ButtonRow
        style={styles.buttons}
        buttons={[
          { text: $st('trade_cancel'), onPress: onCancel },
          {
            text: $st('button_ok'),
            testID: gridIds.confirmOk,
            disabled: !!warning && !isRead,
            onPress: onConfirm,
          },
        ]}
      />
    </View>
  );
}

/** Answers whether the user wants to start the bot. Every other way out than the button is "no". */
export const GridProConfirmShow = (appSheet: AppSheet, confirmation: GridConfirmation): Observable<boolean> =>
  ask((emit) => {
    // Makes a handler: `answer(true)` does nothing yet but returns the function that answers once
    // the button is pressed.
    const answer = (isConfirmed: boolean) => () => {
      appSheet.dismissAll();
      emit(isConfirmed);
    };
    const body = <GridProConfirm {...confirmation} onConfirm={answer(true)} onCancel={answer(false)} />;
    // Covers the ways out that don't pass through `answer`. Without it, whoever waits for the
    // decision would get none when the sheet is simply closed.
    appSheet.present(StackBottomSheetType.custom, body, ['80%'], {}, () => emit(false));
  });

import { useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { acceptRow, type MartingaleDIYRow, typedShares } from '@/lib/bot-trading/martingale/customScale';
import { NumberCommonUtils } from '@/lib/common/NumberCommonUtils';
import { NumberInput } from '@/ui/inputs/NumberInput';
import { toast } from '@/ui/overlays/toast';
import { Text } from '@/ui/text/Text';
import { martingaleIds } from '../testIds';
import { columns } from './columns';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    number: { fontSize: 13, textAlign: 'center', color: theme.accentSub },
    field: { height: 40, paddingHorizontal: 8, borderRadius: 8, backgroundColor: theme.bg },
    fixed: { backgroundColor: 'transparent' },
    text: { color: theme.accent },
    fixedText: { color: theme.accentSub },
    sign: { marginLeft: 2, fontWeight: '400', color: theme.accentSub },
  });

/** Titles of the columns, which screen readers also read as names of the fields. */
const TITLES = {
  price_scale: 'martingale_price_scale',
  shares: 'martingale_DIY_shares',
  tp: 'martingale_DIY_trailing',
} as const;

interface Props {
  item: MartingaleDIYRow;
  /** Place of the order in the ladder, from 0. */
  index: number;
  onItemChanged: (row: MartingaleDIYRow, index: number) => void;
  supportTracking: boolean;
}

/**
 * An order of an edited ladder. A valid order is handed on while the user types, because a press on a button doesn't
 * always take the focus from a field. An invalid one is put back when the field loses the focus.
 */
export function MartingaleDIYSettingCell({ item, index, onItemChanged, supportTracking }: Props) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  const [typed, setTyped] = useState(item);
  const [held, setHeld] = useState(item);
  // The row as it was before the user began to type.
  const earlier = useRef(item);
  const isFirst = index === 0;
  if (item !== held) {
    setHeld(item);
    setTyped(item);
  }
  const accept = (row: MartingaleDIYRow) => acceptRow(earlier.current, row, { isFirst, supportTracking }, $st);
  const handOn = (row: MartingaleDIYRow) => {
    setHeld(row);
    onItemChanged(row, index);
  };
  const type = (change: Partial<MartingaleDIYRow>) => {
    const next = { ...typed, ...change };
    setTyped(next);
    const { row } = accept(next);
    if (row !== earlier.current) handOn(row);
  };
  const leave = () => {
    const { row, refusal } = accept(typed);
    if (refusal) toast(refusal);
    setTyped(row);
    if (row === earlier.current) handOn(row);
  };
  const field = (name: 'price_scale' | 'shares' | 'tp', isFixed: boolean, read = (text: string) => text) => (
    <NumberInput
      value={typed[name] ?? ''}
      precision={name === 'shares' ? 0 : 1}
      rightText={name === 'shares' ? undefined : '%'}
      rightTextStyle={styles.sign}
      style={[columns.field, styles.field, isFixed && styles.fixed]}
      inputStyle={isFixed ? styles.fixedText : styles.text}
      inputProps={{
        testID: martingaleIds.rowField(index, name),
        accessibilityLabel: `${$st(TITLES[name])}, ${index + 1}`,
        editable: !isFixed,
      }}
      onFocus={() => {
        earlier.current = item;
      }}
      onBlur={leave}
      onChanged={(text) => type({ [name]: read(text) })}
    />
  );
  return (
    <View style={columns.row}>
      <Text style={[styles.number, columns.number]}>{NumberCommonUtils.complementDigit(index + 1, 2)}</Text>
      {field('price_scale', isFirst)}
      {field('shares', false, typedShares)}
      {supportTracking && field('tp', isFirst)}
    </View>
  );
}

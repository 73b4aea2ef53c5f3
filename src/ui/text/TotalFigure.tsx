import { useTheme } from '@/core/theme/useTheme';
import { UNKNOWN_FIGURE } from '@/lib/common/NumberCommonUtils';
import { HIDDEN_AMOUNT } from './hiddenAmount';
import { RollingNumberText } from './RollingNumberText';
import { Text } from './Text';

const FORMAT = { precision: 2, pad: true, rounding: 'down' } as const;

interface Props {
  /** Total in US dollars; nothing while it isn't known. */
  total: string | undefined;
  /** Whether the user's amounts are shown or hidden. */
  isShown: boolean;
  fontSize: number;
}

/** The user's total in large letters. The component must be in a row. */
export function TotalFigure({ total, isShown, fontSize }: Props) {
  const { accent } = useTheme();
  const style = { fontSize, fontWeight: '700', color: accent } as const;
  return (
    <>
      <Text style={style}>$</Text>
      {isShown && total !== undefined ? (
        <RollingNumberText animateToNumber={total} fontStyle={style} numberFormatOptions={FORMAT} />
      ) : (
        <Text style={style}>{isShown ? UNKNOWN_FIGURE : HIDDEN_AMOUNT}</Text>
      )}
    </>
  );
}

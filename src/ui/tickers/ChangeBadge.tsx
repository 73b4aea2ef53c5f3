import { memo, useEffect, useRef, useState } from 'react';
import { StyleSheet } from 'react-native';
import { useTheme } from '@/core/theme/useTheme';
import { gainTone, percentText } from '@/lib/common/figures';
import { UNKNOWN_FIGURE } from '@/lib/common/NumberCommonUtils';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { AutoFitText } from '../text/AutoFitText';
import { ownSize } from '../text/ownSize';
import { Dip } from './Dip';
import type { DipHandle } from './dipProps';
import { PercentAnimHelper } from './PercentAnimHelper';

const styles = StyleSheet.create({
  badge: { width: 80, height: 35, borderRadius: 8, alignItems: 'center', justifyContent: 'center' },
  text: { fontWeight: '700', color: '#FFFFFF', ...ownSize },
});

interface Props {
  /** The change as a fraction: 0.05 is 5%. Nothing while it isn't known. */
  change: number | undefined;
  /** The market or coin of this change. When a row is used for another one, the badge doesn't flash. */
  of: string;
  /** Whether the row is on the screen. The badge doesn't flash out of sight. */
  isVisible?: boolean;
}

/**
 * How much a price has changed, on a background in the colour of its direction. The badge fades for a moment when the
 * figure changes.
 */
export const ChangeBadge = memo(function ChangeBadge({ change, of, isVisible = true }: Props) {
  const theme = useTheme();
  const dip = useRef<DipHandle>(null);
  const [helper] = useState(
    () => new PercentAnimHelper({ start: () => dip.current?.start(), reset: () => dip.current?.reset() }),
  );
  const text = percentText(SafeDecimal.known(change)?.mul(100), { sign: true });
  const isKnown = text !== UNKNOWN_FIGURE;
  const tone = gainTone(text);

  // biome-ignore lint/correctness/useExhaustiveDependencies: another market or a return to the screen begins anew
  useEffect(() => () => helper.resetAnimation(), [helper, of, isVisible]);
  useEffect(() => {
    if (isVisible) helper.onRender(text, isKnown);
  }, [helper, isVisible, text, isKnown]);

  const ground = { gain: theme.colorIncrease, loss: theme.colorDecrease, none: theme.divider }[tone];
  return (
    <Dip ref={dip} style={[styles.badge, { backgroundColor: ground }]}>
      <AutoFitText
        textWidth={100}
        maxFontSize={15}
        style={[styles.text, tone === 'none' && { color: theme.secondary }]}
      >
        {text}
      </AutoFitText>
    </Dip>
  );
});

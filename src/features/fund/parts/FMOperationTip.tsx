/*
 * Shows one notice at most: that the fund is closed or, if the caller wants it, the daily rule
 * until the user confirms it. The confirmation is a stored choice that all places with this notice
 * share. The closed notice goes first and can't be put away.
 */
import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import { LocalStorageKey } from '@/core/storage/LocalStorageKey';
import { storedChoice } from '@/core/storage/storedChoice';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { Icon } from '@/ui/icons/Icon';
import { Text } from '@/ui/text/Text';
import { fundIds } from '../testIds';
import { useClosedTimes, useFMForbidOperation } from '../useFund';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    box: { flexDirection: 'row', gap: 10, padding: 14, borderRadius: 16, backgroundColor: theme.primarySub },
    texts: { flex: 1, gap: 8 },
    text: { fontSize: 13, lineHeight: 19, color: theme.accent },
    known: { alignSelf: 'flex-start' },
    button: { fontSize: 13, lineHeight: 19, fontWeight: '700', color: theme.primary },
  });

interface TipProps {
  text: string;
  testID?: string;
  /** Called when the user confirms the notice. Without it, the notice has no button and stays. */
  onPress?: () => void;
}

function FMArbitrageTipView({ text, testID, onPress }: TipProps) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  return (
    <View testID={testID} style={styles.box}>
      <Icon name="clock" size={18} color={String(styles.button.color)} />
      <View style={styles.texts}>
        <Text style={styles.text}>{text}</Text>
        {onPress && (
          <TouchableOpacity hitSlop={13} style={styles.known} onPress={onPress}>
            <Text style={styles.button}>{$st('trade_got_it')}</Text>
          </TouchableOpacity>
        )}
      </View>
    </View>
  );
}

const KNOWN = '1';
const rule = storedChoice<boolean>({
  key: LocalStorageKey.FM_GUIDANCE_IFNO,
  // Any other stored text, also the empty one that is written for false, reads as not confirmed.
  read: (stored) => stored === KNOWN,
  write: (isKnown) => (isKnown ? KNOWN : ''),
});

/**
 * Notice that the fund is closed at the moment. With `tellsRule` it also says when the fund closes each day, until the
 * user has confirmed that.
 */
export function FMOperationTip({ tellsRule = false }: { tellsRule?: boolean }) {
  // All hooks run before the first return, because React needs the same hooks in the same order on
  // each render.
  const $st = useStr();
  const isClosed = useFMForbidOperation();
  const times = useClosedTimes();
  const isKnown = rule.useChoice();
  // This comes before tellsRule is looked at, so pages that don't tell the rule still say that the
  // fund is closed.
  if (isClosed) return <FMArbitrageTipView testID={fundIds.closed} text={$st('fm_arbitrage_forbid_des', times)} />;
  // The rule needs a definite false. Anything else, such as undefined, hides it, so it can't
  // appear for a user whose choice isn't known.
  if (isKnown !== false || !tellsRule) return null;
  return <FMArbitrageTipView text={$st('fm_arbitrage_rule_des', times)} onPress={() => rule.choose(true)} />;
}

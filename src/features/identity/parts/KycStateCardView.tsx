/*
 * Draws the state of the identity check as a card, with a strip attached below while a check is
 * under review or refused. The level and the state go together through one function that picks the
 * card's text, icon, button and colouring; the strip chooses its own wording from the same two
 * values. Presses on the card's button and on the strip's reason button are handed to the caller.
 * The US product differs in the caption and in how level 1 is treated.
 */
import { StyleSheet, View } from 'react-native';
import { AppConstants } from '@/core/constants/AppConstants';
import { useStr } from '@/core/i18n/useTranslators';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import { SupportLink } from '@/features/support';
import { KYCLevelStatus } from '@/lib/account/kycVocabulary';
import type { MessageKey } from '@/locales/en';
import { PButton } from '@/ui/buttons/PButton';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { Icon, type IconName } from '@/ui/icons/Icon';
import { Text } from '@/ui/text/Text';
import { isRefusal } from '../standing';
import { identityIds } from '../testIds';

const { PASSED, REVIEWING, FAILED } = KYCLevelStatus;

/**
 * The card and its strip share these styles. `withStrip` squares the card's lower corners so that
 * they meet the strip, which carries the radius of 16 at the bottom instead; change both together.
 */
const createStyles = (theme: Theme) =>
  StyleSheet.create({
    card: {
      minHeight: 94,
      padding: 16,
      flexDirection: 'row',
      alignItems: 'center',
      gap: 12,
      borderRadius: 16,
      backgroundColor: theme.c_FFFFFF_121317,
    },
    known: { backgroundColor: theme.isLight ? '#2F6FE4' : '#2A5FC0' },
    withStrip: { borderBottomLeftRadius: 0, borderBottomRightRadius: 0 },
    texts: { flex: 1 },
    caption: { fontSize: 12, lineHeight: 17, color: theme.accentSub },
    state: { marginTop: 2, fontSize: 20, lineHeight: 26, fontWeight: '700', color: theme.c_292C33_FFFFFF },
    onColor: { color: '#FFFFFF' },
    strip: {
      minHeight: 40,
      paddingHorizontal: 16,
      paddingVertical: 8,
      flexDirection: 'row',
      alignItems: 'center',
      gap: 8,
      borderBottomLeftRadius: 16,
      borderBottomRightRadius: 16,
      borderTopWidth: StyleSheet.hairlineWidth,
      borderTopColor: theme.divider,
      backgroundColor: theme.c_FFFFFF_121317,
    },
    whole: { flex: 1, gap: 4 },
    stripText: { fontSize: 12, lineHeight: 17, color: theme.c_6E727D_9AA0AA },
    failed: { fontWeight: '700', color: theme.errorText },
    reason: { minWidth: 77, paddingHorizontal: 12, paddingVertical: 6, borderRadius: 14, backgroundColor: '#D93A3A' },
    reasonText: { fontSize: 12, lineHeight: 16, textAlign: 'center', color: '#FFFFFF' },
  });

interface Look {
  state: MessageKey;
  icon: IconName;
  /** Text of the button for the user's next step. Absent if there is none. */
  button?: MessageKey;
  /**
   * Switches the card to the blue background with white text and icon. Absent counts as false.
   */
  isKnown?: boolean;
}

/**
 * The order of the cases matters, as the first match wins. Level 1 under review shows the clock
 * and no button, although the level 1 case further down would match it too.
 */
function lookOf(level: number, state: KYCLevelStatus): Look {
  if (state === REVIEWING) return { state: 'user_kyc_reviewing', icon: 'clock' };
  // Level 2 counts as verified only together with PASSED. With another state it falls through to
  // the last case, since the level 1 case doesn't match either.
  if (level === 2 && state === PASSED) return { state: 'user_kyc_verified', icon: 'shieldCheck', isKnown: true };
  // The state isn't looked at here: outside the US, a user with level 1 whose check was refused
  // keeps the blue card and the upgrade button, and the strip tells of the refusal.
  if (level === 1 && !AppConstants.isProductUS) {
    return { state: 'kyc_state_level_1', icon: 'shieldCheck', button: 'account_kyc_go_upgrade', isKnown: true };
  }
  // At level 0 a refusal leaves the button in place, so the user can try again. Above it a refusal
  // removes the button: level 1 in the US, refused, gives `isOver` true and no next step.
  const isOver = level > 0 && isRefusal(state);
  return { state: 'kyc_state_level_none', icon: 'idCard', button: isOver ? undefined : 'account_kyc_go_certify' };
}

interface Props {
  currentLevel: number;
  levelState: KYCLevelStatus;
  /** Starts the user's next step. */
  onConfirm: () => void;
  /** Tells why the check was refused, and what the user can do. */
  onReason: () => void;
}

/**
 * Expects a state that is under review or a refusal. Anything that isn't REVIEWING is drawn as a
 * refusal, so the caller has to filter the other states out first.
 */
function Strip({ currentLevel, levelState, onReason }: Omit<Props, 'onConfirm'>) {
  const styles = useStyle(createStyles);
  const theme = useTheme();
  const $st = useStr();
  if (levelState === REVIEWING) {
    return (
      <View style={styles.strip}>
        <Icon name="clock" size={16} color={theme.accentSub} />
        <Text style={[styles.stripText, styles.whole]}>{$st('kyc_state_verifying_tip')}</Text>
        <SupportLink />
      </View>
    );
  }
  // Level 0 gets the tip about the number, higher levels the general one. The support link shows
  // for each refusal above level 0, but at level 0 for FAILED alone; the reason button is there in
  // both cases.
  return (
    <View style={styles.strip}>
      <Icon name="failureSolid" size={16} color={theme.red} />
      <View style={styles.whole}>
        <Text style={[styles.stripText, styles.failed]}>
          {$st(currentLevel === 0 ? 'kyc_state_number_failed_tip' : 'kyc_state_failed_tip')}
        </Text>
        {(currentLevel > 0 || levelState === FAILED) && <SupportLink />}
      </View>
      <TouchableOpacity testID={identityIds.reason} hitSlop={8} style={styles.reason} onPress={onReason}>
        <Text style={styles.reasonText}>{$st('kyc_check_review_failed_reason')}</Text>
      </TouchableOpacity>
    </View>
  );
}

/** Card with the state of the user's identity check. */
export function KycStateCardView({ currentLevel, levelState, onConfirm, onReason }: Props) {
  const styles = useStyle(createStyles);
  const theme = useTheme();
  const $st = useStr();
  const { state, icon, button, isKnown } = lookOf(currentLevel, levelState);
  // Keeps the precondition of `Strip`, and also drives `withStrip`, so the squared corners and the
  // strip appear together.
  const hasStrip = levelState === REVIEWING || isRefusal(levelState);
  const caption = AppConstants.isProductUS ? 'account_kyc_current_state' : 'account_kyc_state_level';
  return (
    <View testID={identityIds.card}>
      <View style={[styles.card, isKnown && styles.known, hasStrip && styles.withStrip]}>
        <Icon name={icon} size={44} color={isKnown ? '#FFFFFF' : theme.zorvik} />
        <View style={styles.texts}>
          <Text style={[styles.caption, isKnown && styles.onColor]}>{$st(caption)}</Text>
          <Text style={[styles.state, isKnown && styles.onColor]}>{$st(state)}</Text>
        </View>
        {button && <PButton small type="primary" text={$st(button)} testID={identityIds.start} onPress={onConfirm} />}
      </View>
      {hasStrip && <Strip currentLevel={currentLevel} levelState={levelState} onReason={onReason} />}
    </View>
  );
}

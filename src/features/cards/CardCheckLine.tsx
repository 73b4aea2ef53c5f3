/*
 * Shows a tappable line with the state of a card's check, and opens the sheet about that check for
 * the same account. The status picks a text key from a table, and a card without a matching key
 * shows nothing.
 */
import { StyleSheet } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import type { CardCheck } from '@/lib/trade/wireCards';
import type { MessageKey } from '@/locales/en';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { Icon } from '@/ui/icons/Icon';
import { Text } from '@/ui/text/Text';
import type { CardAccount } from './cardAccount';
import { cardIds } from './testIds';
import { useCardCheckSheet } from './useCardCheckSheet';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    line: { minHeight: 28, flexDirection: 'row', alignItems: 'center', gap: 4 },
    text: { fontSize: 13, lineHeight: 18, fontWeight: '500', color: theme.primary },
  });

/**
 * Statuses left out here get no line, so a new status stays silent until it has an entry.
 */
const LINES: Partial<Record<CardCheck, MessageKey>> = {
  NOT_STARTED: 'card_check_line_not_started',
  RESUBMISSION: 'card_check_line_again',
  PENDING: 'card_check_line_pending',
  REJECTED: 'card_check_line_rejected',
};

/** Line about the check of a card that can pay already. Small payments are easier with a checked card. */
export function CardCheckLine({ account }: { account: CardAccount }) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  const openSheet = useCardCheckSheet();
  const line = account.card.verify_status && LINES[account.card.verify_status];
  // This return has to stay below the hooks, which must run in the same order on each render. It
  // covers a card without a status as well as a status without a text.
  if (!line) return null;
  return (
    <TouchableOpacity hitSlop={8} testID={cardIds.check} style={styles.line} onPress={() => openSheet(account)}>
      <Text style={styles.text}>{$st(line)}</Text>
      <Icon name="info" size={15} color={String(styles.text.color)} />
    </TouchableOpacity>
  );
}

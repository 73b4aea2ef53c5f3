/*
 * Draws one product group as a pressable row: the coin icon, a title over a description, and a
 * chevron. The texts come from the group itself and aren't translated here, while the press is
 * left to the caller.
 */
import { StyleSheet, View } from 'react-native';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import { UNKNOWN_FIGURE } from '@/lib/common/NumberCommonUtils';
import type { WireDualGroup } from '@/lib/earn/wireDual';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { Icon } from '@/ui/icons/Icon';
import { Text } from '@/ui/text/Text';
import { DualCoinIcon } from '../parts/DualCoinIcon';
import { dualIds } from '../testIds';

/**
 * The texts take the width that the icon and the chevron leave, so a long description wraps
 * between them. The card has a minimum height rather than a fixed one and can grow with it.
 */
const createStyles = (theme: Theme) =>
  StyleSheet.create({
    card: {
      minHeight: 76,
      flexDirection: 'row',
      alignItems: 'center',
      gap: 12,
      paddingVertical: 12,
      paddingHorizontal: 16,
      borderRadius: 16,
      backgroundColor: theme.card,
    },
    texts: { flex: 1, minWidth: 0 },
    title: { fontSize: 15, lineHeight: 21, fontWeight: '700', color: theme.accent },
    text: { marginTop: 2, fontSize: 12, lineHeight: 17, color: theme.accentSub },
  });

/** Card that opens the products of one coin and one side (sell high or buy low), in the service's words. */
export function DualCoinFMGroupCard({ group, onPress }: { group: WireDualGroup; onPress: () => void }) {
  const styles = useStyle(createStyles);
  const theme = useTheme();
  // The title and the description may be empty. Both fall back to UNKNOWN_FIGURE with || instead
  // of ??, because ?? would let an empty string through and leave a blank line.
  const { base, dual_type, title, description } = group;
  return (
    <TouchableOpacity testID={dualIds.group(base, dual_type)} style={styles.card} onPress={onPress}>
      <DualCoinIcon {...group} />
      <View style={styles.texts}>
        <Text style={styles.title}>{title || UNKNOWN_FIGURE}</Text>
        <Text style={styles.text}>{description || UNKNOWN_FIGURE}</Text>
      </View>
      <Icon name="chevronRight" size={18} color={theme.secondary} />
    </TouchableOpacity>
  );
}

/*
 * Draws one way to move dollars as a pressable card with an icon, a title, an optional tag, an
 * optional text and a chevron. Two flags from the caller change it: isOff disables the press and
 * takes away the tag and the chevron, while isDim alone makes the content pale and leaves the
 * press working. The row keeps no state and leaves the meaning of a press to onPress.
 */
import { StyleSheet, View } from 'react-native';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { Icon } from '@/ui/icons/Icon';
import { linearGradient } from '@/ui/layout/linearGradient';
import { Text } from '@/ui/text/Text';
import { fundingIds } from '../testIds';
import type { DollarWay } from './ways';

/**
 * The opacity of `dim` is put on the picture and the texts, not on the card, so the background and
 * the chevron keep their full colour. `texts` takes the free width, which pushes the chevron to
 * the far end, and `head` wraps, so a tag that doesn't fit beside a long title moves below it.
 */
const createStyles = (theme: Theme) =>
  StyleSheet.create({
    card: {
      minHeight: 70,
      padding: 14,
      flexDirection: 'row',
      alignItems: 'center',
      gap: 12,
      borderRadius: 12,
      backgroundColor: theme.c_F8F9FB_26282C,
    },
    dim: { opacity: 0.4 },
    picture: {
      width: 40,
      height: 40,
      borderRadius: 20,
      alignItems: 'center',
      justifyContent: 'center',
      backgroundColor: theme.primarySub,
    },
    texts: { flex: 1 },
    head: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', columnGap: 6 },
    title: { fontSize: 15, lineHeight: 21, fontWeight: '700', color: theme.accent },
    text: { marginTop: 2, fontSize: 12, lineHeight: 17, color: theme.accentSub },
    tag: { paddingHorizontal: 7, borderRadius: 8, ...linearGradient('right', '#E0560F', '#D97706') },
    tagText: { fontSize: 10, lineHeight: 16, fontWeight: '700', color: '#FFFFFF' },
  });

interface Props {
  way: DollarWay;
  /** The way can't be used now. */
  isOff: boolean;
  /** Draws the row pale. A press on it tells the user why. */
  isDim: boolean;
  /**
   * Handed to a card that is disabled while isOff is set, so the caller needs no check of its own
   * for closed ways.
   */
  onPress: () => void;
}

/**
 * The `!!` before tag and text turns an empty string into false. Otherwise the bare string would
 * become a child of a View, and React Native wants strings inside a Text.
 */
export function WayRow({ way: { name, icon, title, text, tag }, isOff, isDim, onPress }: Props) {
  const styles = useStyle(createStyles);
  const theme = useTheme();
  return (
    <TouchableOpacity
      testID={fundingIds.way(name)}
      disabled={isOff}
      accessibilityState={{ disabled: isOff }}
      style={styles.card}
      onPress={onPress}
    >
      <View style={[styles.picture, (isOff || isDim) && styles.dim]}>
        <Icon name={icon} size={20} color={theme.primary} />
      </View>
      <View style={[styles.texts, (isOff || isDim) && styles.dim]}>
        <View style={styles.head}>
          <Text style={styles.title}>{title}</Text>
          {!!tag && !isOff && (
            <View style={styles.tag}>
              <Text style={styles.tagText}>{tag}</Text>
            </View>
          )}
        </View>
        {!!text && <Text style={styles.text}>{text}</Text>}
      </View>
      {!isOff && <Icon name="chevronRight" size={18} color={theme.accentSub} />}
    </TouchableOpacity>
  );
}

/*
 * Shows a name on one line and adds the exchange's mark and a label if the account is an official
 * one. That is decided by looking up the user id among the publishers, not by the name, which is
 * shown just as it was passed in.
 */
import { Image, type StyleProp, StyleSheet, type TextStyle, View } from 'react-native';
import { useTradePublisher } from '@/core/follow/tradeFollowSlice';
import { useStr } from '@/core/i18n/useTranslators';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { publishTypeEnum } from '@/lib/trade/wireExperts';
import { Text } from '@/ui/text/Text';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    row: { flexDirection: 'row', alignItems: 'center', gap: 4 },
    name: { flexShrink: 1 },
    mark: { width: 14, height: 14, borderRadius: 7 },
    official: { fontSize: 11, lineHeight: 16, fontWeight: '700', color: theme.primary },
  });

interface Props {
  userId: string;
  /** As it stands there, with whatever belongs to it. */
  name: string;
  /**
   * The component's own style comes after this one, so flexShrink stays 1 and a long name is cut
   * short instead of pushing the mark out of the row.
   */
  style: StyleProp<TextStyle>;
}

/** Who has written something. Anybody can call themselves as the exchange does: only its own accounts have its mark. */
export function WriterName({ userId, name, style }: Props) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  // A user who isn't found gives undefined, which is not equal to official, so no mark is shown.
  const isOfficial = useTradePublisher(userId)?.publish_type === publishTypeEnum.official;
  return (
    <View style={styles.row}>
      <Text numberOfLines={1} style={[style, styles.name]}>
        {name}
      </Text>
      {isOfficial && (
        <>
          <Image source={require('@/assets/favicon.png')} style={styles.mark} />
          <Text style={styles.official}>{$st('feed_official')}</Text>
        </>
      )}
    </View>
  );
}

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
    /** Makes room first. */
    answered: { flexShrink: 100 },
    mark: { width: 14, height: 14, borderRadius: 7 },
    official: { fontSize: 11, lineHeight: 16, fontWeight: '700', color: theme.primary },
  });

interface Props {
  /** Empty for people who are no experts. */
  expertId: string;
  name: string;
  /** The name of whom they answer: it never has the mark of the one who does. */
  answered?: string;
  style: StyleProp<TextStyle>;
}

/** Who has written something. Anybody can call themselves as the exchange does: only its own accounts have its mark. */
export function PersonName({ expertId, name, answered, style }: Props) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  const isOfficial = useTradePublisher(expertId)?.publish_type === publishTypeEnum.official;
  return (
    <View style={styles.row}>
      <Text numberOfLines={1} style={[style, styles.name]}>
        {name}
      </Text>
      {isOfficial && (
        <>
          <Image source={require('@/assets/favicon.png')} style={styles.mark} />
          <Text style={styles.official}>{$st('official_account')}</Text>
        </>
      )}
      {answered !== undefined && (
        <Text numberOfLines={1} style={[style, styles.answered]}>
          {`→ ${answered}`}
        </Text>
      )}
    </View>
  );
}

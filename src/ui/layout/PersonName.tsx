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
    /** This name gets shorter first when there is too little room. */
    answered: { flexShrink: 100 },
    mark: { width: 14, height: 14, borderRadius: 7 },
    official: { fontSize: 11, lineHeight: 16, fontWeight: '700', color: theme.primary },
  });

interface Props {
  /** User id of an expert; empty for everybody else. */
  expertId: string;
  name: string;
  /** Name of the person who gets the answer. It never has the official mark, which belongs to the writer. */
  answered?: string;
  style: StyleProp<TextStyle>;
}

/**
 * Name of a person who has written something. Anybody can take the exchange's name, so only its own accounts have the
 * official mark.
 */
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

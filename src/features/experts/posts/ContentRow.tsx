/*
 * Lays out the frame around a post or signal: the avatar at the left, and beside it a head with
 * name, fact and age above the content. Within this frame only the block with name and facts calls
 * onOpen. The menu and the children lie outside that touchable, so their own buttons and links get
 * their presses.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { useTimeAgo, WriterAvatar } from '@/features/feed';
import type { WireExpert } from '@/lib/trade/wireExperts';
import type { WireTime } from '@/lib/trade/wireRecords';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { PersonName } from '@/ui/layout/PersonName';
import { Text } from '@/ui/text/Text';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    row: {
      flexDirection: 'row',
      gap: 10,
      paddingHorizontal: 16,
      paddingVertical: 16,
      backgroundColor: theme.bg,
    },
    body: { flex: 1, minWidth: 0 },
    head: { flexDirection: 'row', alignItems: 'flex-start', gap: 8, marginBottom: 6 },
    who: { flex: 1, minWidth: 0 },
    name: { fontSize: 14, lineHeight: 20, fontWeight: '700', color: theme.accent },
    facts: { fontSize: 12, lineHeight: 17, color: theme.accentSub },
  });

interface Props {
  author: WireExpert;
  time: WireTime;
  /** What has happened, shown before the time. */
  fact?: string;
  /** Menu at the right of the name. */
  menu?: ReactNode;
  /**
   * Set on the outermost view, so a test that looks for it gets the whole row with its content.
   */
  testID?: string;
  /** Opens the whole post or signal. */
  onOpen?: () => void;
  children: ReactNode;
}

/** Frame of an expert's post or signal: author, time and content. */
export function ContentRow({ author, time, fact, menu, testID, onOpen, children }: Props) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  // Joined with the fact below: "Closed" and "5m" would give "Closed · 5m". Empty parts are
  // filtered out first, so a row without a fact doesn't begin with a dot.
  const ago = useTimeAgo(time);
  const { user_id: id, display_name: name, display_image: avatar = '' } = author;
  return (
    <View testID={testID} style={styles.row}>
      <WriterAvatar writer={{ user_id: id, nick_name: name, avatar, is_kol: true, kol_user_id: id }} size={36} />
      <View style={styles.body}>
        <View style={styles.head}>
          <TouchableOpacity style={styles.who} onPress={onOpen}>
            <PersonName expertId={id} name={name || $st('feed_someone')} style={styles.name} />
            <Text style={styles.facts}>{[fact, ago].filter(Boolean).join(' · ')}</Text>
          </TouchableOpacity>
          {menu}
        </View>
        {children}
      </View>
    </View>
  );
}

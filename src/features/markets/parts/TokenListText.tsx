/*
 * Draws the rows of the leveraged token list that aren't markets. The message key alone decides
 * the form: `WHAT_ARE_TOKENS` becomes a link that opens a web page inside the app, and other keys
 * become headings.
 */
import { StyleSheet, View } from 'react-native';
import { webPage } from '@/core/host/HostConfig';
import { useStr } from '@/core/i18n/useTranslators';
import { navigate } from '@/core/navigation/navigate';
import { MainRouterName } from '@/core/navigation/routes';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import type { MessageKey } from '@/locales/en';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { Text } from '@/ui/text/Text';

/**
 * Both forms fill the height that the list gives them. A title sits at the bottom, close to the
 * group it names, and the link is centred.
 */
const createStyles = (theme: Theme) =>
  StyleSheet.create({
    title: { flex: 1, justifyContent: 'flex-end', paddingHorizontal: 16, paddingBottom: 8 },
    titleText: { fontSize: 13, lineHeight: 18, color: theme.accentSub },
    link: { flex: 1, alignItems: 'center', justifyContent: 'center' },
    linkText: { fontSize: 13, lineHeight: 18, fontWeight: '500', color: theme.primary },
  });

/**
 * `satisfies` checks that the message exists but keeps the literal type. `TickerPage` appends this
 * same constant, so the comparison below recognizes it.
 */
export const WHAT_ARE_TOKENS = 'market_page_leverage_what' satisfies MessageKey;

/** Text between the rows of leveraged tokens: the title of a group, or the link that explains such tokens. */
export function TokenListText({ text }: { text: MessageKey }) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  if (text !== WHAT_ARE_TOKENS) {
    return (
      <View style={styles.title}>
        <Text role="heading" style={styles.titleText}>
          {$st(text)}
        </Text>
      </View>
    );
  }
  const open = () => navigate(MainRouterName.webview, { url: webPage('/blog/leveraged-tokens/') });
  return (
    <TouchableOpacity accessibilityRole="link" style={styles.link} onPress={open}>
      <Text style={styles.linkText}>{$st(text)}</Text>
    </TouchableOpacity>
  );
}

import { useRef, useState } from 'react';
import { type StyleProp, StyleSheet, type TextStyle, View, type ViewInstance } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { copyText } from '@/platform/clipboard';
import { TouchableNoFeedBack } from '../buttons/TouchableNoFeedBack';
import { TouchableOpacity } from '../buttons/TouchableOpacity';
import { Icon } from '../icons/Icon';
import { toast } from '../overlays/toast';
import { Popover } from '../popovers/Popover';
import { Text } from './Text';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    row: { flexDirection: 'row', alignItems: 'center', gap: 12 },
    content: { flex: 1, minWidth: 0, flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
    text: { fontSize: 14, lineHeight: 20, color: '#5793F1' },
    // Without this, a long word such as a transaction's id would widen the row in a browser.
    plain: { flexShrink: 1, minWidth: 0 },
    menu: { paddingVertical: 10, paddingHorizontal: 16, borderRadius: 8, backgroundColor: theme.dialog },
  });

/** Matches web addresses, without a punctuation mark at their end. */
const LINKS = /(https?:\/\/[^\s<>"]*[^\s<>".,;:!?)])/;

interface LinkifiedProps {
  children: string;
  style?: StyleProp<TextStyle>;
  linkStyle?: StyleProp<TextStyle>;
  onPress: (url: string) => void;
}

/** A text in which web addresses are links. */
export function LinkifiedText({ children, style, linkStyle, onPress }: LinkifiedProps) {
  return (
    <Text style={style}>
      {children.split(LINKS).map((part, position) =>
        position % 2 ? (
          // biome-ignore lint/suspicious/noArrayIndexKey: the parts of one text stay in their places
          <Text key={position} accessibilityRole="link" style={linkStyle} onPress={() => onPress(part)}>
            {part}
          </Text>
        ) : (
          part
        ),
      )}
    </Text>
  );
}

interface Props {
  text: string;
  style?: StyleProp<TextStyle>;
  /**
   * Called with the pressed address, or without `autoLink` with the whole text. Without it, the text can only be
   * copied.
   */
  onPress?: (text: string) => void;
  /** Makes the addresses in the text links, instead of the whole text. */
  autoLink?: boolean;
  linkStyle?: StyleProp<TextStyle>;
  /** Draws something at the right end of the row. Has no effect with `autoLink`. */
  renderRight?: () => React.ReactNode;
}

/** A text that is a link, and can be copied with the button beside it or by a long press. */
export function LinkText({ text, style, onPress, autoLink, linkStyle, renderRight }: Props) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  const row = useRef<ViewInstance>(null);
  const [isOpen, setOpen] = useState(false);
  if (autoLink) {
    return (
      <LinkifiedText style={[styles.text, style]} linkStyle={linkStyle} onPress={(url) => onPress?.(url)}>
        {text}
      </LinkifiedText>
    );
  }
  const copy = async () => {
    setOpen(false);
    if (await copyText(text)) toast($st('copy_Tips'));
  };
  const hold = () => setOpen(true);
  const content = (
    <>
      <Text style={[styles.text, styles.plain, style]}>{text}</Text>
      {renderRight?.()}
    </>
  );
  return (
    <View ref={row} style={styles.row}>
      {onPress ? (
        <TouchableOpacity
          accessibilityRole="link"
          style={styles.content}
          onPress={() => onPress(text)}
          onLongPress={hold}
        >
          {content}
        </TouchableOpacity>
      ) : (
        <TouchableNoFeedBack onLongPress={hold}>
          <View style={styles.content}>{content}</View>
        </TouchableNoFeedBack>
      )}
      <TouchableOpacity accessibilityLabel={`${$st('button_copy')} ${text}`} hitSlop={12} onPress={copy}>
        <Icon name="copy" size={18} />
      </TouchableOpacity>
      <Popover anchor={row} isOpen={isOpen} placement="above" onClose={() => setOpen(false)}>
        <TouchableOpacity style={styles.menu} onPress={copy}>
          <Text>{$st('button_copy')}</Text>
        </TouchableOpacity>
      </Popover>
    </View>
  );
}

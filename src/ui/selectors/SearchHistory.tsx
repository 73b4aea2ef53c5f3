/*
 * Shows a heading with a button that clears the list, and below it a chip for each name. A tap on
 * a chip reports its name at once, whereas forgetting one coin or clearing them all first passes
 * through `ask`, which opens an alert and hands it the action to run on confirmation. The list
 * belongs to the caller, who has to pass new `names` after a deletion.
 */
import { Keyboard, StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import { TouchableOpacity } from '../buttons/TouchableOpacity';
import { IconCoinMarket } from '../coins/IconCoinMarket';
import { Icon } from '../icons/Icon';
import { commonAlertShow } from '../sheets/commonAlertShow';
import { Text } from '../text/Text';
import { selectorIds } from './testIds';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    header: { height: 44, marginTop: 12, paddingLeft: 16, flexDirection: 'row', alignItems: 'center' },
    title: { flex: 1, fontSize: 16, fontWeight: '700', color: theme.accent },
    clear: { width: 52, height: 44, alignItems: 'center', justifyContent: 'center' },
    chips: { paddingHorizontal: 16, flexDirection: 'row', flexWrap: 'wrap', gap: 10 },
    chip: {
      height: 34,
      maxWidth: '100%',
      paddingHorizontal: 12,
      flexDirection: 'row',
      alignItems: 'center',
      gap: 6,
      borderWidth: 1,
      borderRadius: 17,
      borderColor: theme.secondarySub,
    },
    name: { flexShrink: 1, fontSize: 13, lineHeight: 18, color: theme.accent },
  });

interface ItemProps {
  /**
   * Identifies the coin for the icon and the test ID. `text` is only what the user reads.
   */
  itemName: string;
  text: string;
  onPress: () => void;
  onLongPress?: () => void;
}

/**
 * A long press is hard to do with a screen reader, so the same handler is offered as an
 * accessibility action. It is the only action in the list, which is why the handler needn't look
 * at the event's action name. Without `onLongPress` the list is `undefined`, and nothing is
 * announced that wouldn't work.
 */
function HistoryItem({ itemName, text, onPress, onLongPress }: ItemProps) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  return (
    <TouchableOpacity
      testID={selectorIds.recent(itemName)}
      hitSlop={5}
      style={styles.chip}
      onPress={onPress}
      onLongPress={onLongPress}
      accessibilityActions={onLongPress && [{ name: 'longpress', label: $st('delete_single_history_toast') }]}
      onAccessibilityAction={onLongPress}
    >
      <IconCoinMarket target={itemName} size={16} />
      <Text numberOfLines={1} style={styles.name}>
        {text}
      </Text>
    </TouchableOpacity>
  );
}

interface Props {
  title: string;
  /**
   * Each name is also the React key of its chip, so a name may occur only once. The chips keep the
   * order of this array.
   */
  names: readonly string[];
  /** Name that the user reads for a coin, if it isn't the coin's own. */
  nameOf?: (name: string) => string;
  /**
   * Gets the entry from `names`, not the text on the chip. If `nameOf` turns `abc` into `Abc
   * Coin`, the chip reads `Abc Coin` and the callbacks still receive `abc`.
   */
  onPress: (name: string) => void;
  /** Called after a long press on a coin, once the user has confirmed that the app should forget it. */
  onForget?: (name: string) => void;
  /**
   * Called only from the alert, never directly by the button.
   */
  onClear: () => void;
}

/** Coins that the user searched for last. A tap searches for one again. */
export function SearchHistory({ title, names, nameOf, onPress, onForget, onClear }: Props) {
  const styles = useStyle(createStyles);
  const theme = useTheme();
  const $st = useStr();
  // The keyboard goes away first, so that it doesn't stay up along with the alert. The property
  // has to be spelled `confirmActon`, as that is the name `commonAlertShow` takes.
  const ask = (question: string, confirmActon: () => void) => {
    Keyboard.dismiss();
    commonAlertShow({ title: question, confirmActon });
  };
  return (
    <>
      <View style={styles.header}>
        <Text role="heading" style={styles.title}>
          {title}
        </Text>
        <TouchableOpacity
          testID={selectorIds.clearHistory}
          accessibilityLabel={$st('market_history_delete')}
          style={styles.clear}
          onPress={() => ask($st('market_history_delete'), onClear)}
        >
          <Icon name="trash" size={20} color={theme.accentSub} />
        </TouchableOpacity>
      </View>
      <View style={styles.chips}>
        {names.map((name) => (
          <HistoryItem
            key={name}
            itemName={name}
            text={nameOf?.(name) ?? name}
            onPress={() => onPress(name)}
            onLongPress={onForget && (() => ask($st('delete_single_history_toast'), () => onForget(name)))}
          />
        ))}
      </View>
    </>
  );
}

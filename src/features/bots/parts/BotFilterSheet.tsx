/*
 * Lets users choose the size of the cards, the pairs and the types of bots for the list. The sheet
 * keeps no choice of its own: it reads the current one with `useBotFilterInfo`, and a press hands
 * just the field that changes to `BotFilterProvider.setBotFilterInfo`. The marks on the rows are
 * derived from that shared filter on each render. So the button at the bottom has nothing to save
 * and only closes the sheets.
 */
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useStr } from '@/core/i18n/useTranslators';
import { useSelectExchangeSymbol } from '@/core/market/selectedPairs';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import type { MessageKey } from '@/locales/en';
import { PButton } from '@/ui/buttons/PButton';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { Icon } from '@/ui/icons/Icon';
import { SheetScrollView } from '@/ui/sheets/DragArea';
import { SheetTitle } from '@/ui/sheets/SheetTitle';
import { useAppSheet } from '@/ui/sheets/StackBottomSheet';
import { Text } from '@/ui/text/Text';
import { BotFilterProvider, useBotFilterInfo } from '../filter';
import { existingBotsOf } from '../kinds';
import { botIds } from '../testIds';
import { OrderCardMode, OrderPairType } from '../vocabulary';

/**
 * `flex-end` in `mode` keeps the three titles on one line at the bottom, though the pictures above
 * them differ in height. `flexShrink` lets the body give way when space is short, so that its
 * scroll view can take up the difference.
 */
const createStyles = (theme: Theme) =>
  StyleSheet.create({
    body: { flexShrink: 1, paddingHorizontal: 20 },
    heading: { marginTop: 16, marginBottom: 8, fontSize: 13, color: theme.accentSub },
    modes: { flexDirection: 'row', gap: 10 },
    mode: {
      flex: 1,
      height: 84,
      alignItems: 'center',
      justifyContent: 'flex-end',
      gap: 8,
      paddingBottom: 10,
      borderWidth: 1,
      borderRadius: 12,
      borderColor: theme.divider,
    },
    chosen: { borderColor: theme.primary },
    modeText: { fontSize: 12, color: theme.accent },
    chosenText: { fontWeight: '500', color: theme.primary },
    picture: { width: 44, gap: 4 },
    bar: { height: 6, borderRadius: 2, backgroundColor: theme.secondarySub },
    chosenBar: { backgroundColor: theme.primary },
    row: { height: 44, flexDirection: 'row', alignItems: 'center', gap: 10 },
    rowText: { flex: 1, fontSize: 15, color: theme.accent },
    footer: { paddingTop: 20 },
  });

/**
 * Each name in `bars` becomes one bar of the small picture and also its React key, so names must
 * differ within a mode. Four bars make a picture of 4 × 6 + 3 × 4 = 36 points, two bars one of 2 ×
 * 6 + 4 = 16, which hints at the height of the real card. `as const` keeps the titles as literal
 * types instead of widening them to `string`.
 */
const MODES = [
  { mode: OrderCardMode.fullMode, title: 'bot_card_full', bars: ['head', 'profit', 'chart', 'figures'] },
  { mode: OrderCardMode.miniMode, title: 'bot_card_mini', bars: ['head', 'profit', 'figures'] },
  { mode: OrderCardMode.nanoMode, title: 'bot_card_nano', bars: ['head', 'profit'] },
] as const;

/**
 * Radio buttons for the card's size. Exactly the mode that equals the shared `cardMode` is marked,
 * so a press shows its effect only through the filter, not through state kept here.
 */
function CardModes() {
  const styles = useStyle(createStyles);
  const $st = useStr();
  const { cardMode } = useBotFilterInfo();
  return (
    <View style={styles.modes} accessibilityRole="radiogroup">
      {MODES.map(({ mode, title, bars }) => {
        const isChosen = mode === cardMode;
        return (
          <TouchableOpacity
            key={mode}
            testID={botIds.cardMode(mode)}
            accessibilityRole="radio"
            aria-checked={isChosen}
            style={[styles.mode, isChosen && styles.chosen]}
            onPress={() => BotFilterProvider.setBotFilterInfo({ cardMode: mode })}
          >
            <View style={styles.picture}>
              {bars.map((bar) => (
                <View key={bar} style={[styles.bar, isChosen && styles.chosenBar]} />
              ))}
            </View>
            <Text style={[styles.modeText, isChosen && styles.chosenText]}>{$st(title)}</Text>
          </TouchableOpacity>
        );
      })}
    </View>
  );
}

interface RowProps {
  title: string;
  isChosen: boolean;
  onPress: () => void;
  testID?: string;
}

/**
 * A radio button rather than a switch: the caller decides `isChosen`, and a press on a row that is
 * already chosen just writes the same choice again.
 */
function Row({ title, isChosen, onPress, testID }: RowProps) {
  const styles = useStyle(createStyles);
  const theme = useTheme();
  return (
    <TouchableOpacity
      testID={testID}
      accessibilityRole="radio"
      aria-checked={isChosen}
      style={styles.row}
      onPress={onPress}
    >
      <Text style={[styles.rowText, isChosen && styles.chosenText]}>{title}</Text>
      {isChosen && <Icon name="check" size={18} color={theme.primary} />}
    </TouchableOpacity>
  );
}

/** Rows for types of bots, by name. Several generations of a type that share a name share a row. */
function rowsOf(types: readonly string[]): [name: MessageKey, types: string[]][] {
  // A `Map` keeps the order of insertion, so rows stand in the order in which their names first
  // occur. With types a2, b, a1, b, where a1 and a2 share the name A, the result is A with [a2,
  // a1], then B with [b].
  const rows = new Map<MessageKey, string[]>();
  // The `Set` drops repeated types, as users often have several bots of one type and callers may
  // append types that are already there.
  for (const type of new Set(types)) {
    // Types without a known kind still get a row: they all gather under the general name.
    const name = existingBotsOf(type)?.name ?? 'my_bots';
    rows.set(name, [...(rows.get(name) ?? []), type]);
  }
  return [...rows];
}

/**
 * Sheet with the filter for the list of bots. Every choice takes effect at once. `types`: the types of the user's bots.
 */
export function BotFilterSheet({ types }: { types: readonly string[] }) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  const sheet = useAppSheet();
  // The inset is added to the padding, so that the button stays clear of the system's area at the
  // bottom edge: an inset of 34 gives 54 points.
  const { bottom } = useSafeAreaInsets();
  const { orderPairType, orderType } = useBotFilterInfo();
  const { baseDisplay, quote } = useSelectExchangeSymbol();
  // Types in the filter are added to those of the user's bots, so a chosen type keeps its row even
  // after its last bot is gone. With bots of one name only, and no other name in the filter,
  // `kinds` has a single row and the whole section is left out, as there is nothing to choose
  // between.
  const kinds = rowsOf(orderType === 'all' ? types : [...types, ...orderType]);
  // `OrderPairType.other` has no row here. While the filter holds it, neither of these two is
  // marked.
  const pairs = [
    { type: OrderPairType.all, title: $st('bot_pairs_all') },
    { type: OrderPairType.current, title: `${baseDisplay}/${quote}` },
  ];
  // A row for types is marked as soon as the filter holds one of its types, because generations
  // that share a name share the row. A press replaces the filter with all types of that row
  // instead of adding to it, so names can't be combined.
  return (
    <View style={[styles.body, { paddingBottom: bottom + 20 }]}>
      <SheetTitle title={$st('bot_filter_title')} />
      <SheetScrollView fits>
        <Text style={styles.heading}>{$st('bot_card_mode')}</Text>
        <CardModes />
        <Text style={styles.heading}>{$st('bot_pairs')}</Text>
        {pairs.map(({ type, title }) => (
          <Row
            key={type}
            testID={botIds.pairs(type)}
            title={title}
            isChosen={type === orderPairType}
            onPress={() => BotFilterProvider.setBotFilterInfo({ orderPairType: type })}
          />
        ))}
        {kinds.length > 1 && (
          <>
            <Text style={styles.heading}>{$st('bot_types')}</Text>
            <Row
              title={$st('bot_types_all')}
              isChosen={orderType === 'all'}
              onPress={() => BotFilterProvider.setBotFilterInfo({ orderType: 'all' })}
            />
            {kinds.map(([name, ofName]) => (
              <Row
                key={name}
                testID={botIds.kind(name)}
                title={$st(name)}
                isChosen={orderType !== 'all' && ofName.some((type) => orderType.includes(type))}
                onPress={() => BotFilterProvider.setBotFilterInfo({ orderType: ofName })}
              />
            ))}
          </>
        )}
      </SheetScrollView>
      <View style={styles.footer}>
        <PButton type="primary" block text={$st('bot_filter_done')} onPress={sheet.dismissAll} />
      </View>
    </View>
  );
}

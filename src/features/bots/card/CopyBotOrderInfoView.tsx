/*
 * Lays out figures in a wrapping grid, with a row of tabs above it when there is more than one tab
 * to choose from. The choice isn't kept here: the parent passes the key of the current tab, a
 * press reports the pressed tab's key, and the figures change once the parent passes that key
 * back. Flags on an item decide how wide it is and which of two components draws it.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { Text } from '@/ui/text/Text';
import { botIds } from '../testIds';
import { OrderCardItem, OrderCardPriceItem } from './OrderCardItem';

export const CopyBotOrderInfoType = { leftTab: 'leftTab', rightTab: 'rightTab' } as const;
export type CopyBotOrderInfoType = (typeof CopyBotOrderInfoType)[keyof typeof CopyBotOrderInfoType];

export interface CopyBotOrderInfoItem {
  /**
   * Also the React key of the figure, so two items of one tab must not have the same title.
   */
  title: string;
  /** A text, or a component whose text follows prices. */
  content: ReactNode;
  badge?: string;
  contentColor?: string;
  isRunning: boolean;
  /** The content needs the whole line. */
  isWide?: boolean;
  /** The figure is the latest price; a press opens the pair's chart. */
  isTickerComp?: boolean;
  onGotoKline?: () => void;
}

export interface CopyBotOrderInfoTab {
  key: CopyBotOrderInfoType;
  title: string;
  /** Total of the tab's figures in percent, behind the title. */
  percent?: ReactNode;
  /**
   * Colour of the title and of the bar below it while the tab is chosen. Without it, the title
   * keeps its usual colour and the bar takes that colour too.
   */
  titleSelectedColor?: string;
  data: readonly CopyBotOrderInfoItem[];
}

/**
 * Sets both the width of a figure, a third of the line, and which figures count as last in their
 * row: index 2 gives 2 % 3 = 2, so it does, while index 3 gives 0 and doesn't.
 */
const COLUMNS = 3;

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    tabs: { marginTop: 14, flexDirection: 'row', gap: 23 },
    tab: { gap: 4 },
    title: { fontSize: 14, lineHeight: 20, fontWeight: '700', color: theme.accentSub },
    bar: { height: 2, borderRadius: 1, backgroundColor: 'transparent' },
    figures: { flexDirection: 'row', flexWrap: 'wrap' },
    wide: { width: '100%' },
    figure: { width: `${100 / COLUMNS}%`, flexDirection: 'row', marginTop: 12 },
  });

interface Props {
  data: readonly CopyBotOrderInfoTab[];
  currentTab: CopyBotOrderInfoType;
  tabChanged: (tab: CopyBotOrderInfoType) => void;
}

function Figure({ item, atEnd }: { item: CopyBotOrderInfoItem; atEnd: boolean }) {
  const { title, content, badge = '', contentColor, isRunning, isTickerComp, onGotoKline } = item;
  // A price item gets neither the colour, nor the running state, nor its place in the row; those
  // go to the plain item below.
  if (isTickerComp) return <OrderCardPriceItem {...{ title, badge, onGotoKline }} value={content} />;
  return <OrderCardItem {...{ title, badge, isRunning, atEnd }} value={content} color={contentColor} />;
}

/** The figures of a copied bot, three in a row, under up to two tabs. */
export function CopyBotOrderInfoView({ data, currentTab, tabChanged }: Props) {
  const styles = useStyle(createStyles);
  // A key that matches no tab leaves the grid empty. This holds for a single tab as well: its
  // title is hidden, but its key must still equal the current one.
  const items = data.find(({ key }) => key === currentTab)?.data ?? [];
  return (
    <View>
      {data.length > 1 && (
        <View style={styles.tabs} role="tablist">
          {data.map(({ key, title, percent, titleSelectedColor: color = String(styles.title.color) }) => {
            const isChosen = key === currentTab;
            return (
              <TouchableOpacity
                key={key}
                accessibilityRole="tab"
                aria-selected={isChosen}
                hitSlop={10}
                testID={botIds.copyInfo(key)}
                style={styles.tab}
                onPress={() => tabChanged(key)}
              >
                <Text style={[styles.title, isChosen && { color }]}>
                  {title}
                  {percent && <Text> ({percent})</Text>}
                </Text>
                <View style={[styles.bar, isChosen && { backgroundColor: color }]} />
              </TouchableOpacity>
            );
          })}
        </View>
      )}
      <View style={styles.figures}>
        {items.map((item, index) => (
          <View key={item.title} style={[styles.figure, item.isWide && styles.wide]}>
            <Figure item={item} atEnd={!item.isWide && index % COLUMNS === COLUMNS - 1} />
          </View>
        ))}
      </View>
    </View>
  );
}

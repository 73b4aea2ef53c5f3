/*
 * Draws the catalogue of bots: a header with a menu button, an identity prompt and a pager with
 * one scrolling page per tab. Tabs and menu come in as props that hold names, and lineOf turns a
 * name into a line while drawing. A tab runs from tiles through groups to a note with the risk
 * link. The menu sheet gets the same lookup, so a name stands for the same line in both places.
 */
import { useEffect } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useStr } from '@/core/i18n/useTranslators';
import { ReportManager } from '@/core/reports/ReportManager';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { KycVerifyPrompt } from '@/features/identity';
import type { MessageKey } from '@/locales/en';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { NavigationHeader } from '@/ui/headers/NavigationHeader';
import { Icon } from '@/ui/icons/Icon';
import { useSheetWithUI } from '@/ui/sheets/useSheetWithUI';
import { IndicatorViewPager } from '@/ui/tabs/IndicatorViewPager';
import { PagerTitleIndicator } from '@/ui/tabs/PagerTitleIndicator';
import { Text } from '@/ui/text/Text';
import type { BotLine } from '../BotKind';
import { type BotMenuGroup, BotMenuSheet } from './BotMenuSheet';
import { BotOptionGroup, RiskDisclaimer } from './BotOptionGroup';
import { BotOptionItem } from './BotOptionItem';
import { TopStrategyTile } from './TopStrategyTile';
import { createBotIds } from './testIds';
import { useFactorWarning } from './useFactorWarning';

/**
 * The pill's colours mark the current tab, so noMark gives the indicator's own border a width of
 * 0. The menu button is 44 high to offer more to touch than its icon of 20.
 */
const createStyles = (theme: Theme) =>
  StyleSheet.create({
    page: { flex: 1, backgroundColor: theme.bg },
    menu: { flex: 1, height: 44, alignItems: 'center', justifyContent: 'center' },
    pager: { flex: 1 },
    pill: {
      height: 32,
      alignSelf: 'center',
      paddingHorizontal: 18,
      borderRadius: 16,
      backgroundColor: theme.c_F8F9FB_1B1C1F,
    },
    pillText: { fontSize: 14, lineHeight: 20, fontWeight: '700', color: theme.accentSub },
    current: { backgroundColor: theme.primarySub },
    currentText: { fontSize: 14, color: theme.primary },
    noMark: { width: 0 },
    body: { paddingTop: 12, paddingHorizontal: 24, gap: 20 },
    tiles: { flexDirection: 'row', gap: 12 },
    note: { marginBottom: 10, fontSize: 12, lineHeight: 17, color: theme.accentSub },
  });

export interface CatalogueTab {
  /**
   * Doubles as the React key of the tab's page, so tabs can't share a title.
   */
  title: MessageKey;
  /**
   * The most wanted bots, side by side above the groups. A bot with a `freePair` is marked while that pair's trading
   * fee is 0.
   */
  tiles?: { title: MessageKey; lines: readonly { name: string; freePair?: string }[] };
  /**
   * A group without a title is drawn as bare entries. Its key is its names joined by commas, so
   * ['a', 'b'] gives 'a,b', and two groups of one tab must differ in their lines.
   */
  groups: readonly { title?: MessageKey; lines: readonly string[] }[];
  /**
   * Closes the tab, with the risk link below it; without a note that link is left out as well.
   */
  note?: MessageKey;
}

interface Props {
  tabs: readonly CatalogueTab[];
  menu: readonly BotMenuGroup[];
  /**
   * May return undefined. Such a name is skipped in tiles, groups and menu alike, so the lists can
   * name bots that the lookup doesn't offer.
   */
  lineOf: (name: string) => BotLine | undefined;
}

/**
 * One page of the pager, with its own scrolling. The bottom padding is the safe area plus 24, so
 * an inset of 34 gives 58 and the last entry can be scrolled clear of it.
 */
function TabPage({ tab: { tiles, groups, note }, lineOf }: { tab: CatalogueTab; lineOf: Props['lineOf'] }) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  const { bottom } = useSafeAreaInsets();
  // A plain function and not a component. It calls no hook itself, since BotOptionItem does that,
  // so skipping an unknown name can't upset the order of hooks.
  const line = (name: string) => {
    const found = lineOf(name);
    return found && <BotOptionItem key={name} name={name} line={found} />;
  };
  return (
    <ScrollView contentContainerStyle={[styles.body, { paddingBottom: bottom + 24 }]}>
      {tiles && (
        <BotOptionGroup title={$st(tiles.title)} showRiskDisclaimer>
          <View style={styles.tiles}>
            {tiles.lines.map(({ name, freePair }) => {
              // Same lookup as in the groups, but drawn as a tile, which also receives the pair
              // whose fee decides on the mark.
              const found = lineOf(name);
              return found && <TopStrategyTile key={name} name={name} line={found} freePair={freePair} />;
            })}
          </View>
        </BotOptionGroup>
      )}
      {groups.map(({ title, lines }) => (
        <BotOptionGroup key={lines.join()} title={title && $st(title)}>
          {lines.map(line)}
        </BotOptionGroup>
      ))}
      {note && (
        <View>
          <Text style={styles.note}>{$st(note)}</Text>
          <RiskDisclaimer />
        </View>
      )}
    </ScrollView>
  );
}

/** The catalogue of new bots, by what the bots are for and by how the market moves. */
export function CreateBotPage({ tabs, menu, lineOf }: Props) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  const { top } = useSafeAreaInsets();
  const { open } = useSheetWithUI();
  // Called for its effect alone; the page uses no result from it.
  useFactorWarning();
  useEffect(() => {
    // Sent once per mount, so switching tabs or opening the menu doesn't count as another visit.
    void ReportManager.report('trading_bot_enter', { app_enter_from: '1' });
  }, []);
  return (
    <View style={[styles.page, { paddingTop: top }]}>
      <NavigationHeader
        title={$st('catalogue_title')}
        rightComponent={
          <TouchableOpacity
            testID={createBotIds.menu}
            accessibilityLabel={$st('bot_menu')}
            style={styles.menu}
            onPress={() =>
              open({
                title: $st('bot_menu'),
                // Hands the sheet's onClose on to the entries, which call it before they navigate.
                getContent: ({ onClose }) => <BotMenuSheet groups={menu} lineOf={lineOf} onClose={onClose} />,
                // Passes a request to close straight on, as the menu has nothing to save or
                // confirm.
                onClose: ({ onClose }) => onClose(),
              })
            }
          >
            <Icon name="menu" size={20} />
          </TouchableOpacity>
        }
      />
      <KycVerifyPrompt pageName="bot" />
      <IndicatorViewPager
        style={styles.pager}
        indicator={
          <PagerTitleIndicator
            titles={tabs.map(({ title }) => $st(title))}
            itemStyle={styles.pill}
            itemTextStyle={styles.pillText}
            selectedItemStyle={styles.current}
            selectedItemTextStyle={styles.currentText}
            selectedBorderStyle={styles.noMark}
          />
        }
      >
        {tabs.map((tab) => (
          <TabPage key={tab.title} tab={tab} lineOf={lineOf} />
        ))}
      </IndicatorViewPager>
    </View>
  );
}

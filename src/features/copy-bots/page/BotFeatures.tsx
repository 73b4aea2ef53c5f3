/*
 * Lists a bot's tags, each with its title as a label and an explanation below. The order is the
 * one in which the tags arrive.
 */
import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import type { WireCopyBot } from '@/lib/trade/wireCopyTrade';
import { TagView } from '@/ui/text/TagView';
import { Text } from '@/ui/text/Text';
import { Section } from './Section';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    feature: { marginTop: 8, gap: 4, alignItems: 'flex-start' },
    text: { fontSize: 14, lineHeight: 20, color: theme.accent },
  });

/** What a bot like this is good for, and what can go wrong. */
export function BotFeatures({ bot }: { bot: WireCopyBot }) {
  const styles = useStyle(createStyles);
  const theme = useTheme();
  const $st = useStr();
  // Without tags the whole section goes, so that its title doesn't stand above nothing.
  if (bot.bot_tag.length === 0) return null;
  // Main tags get the theme's primary colours; the others pass undefined and leave the choice to
  // the label. Titles serve as keys and so must differ within one bot.
  return (
    <Section title={$st('trading_bot_btd_cg_bot_params')}>
      {bot.bot_tag.map(({ title, content, is_main }) => (
        <View key={title} style={styles.feature}>
          <TagView
            tag={{ title }}
            backgroundColor={is_main ? theme.primarySub : undefined}
            titleColor={is_main ? theme.primary : undefined}
          />
          <Text style={styles.text}>{content}</Text>
        </View>
      ))}
    </Section>
  );
}

/*
 * Builds a scrolling page of questions and answers about a copied grid, some with a picture or a
 * control below the text. The coins and amounts come from the route's params and go into the
 * translated texts and the view of the holdings. The page loads nothing itself; its last answer
 * leads to the support page.
 */
import type { ReactNode } from 'react';
import { ScrollView, StyleSheet } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import { useRouteParams } from '@/core/navigation/hooks';
import { navigate } from '@/core/navigation/navigate';
import { MainRouterName } from '@/core/navigation/routes';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { PButton } from '@/ui/buttons/PButton';
import { TitledPage } from '@/ui/layout/TitledPage';
import { Text } from '@/ui/text/Text';
import { GridPicture } from '../intro/GridPicture';
import { GridV4IntroHoldView } from '../intro/GridV4IntroHoldView';
import { Section } from '../page/Section';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    content: { paddingTop: 12, paddingBottom: 24 },
    text: { fontSize: 14, lineHeight: 21, color: theme.accentSub },
    button: { marginTop: 12 },
  });

/**
 * Puts the children below the text within the same section. Without children the section is just a
 * title and a text.
 */
function Answer({ title, text, children }: { title: string; text: string; children?: ReactNode }) {
  const styles = useStyle(createStyles);
  return (
    <Section title={title}>
      <Text style={styles.text}>{text}</Text>
      {children}
    </Section>
  );
}

/** Explains how a copied grid works, with the coins that the user's own copy holds. */
export default function GridIntroPage() {
  const styles = useStyle(createStyles);
  const $st = useStr();
  // Each param may be absent. A default replaces only undefined, so a null would get through to
  // the texts and to the holdings view.
  const { base = '', quote = '', baseAmount = '0', quoteAmount = '0' } = useRouteParams<'CopyBotIntro'>();
  // Fills the coin names into the first three answers. The texts on earning and on help are
  // translated without it.
  const pair = { base, quote };
  return (
    <TitledPage title={$st('copy_intro_title')}>
      <ScrollView contentContainerStyle={styles.content}>
        <Answer title={$st('copy_bot_intro_reason')} text={$st('copy_bot_intro_reason_desc', pair)} />
        <Answer title={$st('copy_bot_intro_hold')} text={$st('copy_bot_intro_hold_desc', pair)}>
          <GridV4IntroHoldView {...{ base, quote, baseAmount, quoteAmount }} />
        </Answer>
        <Answer title={$st('copy_bot_intro_buy_sell')} text={$st('copy_bot_intro_buy_sell_desc', pair)}>
          <GridPicture />
        </Answer>
        <Answer title={$st('copy_bot_intro_earn')} text={$st('copy_bot_intro_earn_desc')} />
        <Answer title={$st('copy_bot_mine_help_title')} text={$st('copy_bot_mine_help_content')}>
          <PButton
            small
            block
            type="cancelV2"
            style={styles.button}
            text={$st('expert_contact_service_button')}
            onPress={() => navigate(MainRouterName.SupportPage)}
          />
        </Answer>
      </ScrollView>
    </TitledPage>
  );
}

/*
 * Lets the user switch between the USDT-margined and the coin-margined form and hosts the chosen
 * one. The selected type drives everything: it sets the tab, looks up the registered form and keys
 * the form's host. The links above the form lead to the overview and to the closed bots, and the
 * header opens a tutorial.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { webPage } from '@/core/host/HostConfig';
import { useStr } from '@/core/i18n/useTranslators';
import { useSelectExchangeSymbol } from '@/core/market/selectedPairs';
import { useRouteParams } from '@/core/navigation/hooks';
import { navigate } from '@/core/navigation/navigate';
import { openWebPage } from '@/core/navigation/openWebPage';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import { BotFormHost, botFormOf } from '@/features/bots';
import type { ArbitrageOrderType } from '@/lib/trade/wireArbitrage';
import { ExchangeOrderType } from '@/lib/trade/wireOrderTypes';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { NavigationHeader, NavigationRight } from '@/ui/headers/NavigationHeader';
import { Icon, type IconName } from '@/ui/icons/Icon';
import { FormPage } from '@/ui/layout/FormPage';
import { SliderTopBar } from '@/ui/tabs/SliderBar';
import { Text } from '@/ui/text/Text';
import { arbitrageIds } from '../testIds';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    links: { marginVertical: 12, flexDirection: 'row', gap: 10 },
    link: { flex: 1, minHeight: 40, flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 6 },
    linkText: { fontSize: 13, fontWeight: '500', color: theme.accent },
  });

interface LinkProps {
  testID: string;
  icon: IconName;
  text: string;
  onPress: () => void;
}

/**
 * The rest props carry testID and onPress straight to the touchable, so a field added to LinkProps
 * reaches it as well unless it is taken out here.
 */
function PageLink({ icon, text, ...press }: LinkProps) {
  const styles = useStyle(createStyles);
  const theme = useTheme();
  return (
    <TouchableOpacity accessibilityRole="link" style={styles.link} {...press}>
      <Icon name={icon} size={16} color={theme.accentSub} />
      <Text style={styles.linkText}>{text}</Text>
      <Icon name="chevronRight" size={14} color={theme.accentSub} />
    </TouchableOpacity>
  );
}

function TutorialButton() {
  const $st = useStr();
  // The address comes from the translations, so each language can have its own tutorial. It is
  // looked up at the press.
  const read = () => openWebPage(webPage($st('tutorial_url_fsa')));
  return <NavigationRight icon="book" accessibilityLabel={$st('create_bot_tutorial')} onPress={read} />;
}

/**
 * The order must match the tab items below, since a tab's position is used as an index here:
 * position 1 gives cm_fsa. A position outside the list leaves the type as it is.
 */
const TYPES = [ExchangeOrderType.fsa, ExchangeOrderType.cm_fsa];
/**
 * Kept outside the component, so the form host gets the same object at each render instead of a
 * new one.
 */
const NO_OPTIONS = {};

/** Page that starts bots which earn funding fees, with links to the user's own bots. */
export default function ArbitrageScreen() {
  const styles = useStyle(createStyles);
  const $st = useStr();
  const { orderType = ExchangeOrderType.fsa } = useRouteParams<'futureSpotArbitrage'>();
  // The route's type is just the starting value. After that the tabs decide, and a later change of
  // the route parameter doesn't move the selection.
  const [type, setType] = useState<ArbitrageOrderType>(orderType);
  const symbol = useSelectExchangeSymbol();
  // May give nothing for a type, in which case the page shows its tabs and links without a form.
  const form = botFormOf(type);
  // The key on the form host makes React mount a new form when the type changes, so amounts and
  // limits typed for one kind of margin don't carry over to the other.
  return (
    <FormPage
      header={<NavigationHeader title={$st('bot_house_card_ct_arbitraging')} rightComponent={<TutorialButton />} />}
    >
      <SliderTopBar
        items={[{ text: $st('fsa_usdt_margined') }, { text: $st('fsa_coin_margined') }]}
        index={TYPES.indexOf(type)}
        onSelected={(position) => setType(TYPES[position] ?? type)}
      />
      <View style={styles.links}>
        <PageLink
          testID={arbitrageIds.overview}
          icon="pieChart"
          text={$st('fsa_overview')}
          onPress={() => navigate('ArbitrageOverviewPage')}
        />
        <PageLink
          testID={arbitrageIds.closed}
          icon="clock"
          text={$st('fsa_closed_bots')}
          onPress={() => navigate('FSAHistoryOrderPage')}
        />
      </View>
      {form && <BotFormHost key={type} page={type} form={form} symbol={symbol} options={NO_OPTIONS} />}
    </FormPage>
  );
}

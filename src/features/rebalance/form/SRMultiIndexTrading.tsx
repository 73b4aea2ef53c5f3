/*
 * Starts a bot with the coins and shares of one published portfolio, which the user picks on
 * another page. The chosen index is state of this component, while its coins live in
 * useRebalanceForm. Both have to be set together, because the request takes its coins from params
 * but its `index_id` from the index. Until there is an index with valid coins, only a prompt with
 * the button for choosing shows.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import { navigate } from '@/core/navigation/navigate';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { type BotCreateFormProps, TradeButton } from '@/features/bots';
import { symbolOfCoin } from '@/lib/bot-trading/rebalance/portfolio';
import type { WireRebalanceIndex } from '@/lib/trade/wireAdvice';
import { SmartRebalanceSubType } from '@/lib/trade/wireBotSettings';
import { PButton } from '@/ui/buttons/PButton';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { ListNotice } from '@/ui/lists/ListNotice';
import { Text } from '@/ui/text/Text';
import { CoinProportionList } from '../coins/CoinProportionList';
import { PublisherPicture } from '../indices/SRMultiChooseCoinIndexCellItem';
import { FIRST_RULE } from '../rules/rule';
import { rebalanceIds } from '../testIds';
import { Investment } from './Investment';
import { useCreateRebalance } from './useCreateRebalance';
import { useRebalanceForm } from './useRebalanceForm';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    form: { gap: 18 },
    none: { gap: 20, paddingVertical: 24 },
    card: { padding: 14, borderRadius: 14, backgroundColor: theme.c_F8F9FB_1B1C1F },
    head: { minHeight: 36, flexDirection: 'row', alignItems: 'center', gap: 10, marginBottom: 6 },
    title: { flex: 1, fontSize: 15, fontWeight: '700', color: theme.accent },
    change: { fontSize: 14, fontWeight: '500', color: theme.primary },
  });

/** Form that invests in a published portfolio as it is. Such a bot doesn't rebalance by itself. */
export function SRMultiIndexTrading(host: BotCreateFormProps) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  const [index, setIndex] = useState<WireRebalanceIndex>();
  // The copied order isn't passed on, so this form starts without the coins of another bot.
  // FIRST_RULE stays in place, as nothing here changes the rule.
  const { params, setCoins, setAmount } = useRebalanceForm(SmartRebalanceSubType.multi_coins, FIRST_RULE);
  const { create, isBusy } = useCreateRebalance(host, params, index?.index_id);
  // Runs when the user takes a portfolio, for the first one as well as for a later change. Setting
  // only one of the two states would send the coins of one portfolio under the id of another.
  const indexChosen = (chosen: WireRebalanceIndex) => {
    setIndex(chosen);
    // The position in the published list becomes the index of the entry, so a portfolio of three
    // coins gets 0, 1 and 2. The shares are taken over unchanged.
    setCoins(
      chosen.portfolio.map(({ base, percent }, place) => ({ index: place, symbol: symbolOfCoin(base), percent })),
    );
  };
  const choose = () => navigate('SRMultiChooseCoinIndexPage', { indexChosen });
  // The count matters too: an index without a single valid coin would give an empty card and
  // nothing to invest in. This return has to stay below the hooks, since React needs them called
  // in the same order on each render.
  if (!index || params.validCount === 0) {
    return (
      <View style={styles.none}>
        <ListNotice text={$st('sr_index_text')} />
        <PButton type="primary" block testID={rebalanceIds.index} text={$st('sr_choose_an_index')} onPress={choose} />
      </View>
    );
  }
  // The card lists the valid coins of params rather than `index.portfolio`, so a published coin
  // that isn't valid here doesn't appear in it.
  return (
    <View style={styles.form}>
      <View style={styles.card}>
        <View style={styles.head}>
          <PublisherPicture index={index} size={24} />
          <Text numberOfLines={1} style={styles.title}>
            {index.title}
          </Text>
          <TouchableOpacity testID={rebalanceIds.index} hitSlop={12} onPress={choose}>
            <Text style={styles.change}>{$st('sr_index_change')}</Text>
          </TouchableOpacity>
        </View>
        <CoinProportionList
          portfolio={params.validCoins.map(({ symbol, percent }) => ({ base: symbol.base, percent }))}
        />
      </View>
      <Investment params={params} onChange={setAmount} />
      <TradeButton text={$st('trade_create')} isBusy={isBusy} onPress={create} />
    </View>
  );
}

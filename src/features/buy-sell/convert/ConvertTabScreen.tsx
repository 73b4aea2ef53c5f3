/*
 * Wires the conversion form together: the form state supplies the pair, the coin lists and the
 * deal, the order hook turns that deal into a submit action, and the shared view draws both.
 * Chosen coins go back from the picker pages into the form state, which yields the next deal.
 * Below the button come links that depend on the pair: one for dollar coins being given, one for
 * the coin being received. The form can be used with any starting pair, and the tab uses a fixed
 * one.
 */
import { useEffect } from 'react';
import { StyleSheet } from 'react-native';
import { AppConstants } from '@/core/constants/AppConstants';
import { useStr } from '@/core/i18n/useTranslators';
import { navigate } from '@/core/navigation/navigate';
import { MainRouterName } from '@/core/navigation/routes';
import { AppReportEventName } from '@/core/reports/eventNames';
import { ReportManager } from '@/core/reports/ReportManager';
import type { SwapDeal } from '@/core/swap/swapDeal';
import type { SwapPair } from '@/core/swap/swapPairs';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { Icon } from '@/ui/icons/Icon';
import { Text } from '@/ui/text/Text';
import { StakingLink } from '../parts/StakingLink';
import { SwapFormView } from './SwapFormView';
import { convertIds } from './testIds';
import { useSwapForm } from './useSwapForm';
import { useSwapOrder } from './useSwapOrder';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    link: { minHeight: 44, flexDirection: 'row', alignItems: 'center', gap: 6 },
    text: { flexShrink: 1, fontSize: 13, lineHeight: 19, color: theme.primary },
  });

/**
 * Link to the page that changes dollar coins into each other. They aren't traded in this form, as they are worth the
 * same.
 */
function EvenCoinsLink({ coin }: { coin: string }) {
  const styles = useStyle(createStyles);
  const theme = useTheme();
  const $st = useStr();
  // For a coin that isn't a dollar coin there is nothing to link to, so the form shows no link at
  // all.
  if (!AppConstants.usdCoins.includes(coin)) return null;
  // The text has room for two other coins. If the list holds fewer, the gaps are filled with empty
  // text.
  const others = AppConstants.usdCoins.filter((each) => each !== coin);
  return (
    <TouchableOpacity
      testID={convertIds.evenCoins}
      style={styles.link}
      onPress={() => navigate('ConvertStableCoin', { base: coin })}
    >
      <Text style={styles.text}>
        {$st('convert_even_coins', { coin, one: others[0] ?? '', other: others[1] ?? '' })}
      </Text>
      <Icon name="chevronRight" size={14} color={theme.primary} />
    </TouchableOpacity>
  );
}

/** Form that converts a coin into any coin that has a market with it. */
export function ConvertForm({ initial, onSuccess }: { initial: SwapPair; onSuccess?: (deal: SwapDeal) => void }) {
  const $st = useStr();
  const form = useSwapForm(initial);
  // The third argument empties the amount, which lets the order hook reset the form without
  // knowing about its state. The caller's onSuccess is passed on as it came and may be absent.
  const { isBusy, submit } = useSwapOrder('convert', form.deal, () => form.setAmount(''), onSuccess);
  // The empty dependency list reports the visit once per mount, not on every change of the form.
  useEffect(() => {
    void ReportManager.report(AppReportEventName.buycrypto_convert_enter);
  }, []);
  // The coins to give and the coins to get are separate lists, and each choice goes to its own
  // handler of the form. This picker isn't told which coin is chosen now, unlike the one for the
  // target.
  const chooseFrom = () =>
    navigate(MainRouterName.SellCryptoChooseAsset, {
      coins: form.fromCoins.map(({ coin }) => coin),
      isConvertFrom: true,
      onSelect: form.onSelectSwapFrom,
    });
  const chooseTo = () =>
    navigate(MainRouterName.ChooseAsset, {
      coins: form.toCoins.map(({ coin }) => coin),
      chosen: form.to,
      onSelect: form.onSelectSwapTo,
    });
  return (
    <SwapFormView
      form={form}
      title={$st('convert_amount')}
      submit={$st('convert_submit')}
      isBusy={isBusy}
      onSubmit={submit}
      onChooseFrom={chooseFrom}
      onChooseTo={chooseTo}
    >
      <EvenCoinsLink coin={form.from} />
      <StakingLink coin={form.to} />
    </SwapFormView>
  );
}

export default function ConvertTabScreen() {
  return <ConvertForm initial={FIRST} />;
}

/**
 * Can stand below its use: the component reads it when it renders, and by then the module has been
 * evaluated.
 */
const FIRST: SwapPair = { from: 'BTC', to: 'USD' };

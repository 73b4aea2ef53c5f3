/*
 * Sells a coin for dollars with the same form state, order hook and view as a conversion, but with
 * the target held at USD. Once there is a deal, its estimated price is set against other sellers'
 * prices for the typed amount of the coin.
 */
import { useStr } from '@/core/i18n/useTranslators';
import { navigate } from '@/core/navigation/navigate';
import { MainRouterName } from '@/core/navigation/routes';
import { parseBaseDisplay } from '@/lib/trade/symbolNames';
import { PriceComparison } from '../comparison/PriceComparison';
import { StakingLink } from '../parts/StakingLink';
import { SwapFormView } from './SwapFormView';
import { useSwapForm } from './useSwapForm';
import { useSwapOrder } from './useSwapOrder';

const DOLLAR = 'USD';

/** Tab for selling a coin for dollars. */
export default function SellTabScreen() {
  const $st = useStr();
  const form = useSwapForm({ from: 'BTC', to: DOLLAR });
  const { deal } = form;
  const { isBusy, submit } = useSwapOrder('sell', deal, () => form.setAmount(''));
  const chooseCoin = () =>
    navigate(MainRouterName.SellCryptoChooseAsset, {
      coins: form.swapCoinsFor(DOLLAR).map(({ coin }) => coin),
      // Sets both sides in one update, so the target is still dollars whatever coin is chosen.
      onSelect: (coin) => form.updateSwap({ from: coin, to: DOLLAR }),
    });
  // Without onChooseTo the view leaves out the exchange button and the arrow beside the dollar
  // side, so the user can't turn the deal round.
  return (
    <SwapFormView
      form={form}
      title={$st('sell_amount')}
      submit={$st('sell_submit', { coin: parseBaseDisplay(form.from) })}
      isBusy={isBusy}
      onSubmit={submit}
      onChooseFrom={chooseCoin}
    >
      <StakingLink coin={form.from} />
      {deal && (
        <PriceComparison
          coin={form.from}
          amount={form.amount}
          dir="SELL_COIN"
          price={deal.estimate?.price}
          market={deal.symbol}
        />
      )}
    </SwapFormView>
  );
}

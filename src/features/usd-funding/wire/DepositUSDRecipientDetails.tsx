/*
 * Shows where the user can send a dollar wire. The details are read live by the page itself, while
 * the channel check and the identity check wrap only the part that displays them. Once loaded,
 * each bank becomes one scene that also gets the account's identifier. How many banks there are
 * decides the layout: an empty view, a single scene, or a pager titled with the bank names.
 */
import { useStr } from '@/core/i18n/useTranslators';
import { useOwnLive } from '@/core/useLive';
import { useCheckAppUpdate } from '@/features/app-version';
import { OpenWay } from '@/features/bank-payments';
import { VerifiedOnly } from '@/features/identity';
import { followByReading } from '@/lib/common/follow';
import { requestWireDetails, type WireDepositBank } from '@/lib/trade/api/dollarCalls';
import { TitledPage } from '@/ui/layout/TitledPage';
import { ListEmptyView } from '@/ui/lists/ListEmptyView';
import { Loaded } from '@/ui/loading/Loaded';
import { IndicatorViewPager } from '@/ui/tabs/IndicatorViewPager';
import { PagerTitleIndicator } from '@/ui/tabs/PagerTitleIndicator';
import { BankScene } from './BankScene';

/** Name of a bank as people say it. Nobody calls Chase by its whole name. */
const shortName = ({ beneficiary_bank: { name } }: WireDepositBank): string =>
  name === 'JPMorgan Chase Bank' ? 'Chase Bank' : name;

function NoBanks() {
  const $st = useStr();
  const title = $st('account_check_version');
  // useCheckAppUpdate() is called during rendering, as a hook has to be; what it returns is the
  // press handler.
  return <ListEmptyView text={$st('deposit_wire_no_banks')} buttonText={title} onPress={useCheckAppUpdate()} />;
}

/**
 * Page with the banks that take the user's wires. Without the user's own reference, no bank is shown: the exchange
 * couldn't tell whose wire it is.
 */
export default function DepositUSDRecipientDetails() {
  const $st = useStr();
  const details = useOwnLive('wire details', (reloads) =>
    followByReading({ name: 'wire_details', read: requestWireDetails, reloads }),
  );
  return (
    <TitledPage title={$st('deposit_wire_title')}>
      <OpenWay channels={['FBO']}>
        <VerifiedOnly from="deposit">
          <Loaded of={details}>
            {({ banks, account_identifier }) => {
              // The account number is the React key, so it has to differ between the banks of one
              // answer.
              const scenes = banks.map((bank) => (
                <BankScene key={bank.beneficiary_bank.account_number} bank={bank} accountId={account_identifier} />
              ));
              // With 0 banks scenes[0] is undefined and the empty view steps in; with 1 the scene
              // stands without a title bar. From 2 on, titles and scenes both follow the order of
              // banks, so they match by position.
              if (scenes.length < 2) return scenes[0] ?? <NoBanks />;
              return (
                <IndicatorViewPager indicator={<PagerTitleIndicator titles={banks.map(shortName)} />}>
                  {scenes}
                </IndicatorViewPager>
              );
            }}
          </Loaded>
        </VerifiedOnly>
      </OpenWay>
    </TitledPage>
  );
}

import { useNavigation } from '@react-navigation/native';
import { useStr } from '@/core/i18n/useTranslators';
import { useRouteParams } from '@/core/navigation/hooks';
import { navigate, replaceBy } from '@/core/navigation/navigate';
import { MainRouterName } from '@/core/navigation/routes';
import { PButton } from '@/ui/buttons/PButton';
import { NavigationHeader } from '@/ui/headers/NavigationHeader';
import { FormPage } from '@/ui/layout/FormPage';
import { ResultView } from '@/ui/layout/ResultView';
import { transferIds } from '../testIds';
import { WITHDRAWALS } from './openWithdrawals';

/** Page after a withdrawal has begun. From here, the user can follow it and save its address. */
export default function WithdrawResultPage() {
  const { leaves = '', isSlow, destination, isSaved } = useRouteParams<'WithdrawResult'>();
  const $st = useStr();
  const navigation = useNavigation();
  // The history takes this page's place: the user can cancel the withdrawal there, and this page would still say that
  // it is on its way.
  const follow = () => navigation.dispatch(replaceBy(MainRouterName.dwHistory, WITHDRAWALS));
  const save = () =>
    navigate(MainRouterName.AddressAdd, {
      coin: destination?.coin,
      chain: destination?.chain,
      coinAddress: destination?.address,
      addressMemo: destination?.memo,
    });
  return (
    <FormPage header={<NavigationHeader />}>
      <ResultView
        title={$st('withdraw_success_content', { amount: leaves })}
        lines={[$st(isSlow ? 'withdraw_success_content2' : 'withdraw_success_content1')]}
        button={{ text: $st('withdraw_success_btn'), testID: transferIds.followWithdrawal, onPress: follow }}
      />
      {destination && !isSaved && (
        <PButton
          block
          text={$st('add_withdraw_address')}
          testID={transferIds.saveAddress}
          style={{ marginTop: 12 }}
          onPress={save}
        />
      )}
    </FormPage>
  );
}

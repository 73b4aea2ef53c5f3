import { useStr } from '@/core/i18n/useTranslators';
import { navigate } from '@/core/navigation/navigate';
import { MainRouterName } from '@/core/navigation/routes';
import { NavigationHeader } from '@/ui/headers/NavigationHeader';
import { FormPage } from '@/ui/layout/FormPage';
import { ResultView } from '@/ui/layout/ResultView';
import { wireIds } from '../testIds';

/** Shown after the user has told their bank to send a wire. The exchange only hears of the wire when it arrives. */
export default function DepositUSDSuccess() {
  const $st = useStr();
  return (
    <FormPage header={<NavigationHeader />}>
      <ResultView
        title={$st('deposit_wire_success_title')}
        lines={[$st('deposit_wire_success_content'), $st('deposit_wire_success_content_extra')]}
        button={{
          text: $st('deposit_wire_success_done'),
          testID: wireIds.done,
          onPress: () => navigate(MainRouterName.main),
        }}
      />
    </FormPage>
  );
}

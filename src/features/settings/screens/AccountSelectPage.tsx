/*
 * Lists the accounts from the route params and hands the chosen one to the callback in those
 * params. ChoiceRows reports only a key, so the page looks up the item before it answers.
 */
import { useStr } from '@/core/i18n/useTranslators';
import { useRouteParams } from '@/core/navigation/hooks';
import { useGoBack } from '@/ui/headers/NavigationHeader';
import { ChoiceRows } from '../parts/ChoiceRows';
import { SettingsPage } from '../parts/SettingsPage';

/** Page on which the user chooses one of several accounts, for the page that opened it. */
export default function AccountSelectPage() {
  const $st = useStr();
  const { supportAccountItems: items = [], currentAccount, onResult } = useRouteParams<'AccountSelectPage'>();
  const goBack = useGoBack();
  const choose = (key: string) => {
    const item = items.find((each) => each.key === key);
    // The answer goes out before the page closes. A key without an item gives no answer, but the
    // page closes all the same.
    if (item) onResult?.(item);
    goBack();
  };
  return (
    <SettingsPage title={$st('account_select_title')}>
      <ChoiceRows items={items} chosen={currentAccount} onChoose={choose} />
    </SettingsPage>
  );
}

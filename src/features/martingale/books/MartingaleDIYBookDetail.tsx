/*
 * Shows the rows of one ladder in a table and, if the opener grants it, lets the user apply or
 * delete the ladder. Everything shown comes from the route's parameters, so nothing is loaded
 * here. Deleting goes through a confirmation to the trade API and leaves the page on success,
 * while applying only hands the item to the opener, which takes care of the navigation.
 */
import { StyleSheet } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import { useTradeAPI } from '@/core/market/providerHooks';
import { useRouteParams } from '@/core/navigation/hooks';
import { readServiceError, toJson } from '@/lib/trade/serverErrors/serviceError';
import { OrderParamsFavType } from '@/lib/trade/wireBotSettings';
import { PButton } from '@/ui/buttons/PButton';
import { NavigationHeader, NavigationRight, useGoBack } from '@/ui/headers/NavigationHeader';
import { FormPage } from '@/ui/layout/FormPage';
import { ProgressHud } from '@/ui/overlays/ProgressHud';
import { toast } from '@/ui/overlays/toast';
import { commonAlertShow } from '@/ui/sheets/commonAlertShow';
import { LadderTable } from '../ladder/LadderTable';
import { martingaleIds } from '../testIds';

const styles = StyleSheet.create({ apply: { marginTop: 24 } });

/** Page that shows a saved ladder of orders, or the ladder of a running bot. */
export default function MartingaleDIYBookDetail() {
  const $st = useStr();
  const api = useTradeAPI();
  const goBack = useGoBack();
  // Without the permission the page is for reading only: both the trash icon and the apply button
  // are left out.
  const { item, onApply, haveOperationAuth = false } = useRouteParams<'MartingaleDIYBookDetail'>();
  // Comes after the hooks, which must run in the same order at each render. The header stays, so
  // the user can still go back.
  if (!item) return <FormPage header={<NavigationHeader />}>{null}</FormPage>;
  const { favourite_id: id, favourite_type: type, title, data } = item;
  // Called from the alert's confirm button. The id and the type together tell the service which
  // ladder to delete.
  const remove = () =>
    ProgressHud.during(api.deleteOrderFavParams(id, type)).subscribe({
      // Going back waits for the service's success, so a ladder that couldn't be deleted stays on
      // the screen.
      next: () => {
        toast($st('martingale_delete_DIY_success'));
        goBack();
      },
      // If the failure carries no message, its JSON is shown, so the toast isn't left without a
      // reason.
      error: (failure) =>
        toast($st('martingale_delete_DIY_error', { error: readServiceError(failure).message || toJson(failure) })),
    });
  const askToRemove = () =>
    commonAlertShow({
      title: $st('martingale_renew_warning_title'),
      content: $st('martingale_warning_delete_DIY_book'),
      cancelTitle: $st('martingale_keep_ladder'),
      confirmTitle: $st('delete_button'),
      confirmActon: remove,
    });
  const trash = (
    <NavigationRight
      icon="trash"
      testID={martingaleIds.deleteBook}
      accessibilityLabel={$st('delete_button')}
      onPress={askToRemove}
    />
  );
  // The type of the saved item decides whether the table is drawn for a tracking ladder. Without
  // permission rightComponent receives false, which React draws as nothing.
  return (
    <FormPage header={<NavigationHeader title={title} rightComponent={haveOperationAuth && trash} />}>
      <LadderTable rows={data.price_scale_param} isTracking={type === OrderParamsFavType.smart_martingale} />
      {haveOperationAuth && (
        <PButton
          type="primary"
          block
          testID={martingaleIds.applyBook}
          text={$st('apply_button')}
          style={styles.apply}
          onPress={() => onApply?.(item)}
        />
      )}
    </FormPage>
  );
}

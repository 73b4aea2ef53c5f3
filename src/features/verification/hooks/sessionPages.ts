import { CommonActions, type NavigationState } from '@react-navigation/native';
import { MainRouterName, type RouteParams } from '@/core/navigation/routes';
import type { VerifyDataRequest } from '@/lib/account/AccountSession';
import { VerifyType } from '@/lib/account/verifyVocabulary';

export interface SessionPage {
  name: string;
  params: object;
  /** If a page of this name is on top, it stays and gets the new parameters. */
  inPlace?: boolean;
}

/**
 * Puts a page right above the one that runs an account session, and removes whatever the session showed there before.
 * Without a page, the one that runs the session comes to the top again.
 */
export const showOver = (opener: string, page?: SessionPage) => (state: NavigationState) => {
  const place = state.routes.findIndex(({ key }) => key === opener);
  const top = state.routes[state.index];
  const key = page?.inPlace && top?.name === page.name ? top.key : undefined;
  const kept = state.routes.slice(0, place + 1);
  const routes = page ? [...kept, { key, name: page.name, params: page.params }] : kept;
  return CommonActions.reset({ ...state, routes, index: routes.length - 1 } as NavigationState);
};

/** Page on which the user confirms a transaction in the way that it asks for. */
export function transactionPage(
  request: VerifyDataRequest,
  cancel: () => void,
  addresses: { email: string; phone: string },
): SessionPage | undefined {
  const { txn_id, action, verifyTypes, paramData, verify_failed, callback } = request;
  if (!txn_id) return undefined;
  const step = { txnId: txn_id, action, verify: callback, cancel };
  if (verifyTypes.includes(VerifyType.kyc_face)) return { name: MainRouterName.verifyWaiting, params: step };
  if (verifyTypes.includes(VerifyType.hyperlink)) {
    const own: Readonly<Record<string, string>> = { email: addresses.email, sms: addresses.phone };
    const links = paramData.verify_items?.flatMap(({ items }) => items) ?? [];
    const targets = links
      .filter(({ verify_type }) => verify_type === VerifyType.hyperlink)
      .map(({ target_type = '', target_mask }) => [target_type, target_mask || own[target_type]]);
    const params: RouteParams['HyperLinkPage'] = {
      ...step,
      verifyAccount: Object.fromEntries(targets),
      biz_params: paramData.biz_params,
      deviceInfo: paramData.device_info,
    };
    return { name: MainRouterName.HyperLinkPage, params };
  }
  const params: RouteParams['MultiVerifyCodesPage'] = { ...step, ...addresses, verifyTypes, verify_failed };
  return { name: MainRouterName.MultiVerifyCodesPage, params };
}

/*
 * Gives a function that first asks for the user's permission status, with a progress display
 * during the request, and then goes on to one of two places: the invest page with the chosen plan,
 * or the entry to the exam. The request starts at the call, not at render.
 */
import { useStr } from '@/core/i18n/useTranslators';
import { navigate } from '@/core/navigation/navigate';
import { MainRouterName } from '@/core/navigation/routes';
import type { WireDualPreProduct } from '@/lib/earn/wireDual';
import { DualCoinMgrPermission } from '@/lib/earn/wireDualPre';
import { ProgressHud } from '@/ui/overlays/ProgressHud';
import { toast } from '@/ui/overlays/toast';
import { useExamEntry } from '../exam/ExamEntrySheet';
import { unreadText } from '../invest/investErrors';
import { requestPermissionTypeAction } from './permission';

/** Opens a plan for users who may invest in it, and tells the others about the exam. */
export function useOpenPlan(): (product: WireDualPreProduct) => void {
  const $st = useStr();
  const openExam = useExamEntry();
  return (productInfo) =>
    ProgressHud.during(requestPermissionTypeAction()).subscribe({
      next({ status }) {
        // Each status other than ACCEPTED leads to the exam, so a new status can't open the invest
        // page unnoticed.
        if (status === DualCoinMgrPermission.ACCEPTED) navigate(MainRouterName.DualInvestDetailPage, { productInfo });
        else openExam();
      },
      error: (failure) => toast(unreadText(failure, $st)),
    });
}

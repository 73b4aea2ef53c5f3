import { useStr } from '@/core/i18n/useTranslators';
import { useTradeAPI } from '@/core/market/providerHooks';
import { navigate } from '@/core/navigation/navigate';
import { MainRouterName } from '@/core/navigation/routes';
import { formatterToString } from '@/lib/trade/serverErrors/serviceError';
import type { WireCopyBot } from '@/lib/trade/wireCopyTrade';
import { ProgressHud } from '@/ui/overlays/ProgressHud';
import { toast } from '@/ui/overlays/toast';

/** Opens the form of a new bot with the settings of somebody else's: it runs for its owner alone. */
export function useCustomCopyParams(bot: WireCopyBot): () => void {
  const api = useTradeAPI();
  const $st = useStr();
  return () => {
    ProgressHud.during(api.queryBotOrderDetailOrderData(bot)).subscribe({
      next: (order) => {
        if (order) navigate(MainRouterName.CreateBotDetails, { params: { type: 'createOrder', value: { order } } });
        else toast($st('copy_settings_unknown'));
      },
      error: (failure) => toast(formatterToString(failure)),
    });
  };
}

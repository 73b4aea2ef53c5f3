import { useStr } from '@/core/i18n/useTranslators';
import { useTradeAPI } from '@/core/market/providerHooks';
import { navigate } from '@/core/navigation/navigate';
import { formatterToString } from '@/lib/trade/serverErrors/serviceError';
import type { WireCopyBot } from '@/lib/trade/wireCopyTrade';
import { ProgressHud } from '@/ui/overlays/ProgressHud';
import { toast } from '@/ui/overlays/toast';

/**
 * Opens the form for a new bot with the settings of another user's bot. The new bot isn't a copy: it runs on its own.
 */
export function useCustomCopyParams(bot: WireCopyBot): () => void {
  const api = useTradeAPI();
  const $st = useStr();
  return () => {
    ProgressHud.during(api.queryBotOrderDetailOrderData(bot)).subscribe({
      next: (order) => {
        if (order) navigate('CreateCopyRankBot', { order, name: bot.bot_name });
        else toast($st('copy_settings_unknown'));
      },
      error: (failure) => toast(formatterToString(failure)),
    });
  };
}

import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import { sendChange } from '@/features/bots';
import { priceWithCoin } from '@/lib/common/figures';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { CopyBotApi } from '@/lib/trade/api/CopyBotApi';
import { TradeField } from '@/ui/inputs/TradeField';
import { toast } from '@/ui/overlays/toast';
import { SheetContentWrap } from '@/ui/sheets/SheetContentWrap';
import { convertLimitPriceToInvalidTips } from '../form/checks';
import { written } from '../form/fields';
import { FactRows } from '../parts/FactRows';
import type { SheetProps } from '../recurringBot';
import { operationIds } from './testIds';
import { useBuyMarket } from './useBuyMarket';

const styles = StyleSheet.create({ price: { marginTop: 8 } });

/** Sheet that sets the highest price at which a running bot buys. */
export function PriceLimitSheet({ bot, coin, desk }: SheetProps) {
  const $st = useStr();
  const { quote } = bot;
  const { base, baseDisplay } = coin;
  const [limit, setLimit] = useState(() => written(coin.priceLimit));
  const { symbol, latest, places } = useBuyMarket({ bot, coin, desk });
  // A limit of 0 removes the limit.
  const isPrice = new SafeDecimal(limit).gt(0);
  const error = isPrice && latest ? convertLimitPriceToInvalidTips(limit, latest, $st) : undefined;
  const confirm = () => {
    if (limit === '') toast($st('input_buy_price_limit'));
    else {
      const change = { qv_order_id: bot.id, base, price_limit: new SafeDecimal(limit).toString() };
      sendChange(CopyBotApi.cbEnhancedAipAdjustParam(change), 'enhance_aip_add_invest_success', desk);
    }
  };
  return (
    <SheetContentWrap
      title={$st('copy_enhance_aip_over_price')}
      keyboardShouldPersistTaps="handled"
      content={
        <View>
          <TradeField
            testID={operationIds.limit}
            label={`${$st('copy_enhance_aip_over_price')} (${quote})`}
            value={limit}
            precision={places}
            error={error}
            hint={$st('dca_price_limit_change_tip')}
            onTextChanged={setLimit}
          />
          <FactRows
            style={styles.price}
            rows={[[$st('recurring_price_now', { coin: baseDisplay }), priceWithCoin(symbol && latest, quote, symbol)]]}
          />
        </View>
      }
      cancelButton={$st('trade_cancel')}
      onCancel={desk.sheet.dismissAll}
      confirmButton={$st('button_save')}
      confirmDisabled={error !== undefined}
      onConfirm={confirm}
    />
  );
}

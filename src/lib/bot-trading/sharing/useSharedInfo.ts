import { useEffect, useEffectEvent, useState } from 'react';
import { map, NEVER, type Observable, throwError } from 'rxjs';
import { ErrorGenerate } from '../../common/failure';
import { type DecimalInput, SafeDecimal } from '../../common/SafeDecimal';
import { useAnswer } from '../../common/streamHooks';
import { ExchangeOrderType } from '../../trade/wireOrderTypes';
import {
  getOrderShareInfo,
  getRatioConfig,
  getShareUriBySharedId,
  type ShareSettings,
  submitOrderShareInfo,
} from './sharedBotCalls';

const PROGRAM = 'share_for_get_money';
const INPUT_ERROR = 'input error';

interface Range {
  min: number;
  max: number;
}

/** Allowed range of the profit share. All rates in this file are fractions. */
const ratioRange: Range = { min: 0, max: 0.3 };
const FUTURES_FEES: Range = { min: 0.0002, max: 0.0005 };
const SPOT_FEES: Range = { min: 0.0005, max: 0.001 };

/** Error for a rate outside its range. An empty rate and 0 are fine: they aren't sent. */
const errorOf = (rate: DecimalInput, { min, max }: Range): string | undefined => {
  const value = new SafeDecimal(rate);
  return value.isZero() || (value.gte(min) && value.lte(max)) ? undefined : INPUT_ERROR;
};

const toFraction = (percent: DecimalInput): number => new SafeDecimal(percent).div(100).toNumber();
const toPercent = (rate: DecimalInput): string => SafeDecimal.known(rate)?.mul(100).toString() ?? '';
const unlessZero = (rate: DecimalInput): number | undefined => new SafeDecimal(rate).toNumber() || undefined;

/**
 * Drops an empty referral code that was loaded, so that the user's own code takes its place. An empty code that the
 * user has typed stays.
 */
const withoutEmptyCode = ({ extra_data: extra, ...settings }: ShareSettings): ShareSettings => ({
  ...settings,
  extra_data: { ...extra, share_code: extra?.share_code || undefined },
});

interface Props {
  /** Id of the bot; nothing is asked before it is known. */
  orderId: string | undefined;
  orderType: ExchangeOrderType;
  locale?: string;
  /**
   * The user's referral code, which goes with the share unless that has a code of its own. It may come later than the
   * share.
   */
  referralCode?: string;
  onInit?: (settings: ShareSettings) => void;
}

/** State of the form for sharing a bot: its terms, and the ways to change and send them. */
export function useSharedInfo({ orderId, orderType, locale, referralCode = '', onInit }: Props) {
  const config = useAnswer(PROGRAM, () => getRatioConfig(PROGRAM));
  const share = useAnswer(`${orderId} ${orderType}`, () =>
    orderId ? getOrderShareInfo(orderId, orderType).pipe(map(withoutEmptyCode)) : NEVER,
  );
  const loaded = share.data;
  // A change belongs to the share in which it was made: another bot begins with its own terms.
  const [edited, setEdited] = useState<{ from: ShareSettings; now: ShareSettings }>();
  const settings = edited && edited.from === loaded ? edited.now : loaded;
  const change = (make: (now: ShareSettings) => ShareSettings) => {
    if (!loaded) return;
    setEdited((held) => ({ from: loaded, now: make(held?.from === loaded ? held.now : loaded) }));
  };

  const withCode = (from: ShareSettings): ShareSettings => ({
    ...from,
    extra_data: { ...from.extra_data, share_code: from.extra_data?.share_code ?? referralCode },
  });
  const tellLoaded = useEffectEvent((from: ShareSettings) => onInit?.(withCode(from)));
  useEffect(() => {
    if (loaded) tellLoaded(loaded);
  }, [loaded]);

  const data = settings && withCode(settings);
  const feeRange = orderType === ExchangeOrderType.gridV4Futures ? FUTURES_FEES : SPOT_FEES;
  const errorMsg = { ratio: errorOf(data?.share_ratio, ratioRange), fee: errorOf(data?.fee_rate, feeRange) };

  const submit = (): Observable<unknown> => {
    if (!orderId || !data || errorMsg.ratio || errorMsg.fee) {
      return throwError(() => ErrorGenerate.generateError(-1, INPUT_ERROR));
    }
    return submitOrderShareInfo({
      qv_order_id: orderId,
      qv_order_type: orderType,
      share_ratio: unlessZero(data.share_ratio),
      fee_rate: unlessZero(data.fee_rate),
      allow_parameter_hidden: data.allow_parameter_hidden,
      extra_data: data.extra_data,
    });
  };

  return {
    data,
    dataForUI: {
      ratioConfig: toPercent(config.data?.benefit_rate),
      ratio: toPercent(data?.share_ratio),
      fee: toPercent(data?.fee_rate),
      allowParamsModify: data?.allow_parameter_hidden === true,
      shareUri: data?.shared_id ? getShareUriBySharedId({ sharedId: data.shared_id, locale, orderType }) : undefined,
      isPrivate: data?.extra_data?.is_private === 1,
    },
    errorMsg,
    /** Takes a percentage, as does `setFeeRate`. */
    setSharedProfit: (percent: DecimalInput) => change((now) => ({ ...now, share_ratio: toFraction(percent) })),
    setFeeRate: (percent: DecimalInput) => change((now) => ({ ...now, fee_rate: toFraction(percent) })),
    setAllowParamsModify: () => change((now) => ({ ...now, allow_parameter_hidden: !now.allow_parameter_hidden })),
    setShareCode: (share_code: string) => change((now) => ({ ...now, extra_data: { ...now.extra_data, share_code } })),
    setIsPrivate: () =>
      change((now) => ({ ...now, extra_data: { ...now.extra_data, is_private: now.extra_data?.is_private ? 0 : 1 } })),
    submit,
    loadingRatioConfig: config.isLoading,
    loadingShareInfo: orderId !== undefined && share.isLoading,
    feeRange,
    ratioRange,
  };
}

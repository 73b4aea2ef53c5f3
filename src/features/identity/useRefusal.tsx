import { useKycData } from '@/core/account/kycData';
import { webPage } from '@/core/host/HostConfig';
import { useLocale, useStr } from '@/core/i18n/useTranslators';
import { useTheme } from '@/core/theme/useTheme';
import { alpha3CodeToCode } from '@/lib/account/countries';
import { KYCLevelStatus } from '@/lib/account/kycVocabulary';
import { openURL } from '@/platform/openURL';
import { Text } from '@/ui/text/Text';
import { headReason, NOT_SUPPORT_PROVINCE, reasonKey, reasonText, WRONG_USER_REGION } from './reasons';
import { regionCodeToName } from './region/regions';
import type { Standing } from './standing';
import { useServedRegions } from './useServedRegions';

const LINK = '\n';

function WrongRegion() {
  const $st = useStr();
  const theme = useTheme();
  const [before, after] = $st('kyc_failed_reason:WRONG_USER_REGION', { wrongRegion: LINK }).split(LINK);
  const open = () => openURL(webPage('/blog/license-information/'));
  return (
    <Text>
      {before}
      <Text accessibilityRole="link" style={{ color: theme.zorvik }} onPress={open}>
        {$st('kyc_licensed_regions')}
      </Text>
      {after}
    </Text>
  );
}

/** Texts that say why a check was refused. */
export function useRefusal({ level, state, reasons, details }: Standing) {
  const $st = useStr();
  const locale = useLocale();
  const { region, province } = useKycData()?.kycInfo ?? {};
  const country = alpha3CodeToCode(region) ?? '';
  const served = useServedRegions(country);
  const isNotServed = reasons.includes(NOT_SUPPORT_PROVINCE);
  const reason = headReason(reasons);
  const tryAgain = level === 0 ? 'kyc_number_try_again' : 'kyc_documents_try_again';
  const explained = state === KYCLevelStatus.HALF_FAILED && !reason ? tryAgain : reasonKey(reason);
  const regionName = regionCodeToName(country, province) ?? country;
  return {
    /** The user lives where the exchange isn't allowed to serve them. */
    isNotServed,
    /** Text of the most important reason. */
    title: reason === WRONG_USER_REGION ? <WrongRegion /> : $st(explained),
    /**
     * Texts of all reasons; empty if none has a text. If the user lives in a region that isn't served, the text only
     * says so and names the served ones.
     */
    text: isNotServed
      ? $st('kyc2_reason_not_support', { regionName, serveRegionNames: served.join(', ') })
      : reasonText(locale, reasons, details),
  };
}

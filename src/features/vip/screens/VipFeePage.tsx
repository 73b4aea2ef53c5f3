/*
 * Shows the emblem of the user's fee level with a button to the trading fees, and a loading view
 * while the account has no membership data. Tapping the emblem opens the sheet that explains the
 * level. A further button appears only if the configuration has an offer.
 */
import { ScrollView, StyleSheet } from 'react-native';
import { knownLevel } from '@/core/account/membershipLevels';
import { useAccountInfo } from '@/core/account/useAccount';
import { useStr } from '@/core/i18n/useTranslators';
import { navigate } from '@/core/navigation/navigate';
import { MainRouterName } from '@/core/navigation/routes';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { PButton } from '@/ui/buttons/PButton';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { TitledPage } from '@/ui/layout/TitledPage';
import { LoadingView } from '@/ui/loading/LoadingView';
import { Text } from '@/ui/text/Text';
import { EmblemImage } from '../parts/EmblemImage';
import { useEmblemDetailSheet } from '../parts/useEmblemDetailSheet';
import { useFeeActivity } from '../parts/useFeeActivity';
import { vipIds } from '../testIds';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    content: { alignItems: 'center', paddingHorizontal: 32, paddingTop: 64, paddingBottom: 40, gap: 20 },
    text: { marginBottom: 12, fontSize: 15, lineHeight: 22, textAlign: 'center', color: theme.accentSub },
  });

/** Page that explains what a fee level brings. */
export default function VipFeePage() {
  const styles = useStyle(createStyles);
  const $st = useStr();
  // The level passes through knownLevel both for the emblem and for the sheet, so the two agree.
  // For a level the app doesn't know, the emblem is that of the lowest and the sheet has no title.
  const { membership } = useAccountInfo();
  const explain = useEmblemDetailSheet();
  // Called before the check of membership, as hooks must run in the same order on each render. It
  // is undefined when there is no offer, hence the check before its button.
  const activity = useFeeActivity();
  return (
    <TitledPage title={$st('vip_fee_title')}>
      {membership ? (
        <ScrollView contentContainerStyle={styles.content}>
          <TouchableOpacity
            accessibilityLabel={$st('vip_emblem_explain')}
            testID={vipIds.emblem}
            onPress={() => explain(knownLevel(membership.vipLevel))}
          >
            <EmblemImage type={knownLevel(membership.vipLevel)} width={129} height={150} />
          </TouchableOpacity>
          <Text style={styles.text}>{$st('vip_coming_soon')}</Text>
          <PButton
            block
            type="primary"
            text={$st('trade_fee_rules_button')}
            testID={vipIds.fees}
            onPress={() => navigate(MainRouterName.TradingFeePage)}
          />
          {activity && <PButton block text={activity.title} testID={vipIds.activity} onPress={activity.open} />}
        </ScrollView>
      ) : (
        <LoadingView />
      )}
    </TitledPage>
  );
}

import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { Icon } from '@/ui/icons/Icon';
import { Loaded } from '@/ui/loading/Loaded';
import { Spinner } from '@/ui/loading/Spinner';
import { SwitchTabBar, type SwitchTabItem } from '@/ui/tabs/SwitchTabBar';
import { Text } from '@/ui/text/Text';
import { stakingIds } from '../testIds';
import { StakingOperationItem } from './OperationItem';
import type { Records } from './useRecords';

const HEIGHT = 120;

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    card: { padding: 16, gap: 4, borderRadius: 16, backgroundColor: theme.card },
    head: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', columnGap: 12, marginBottom: 4 },
    /** Lets the link to the renewals go below the tabs when letters are large. */
    tabs: { flexGrow: 1, flexBasis: 160 },
    renewals: { minHeight: 44, flexDirection: 'row', alignItems: 'center' },
    renewalsText: { fontSize: 14, fontWeight: '500', color: theme.primary },
    empty: { paddingVertical: 32, fontSize: 13, lineHeight: 18, textAlign: 'center', color: theme.accentSub },
    more: { height: 44 },
  });

/** List of operations, the newest first. The page loads more when the user reaches its end. */
function RecordList({ records, empty }: { records: Records; empty: string }) {
  const styles = useStyle(createStyles);
  const theme = useTheme();
  const { list, loading, error, reload } = records;
  const isKnown = list.length > 0 || (!loading && error === undefined);
  return (
    <Loaded
      of={{ data: isKnown ? list : undefined, failure: loading ? undefined : error, reload }}
      height={HEIGHT}
      empty={<Text style={styles.empty}>{empty}</Text>}
    >
      {(operations) => (
        <>
          {operations.map((operation) => (
            <StakingOperationItem key={operation.id ?? operation.txid} operation={operation} />
          ))}
          {loading && <Spinner style={styles.more} color={theme.accentSub} />}
        </>
      )}
    </Loaded>
  );
}

interface Props {
  tab: SwitchTabItem;
  onTab: (tab: SwitchTabItem) => void;
  records: Records;
  /** Text for an empty list. */
  empty: string;
  /** Opens the renewals. Absent while no stake can renew itself. */
  onRenewals?: () => void;
  /** Shown above the records, for what is about to happen. */
  children: ReactNode;
}

/** Card with the rewards of a product and, in a second tab, its stakes. */
export function RecordsCard({ tab, onTab, records, empty, onRenewals, children }: Props) {
  const styles = useStyle(createStyles);
  const theme = useTheme();
  const $st = useStr();
  return (
    <View style={styles.card}>
      <View style={styles.head}>
        <SwitchTabBar
          height={44}
          style={styles.tabs}
          leftTitle={$st('staking_rewards')}
          rightTitle={$st('fm_staking_staking_redeem')}
          value={tab}
          pressToSwitch={false}
          onSelected={onTab}
        />
        {onRenewals && (
          <TouchableOpacity testID={stakingIds.renewals} style={styles.renewals} onPress={onRenewals}>
            <Text style={styles.renewalsText}>{$st('fm_staking_repeat_setting')}</Text>
            <Icon name="chevronRight" size={16} color={theme.primary} />
          </TouchableOpacity>
        )}
      </View>
      {children}
      <RecordList records={records} empty={empty} />
    </View>
  );
}

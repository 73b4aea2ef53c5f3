import { useCallback } from 'react';
import { StyleSheet } from 'react-native';
import { useShowsBalances } from '@/core/balances/balanceSettings';
import { useStr } from '@/core/i18n/useTranslators';
import { useRouteParams } from '@/core/navigation/hooks';
import { AssetAPILib } from '@/lib/balances/AssetAPILib';
import { useTokenPages } from '@/lib/common/useTokenPages';
import { TitledPage } from '@/ui/layout/TitledPage';
import { CommonRefreshList } from '@/ui/lists/CommonRefreshList';
import { useBotKinds } from '../hooks/useBotKinds';
import { useWays } from '../hooks/useWays';
import { HoldingRow } from '../parts/HoldingRow';
import { placeKindOf } from '../places';

const styles = StyleSheet.create({ list: { flex: 1, paddingHorizontal: 16 } });

const idOf = ({ id }: { id: string }) => id;

/** List of all that the user has in one place, such as all bots, loaded page by page. */
export default function HoldingPlacePage() {
  const $st = useStr();
  const { type = '' } = useRouteParams<'HoldingPlace'>();
  const isShown = useShowsBalances();
  const ways = useWays();
  const kindOf = useBotKinds();
  const kind = placeKindOf(type);
  const read = useCallback((pageToken?: string) => AssetAPILib.getBalancesFullDetail(type, pageToken), [type]);
  const pages = useTokenPages({ read, idOf });
  return (
    <TitledPage title={kind && $st(kind.title)}>
      <CommonRefreshList
        {...pages}
        style={styles.list}
        keyExtractor={idOf}
        renderItem={({ item }) => (
          <HoldingRow place={type} holding={item} isShown={isShown} ways={ways} kindOf={kindOf} />
        )}
      />
    </TitledPage>
  );
}

/*
 * Explains the merge of one token in full. The page takes the symbol from the route, asks for the
 * token's merges and shows the last of them; `Loaded` stands between the query and the text and
 * has its own message for an empty result. `Announcement` then fills the translated texts from the
 * symbol and the merge.
 */
import { ScrollView, StyleSheet } from 'react-native';
import { articleUrl } from '@/core/i18n/articles';
import { useDateFormatter } from '@/core/i18n/DateFormatter';
import { useLocale, useStr } from '@/core/i18n/useTranslators';
import { oppositeToken } from '@/core/market/leveragedTokens';
import { queryMerges, type TokenMerge } from '@/core/market/tokenMerges';
import { useRouteParams } from '@/core/navigation/hooks';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { useAnswer } from '@/lib/common/streamHooks';
import type { SymbolRecord } from '@/lib/quotation/symbolRecord';
import { MERGE_BEFORE } from '@/lib/trade/wireLeveragedTokens';
import { TitledPage } from '@/ui/layout/TitledPage';
import { Loaded } from '@/ui/loading/Loaded';
import { ArticleLink } from '@/ui/text/ArticleLink';
import { Text } from '@/ui/text/Text';
import { leveragedIds } from '../testIds';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    page: { padding: 20, gap: 12 },
    heading: { marginTop: 8, fontSize: 16, lineHeight: 22, fontWeight: '700', color: theme.accent },
    text: { fontSize: 14, lineHeight: 21, color: theme.accent },
  });

/** Price in US dollars below which tokens are merged. */
const LOW_PRICE = 0.05;

/**
 * Kept apart from the page so that it gets a symbol and a merge that both exist, and its hooks run
 * only then.
 */
function Announcement({ symbol, merge }: { symbol: SymbolRecord; merge: TokenMerge }) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  const dates = useDateFormatter();
  const { multiplier, type, merge_time: time } = merge;
  const coin = symbol.baseDisplay;
  // One set of values serves several texts, so the names of its fields must match the placeholders
  // in the translations. `coin1` is the token on the opposite side of the same coin.
  const values = { coin, coin1: oppositeToken(coin), multiplier, time: dates.year_minute(time) };
  // Picks between the text for a merge to come and the one for a merge that is done; any type
  // other than `MERGE_BEFORE` counts as done.
  const isAhead = type === MERGE_BEFORE;
  const url = articleUrl('tokenMerges', useLocale());
  // The worked price in the last text is the low price times the multiplier: with a multiplier of
  // 100, 0.05 becomes "5.00". The hint to press the link is left out when there is no address for
  // it.
  return (
    <ScrollView testID={leveragedIds.announcement} contentContainerStyle={styles.page}>
      <Text style={styles.text}>
        {$st(isAhead ? 'leverage_merge_announce_content' : 'leverage_merge_done_announce_content', values)}
      </Text>
      <Text style={styles.heading}>{$st('leverage_merge_split_title')}</Text>
      <Text style={styles.text}>{$st('leverage_merge_split_action_desc', values)}</Text>
      <Text style={styles.heading}>{$st('leverage_merge_announce_about')}</Text>
      <Text style={styles.text}>
        {$st('leverage_merge_announce_about_content', {
          ...values,
          low: LOW_PRICE.toFixed(2),
          value: (LOW_PRICE * multiplier).toFixed(2),
        })}
      </Text>
      {url && <Text style={styles.text}>{$st('leverage_merge_announce_click_tip')}</Text>}
      <ArticleLink testID={leveragedIds.article} text={$st('leverage_merge_click_link')} url={url} />
    </ScrollView>
  );
}

/** Page that tells when a token is merged, and what that means for users who own it. */
export default function MergeAnnounce() {
  const { symbol } = useRouteParams<'MergeAnnounce'>();
  const $st = useStr();
  // The route may lack a symbol, but a hook cannot be skipped, hence the blank pair. In that case
  // the page draws no announcement, whatever the query brings.
  const merges = useAnswer(symbol?.symbol ?? '', () => queryMerges(symbol ?? { base: '', quote: '' }));
  return (
    <TitledPage title={$st('leverage_merge_announce_title', { coin: symbol?.baseDisplay ?? '' })}>
      <Loaded of={merges} empty={$st('order_leveraged_merge_info_not_found')}>
        {(list) => {
          // `MergeNotice` picks its merge by the same rule, the last of the list. An empty list
          // gives undefined here, and then nothing is drawn.
          const merge = list.at(-1);
          return symbol && merge && <Announcement symbol={symbol} merge={merge} />;
        }}
      </Loaded>
    </TitledPage>
  );
}

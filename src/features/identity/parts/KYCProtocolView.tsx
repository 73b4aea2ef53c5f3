/*
 * Draws two cards: a table that compares level 0 with level 2, and a list of what the identity
 * check asks for. The quotas are the service's rules laid over built-in defaults, so the table can
 * be drawn before the rules arrive. One number, `marked`, goes to each row of the table and
 * decides which columns are dimmed. The ticks in the second card don't use it: they follow the
 * user's own level and the result of `useSSNCheck`.
 */
import { type ReactNode, useMemo } from 'react';
import { StyleSheet, View } from 'react-native';
import { useKycLevel } from '@/core/account/useAccount';
import { AppConstants } from '@/core/constants/AppConstants';
import { useStr } from '@/core/i18n/useTranslators';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import { AssetAPILib } from '@/lib/balances/AssetAPILib';
import type { WireQuotaRule } from '@/lib/balances/wire';
import { amountText } from '@/lib/common/figures';
import { useLatest } from '@/lib/common/streamHooks';
import type { MessageKey } from '@/locales/en';
import { Icon, type IconName } from '@/ui/icons/Icon';
import { Text } from '@/ui/text/Text';
import { useSSNCheck } from '../useSSNCallback';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    card: { padding: 16, borderRadius: 16, backgroundColor: theme.c_FFFFFF_121317 },
    title: { marginBottom: 8, fontSize: 15, lineHeight: 21, fontWeight: '700' },
    row: { minHeight: 40, paddingHorizontal: 8, flexDirection: 'row', alignItems: 'center', borderRadius: 8 },
    band: { backgroundColor: theme.c_F8F9FB_1B1C1F },
    caption: { flex: 2, fontSize: 13, lineHeight: 18 },
    small: { fontSize: 11, color: theme.accentSub },
    cell: { flex: 1, alignItems: 'center' },
    head: { fontSize: 12, lineHeight: 17, textAlign: 'center', color: theme.accentSub },
    quota: { fontSize: 13, lineHeight: 18, fontWeight: '500' },
    dim: { opacity: 0.3 },
    need: { minHeight: 32, flexDirection: 'row', alignItems: 'center', gap: 8 },
    needText: { flex: 1, fontSize: 12, lineHeight: 17 },
  });

/** Value for `marked` that marks no level. */
const NO_LEVEL = 8;
/** Levels with a column. The first level has none, since it allows no more than level 0. */
const COLUMNS = [0, 2] as const;

interface RowProps {
  caption: string;
  /**
   * Small print after the caption, such as the coin of a quota.
   */
  unit?: string;
  /** Draws the content of a level's column. */
  cell: (level: 0 | 2) => ReactNode;
  /**
   * Level whose column stays at full strength. Anything above 2 dims no column.
   */
  marked: number;
  band?: boolean;
}

/**
 * Draws a caption and a cell for each level in `COLUMNS`. With `marked` 2 the column of level 0 is
 * dimmed, and with 0 that of level 2. With 1 both are dimmed, since neither column is level 1, and
 * with `NO_LEVEL` (8) neither is.
 */
function Row({ caption, unit, cell, marked, band }: RowProps) {
  const styles = useStyle(createStyles);
  return (
    <View style={[styles.row, band && styles.band]}>
      <Text style={styles.caption}>
        {caption}
        {unit && <Text style={styles.small}> {unit}</Text>}
      </Text>
      {COLUMNS.map((level) => (
        <View key={level} style={[styles.cell, marked <= 2 && marked !== level && styles.dim]}>
          {cell(level)}
        </View>
      ))}
    </View>
  );
}

interface ItemProps {
  /** Level to mark. */
  level: number;
  funcTitle: string;
  /**
   * Place in the table. Even places get the shaded band: 0 is shaded, 1 is plain, and the
   * withdrawal row after them sets `band` itself to keep the stripes alternating.
   */
  index: number;
}

/** Row for something that only verified users can do. */
export function KycLevelStateItem({ level: marked, funcTitle, index }: ItemProps) {
  const theme = useTheme();
  const $st = useStr();
  return (
    <Row
      caption={funcTitle}
      marked={marked}
      band={index % 2 === 0}
      cell={(level) => (
        <View role="img" accessibilityLabel={$st(level ? 'kyc_func_allowed' : 'kyc_func_not_allowed')}>
          <Icon name={level ? 'checkSolid' : 'clearSolid'} size={16} color={level ? theme.green : theme.secondary} />
        </View>
      )}
    />
  );
}

/**
 * Quotas by level, from the service's rules. The last rule names the coin. If one rule is for a year, all of them are.
 */
function quotasOf(rules: readonly WireQuotaRule[]) {
  // The index is the level, so these are the defaults for levels 0, 1 and 2. The array is made
  // anew on each call, because the loop below writes into it.
  const quotas = ['0', '2000', '500000'];
  // A rule replaces the default of its level: `kyc_level` 2 with `quota` 1000000 gives 0, 2000 and
  // 1000000. If two rules name the same level, the later one wins.
  for (const { kyc_level, quota } of rules) quotas[kyc_level] = String(quota);
  // Without rules, this gives the defaults in USDT, counted by day.
  return {
    quotas,
    currency: rules.at(-1)?.currency ?? 'USDT',
    isYearly: rules.some(({ period }) => period === 'year'),
  };
}

/** What each level of the identity check needs. Level 2 needs documents and the user's face. */
const NEEDS: readonly { level: number; image: IconName; title: MessageKey }[] = [
  AppConstants.isProductUS
    ? { level: 1, image: 'document', title: 'kyc_certify_number' }
    : { level: 1, image: 'phone', title: 'kyc_certify_phoneNumber' },
  { level: 2, image: 'idCard', title: 'kyc_certify_idCard' },
  { level: 2, image: 'user', title: 'kyc_certify_faceID' },
];

interface NeedProps {
  title: string;
  image: IconName;
  isDone?: boolean;
}

/**
 * One need with its picture. The tick appears only when `isDone` is true; there is no sign for a
 * need that is still open.
 */
export function KycImageTextView({ title, image, isDone }: NeedProps) {
  const styles = useStyle(createStyles);
  const theme = useTheme();
  const $st = useStr();
  return (
    <View style={styles.need}>
      <Icon name={image} size={16} />
      <Text style={styles.needText}>{title}</Text>
      {isDone && (
        <View role="img" accessibilityLabel={$st('button_done')}>
          <Icon name="checkSolid" size={16} color={theme.green} />
        </View>
      )}
    </View>
  );
}

interface Props {
  /** Dims the columns of levels that the user doesn't have. */
  isResultPage?: boolean;
  /**
   * Has an effect only together with `isResultPage`. If it is left out there, no column is dimmed.
   */
  currentLevel?: number;
}

/**
 * Table of what each level of the identity check allows and needs. On the result page it also shows what the user has
 * done.
 */
export function KYCProtocolView({ isResultPage = false, currentLevel = NO_LEVEL }: Props) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  // The memo keeps one stream for the life of the component. Without it, `useLatest` would be
  // handed a new one on each render.
  const rules = useLatest(
    useMemo(() => AssetAPILib.queryQuotaRules('MAIN'), []),
    'quota rules',
  );
  // Until the rules arrive, the empty list makes the table show the defaults.
  const { quotas, currency, isYearly } = quotasOf(rules ?? []);
  // An unknown level counts as 0, so nothing is ticked too early.
  const passed = useKycLevel() ?? 0;
  // Matters only for the need of level 1, which takes both a passed level and this. For a user at
  // level 2 for whom this is false, the result page ticks the document and the face but not the
  // number.
  const hasNumber = useSSNCheck();
  const marked = isResultPage ? currentLevel : NO_LEVEL;
  // Word for the period, put into the caption of the withdrawal row.
  const date = $st(isYearly ? 'kyc_quota_year' : 'kyc_quota_day');
  // The quota of level 1 never shows, since cells are drawn for levels 0 and 2 alone. The unit
  // stands in the row's caption, so the amounts leave it out.
  return (
    <>
      <View style={styles.card}>
        <Text role="heading" style={styles.title}>
          {$st('account_kyc_func_limit')}
        </Text>
        <Row
          caption=""
          marked={marked}
          cell={(level) => <Text style={styles.head}>{$st(level ? 'user_kyc_verified' : 'user_kyc_unverified')}</Text>}
        />
        <KycLevelStateItem level={marked} funcTitle={$st('kyc_func_trade')} index={0} />
        <KycLevelStateItem level={marked} funcTitle={$st('kyc_func_deposit')} index={1} />
        <Row
          band
          marked={marked}
          caption={$st('account_every_date_withdraw', { date })}
          unit={currency}
          cell={(level) => (
            <Text style={styles.quota}>{amountText(quotas[level] ?? 0, currency, { unit: false })}</Text>
          )}
        />
      </View>
      <View style={styles.card}>
        <Text role="heading" style={styles.title}>
          {$st('kyc_certification_require')}
        </Text>
        {NEEDS.map(({ level, image, title }) => (
          <KycImageTextView
            key={title}
            image={image}
            title={$st(title)}
            isDone={isResultPage && level <= passed && (level > 1 || hasNumber)}
          />
        ))}
      </View>
    </>
  );
}

/*
 * Lets the user narrow down the products of one group by end, rate and strike. Search loads the
 * live list and separates a group without products from one whose products the filters exclude;
 * only in the second case is Results there to offer a reset. Results owns the filters and the open
 * panel, and works out the visible rows from both the list and the filters at each render, so a
 * reload shows up without further steps. Pressing a row opens the product's sheet.
 */
import { useState } from 'react';
import { FlatList, StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import { useRouteParams } from '@/core/navigation/hooks';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import { percentText, priceText } from '@/lib/common/figures';
import type { DualProduct } from '@/lib/earn/dualFigures';
import type { MessageKey } from '@/locales/en';
import { PButton } from '@/ui/buttons/PButton';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { Icon } from '@/ui/icons/Icon';
import { HairLineDivider } from '@/ui/layout/HairLineDivider';
import { TitledPage } from '@/ui/layout/TitledPage';
import { Loaded } from '@/ui/loading/Loaded';
import { useGainColor } from '@/ui/numbers/useGainColor';
import { Text } from '@/ui/text/Text';
import { useEndText } from '../parts/times';
import { DualCoinFMFilterOption, FilterChips, StrikePanel } from '../products/FilterPanels';
import { NoProducts } from '../products/NoProducts';
import { useProductSheet } from '../products/ProductSheet';
import { filterProducts, NO_FILTERS, type ProductFilters, RATES } from '../products/productFilters';
import { selectStrikeAndDate } from '../products/productLists';
import { useDualCoinProducts } from '../products/useDualProducts';
import type { DualGroup } from '../routes';
import { dualIds } from '../testIds';

type Filter = 'end' | 'rate' | 'strike';
/**
 * The order of the keys is the order of the buttons in the bar, which is built from Object.keys.
 */
const FILTERS: Readonly<Record<Filter, MessageKey>> = {
  end: 'dual_filter_end',
  rate: 'dual_filter_rate',
  strike: 'dual_filter_strike',
};

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    page: { flex: 1 },
    bar: { flexDirection: 'row', paddingHorizontal: 12 },
    filter: { flex: 1, minHeight: 44, flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 4 },
    name: { fontSize: 13, lineHeight: 18, color: theme.accentSub },
    active: { fontWeight: '700', color: theme.primary },
    panel: { marginHorizontal: 12, marginBottom: 12, padding: 16, borderRadius: 16, backgroundColor: theme.card },
    list: { marginHorizontal: 12, borderRadius: 16, backgroundColor: theme.card },
    row: { minHeight: 60, flexDirection: 'row', alignItems: 'center', gap: 8, paddingHorizontal: 16 },
    strike: { flex: 1, fontSize: 15, lineHeight: 21, fontWeight: '700', color: theme.accent },
    end: { flex: 1.3, fontSize: 13, lineHeight: 18, color: theme.accentSub },
    rate: { flex: 1, fontSize: 15, lineHeight: 21, fontWeight: '700', textAlign: 'right' },
    none: { width: 'auto', margin: 24 },
  });

interface RowProps {
  product: DualProduct;
  /**
   * Serves only the test id; it is the place among the filtered rows and shifts as filters change.
   */
  position: number;
  onPress: () => void;
}

function DualCoinFMSearchItem({ product, position, onPress }: RowProps) {
  const styles = useStyle(createStyles);
  const theme = useTheme();
  const colorOf = useGainColor();
  const endText = useEndText();
  return (
    <TouchableOpacity testID={dualIds.result(position)} style={styles.row} onPress={onPress}>
      <Text style={styles.strike}>{priceText(product.strike, { exact: true })}</Text>
      <Text style={styles.end}>{endText(product.expire_time)}</Text>
      <Text style={[styles.rate, { color: colorOf(product.annualized) }]}>{product.annualized}</Text>
      <Icon name="chevronRight" size={16} color={theme.secondary} />
    </TouchableOpacity>
  );
}

interface ResultsProps {
  group: DualGroup;
  products: readonly DualProduct[];
  /**
   * Filters to begin with. They are read once, at mounting, and later values have no effect.
   */
  first: ProductFilters;
  onUnavailable: () => void;
}

function Results({ group, products, first, onUnavailable }: ResultsProps) {
  const styles = useStyle(createStyles);
  const theme = useTheme();
  const $st = useStr();
  const endText = useEndText();
  const openSheet = useProductSheet();
  const [filters, setFilters] = useState(first);
  // A single value, so at most one panel is open at a time; undefined means that all are closed.
  const [open, setOpen] = useState<Filter>();
  const found = filterProducts(products, filters);
  // Merges a part into the filters and closes the panel, so one press both applies and dismisses.
  // The chips and the strike panel go through here, each changing only its own fields and leaving
  // the others as they were.
  const change = (next: Partial<ProductFilters>) => {
    setFilters({ ...filters, ...next });
    setOpen(undefined);
  };
  // One bound is enough to mark the strike filter as active. End and rate are compared with
  // undefined, so a value of 0 would still count as set.
  const isActive: Record<Filter, boolean> = {
    end: filters.end !== undefined,
    rate: filters.rate !== undefined,
    strike: !!filters.minStrike || !!filters.maxStrike,
  };
  // Taken from all products and not from the found ones, so a chosen rate or strike doesn't remove
  // days from the panel. A day can therefore be picked that leaves no rows.
  const [, days] = selectStrikeAndDate(products);
  // Pressing the title of the open panel closes it. The strike panel's countOf only tries out
  // bounds together with the other filters and changes no state until they are applied. The "any"
  // chip clears the field named by open, which is end or rate in that branch. Taps are passed on
  // while the keyboard is up, so a row reacts to the first press. The reset button replaces all
  // filters with NO_FILTERS, including the bounds that came with the route, rather than returning
  // to those first ones.
  return (
    <View style={styles.page}>
      <View style={styles.bar}>
        {(Object.keys(FILTERS) as Filter[]).map((name) => (
          <TouchableOpacity
            key={name}
            testID={dualIds.filter(name)}
            accessibilityState={{ expanded: open === name }}
            style={styles.filter}
            onPress={() => setOpen(open === name ? undefined : name)}
          >
            <Text style={[styles.name, isActive[name] && styles.active]}>{$st(FILTERS[name])}</Text>
            <Icon
              name={open === name ? 'chevronUp' : 'chevronDown'}
              size={14}
              color={isActive[name] ? theme.primary : theme.secondary}
            />
          </TouchableOpacity>
        ))}
      </View>
      {open && (
        <View style={styles.panel}>
          {open === 'strike' ? (
            <StrikePanel
              group={group}
              filters={filters}
              countOf={(bounds) => filterProducts(products, { ...filters, ...bounds }).length}
              onApply={change}
            />
          ) : (
            <FilterChips>
              <DualCoinFMFilterOption
                text={$st('dual_any')}
                selected={!isActive[open]}
                onPress={() => change({ [open]: undefined })}
              />
              {open === 'end'
                ? days.map(({ end }, index) => (
                    <DualCoinFMFilterOption
                      key={end}
                      testID={dualIds.filterEnd(index)}
                      text={endText(end)}
                      selected={filters.end === end}
                      onPress={() => change({ end })}
                    />
                  ))
                : RATES.map((rate) => (
                    <DualCoinFMFilterOption
                      key={rate}
                      text={$st('dual_rate_from', { rate: percentText(rate) })}
                      selected={filters.rate === rate}
                      onPress={() => change({ rate })}
                    />
                  ))}
            </FilterChips>
          )}
        </View>
      )}
      <FlatList
        data={found}
        keyExtractor={({ product_id }) => product_id}
        keyboardShouldPersistTaps="handled"
        contentContainerStyle={styles.list}
        ItemSeparatorComponent={HairLineDivider}
        ListEmptyComponent={
          <PButton
            testID={dualIds.reset}
            style={styles.none}
            text={$st('dual_reset_condition')}
            onPress={() => setFilters(NO_FILTERS)}
          />
        }
        renderItem={({ item, index }) => (
          <DualCoinFMSearchItem
            product={item}
            position={index}
            onPress={() => openSheet({ product: item, onUnavailable })}
          />
        )}
      />
    </View>
  );
}

/**
 * Results is mounted only while there are products. If a reload empties the list, its filters are
 * lost, and when products return it begins again with the first ones.
 */
function Search({ group, first }: { group: DualGroup; first: ProductFilters }) {
  const { base, quote, currency, dual_type } = group;
  // Only the fields that identify the group are queried; the filters never reach the service and
  // work on the loaded list.
  const live = useDualCoinProducts({ base, quote, currency, dual_type });
  return (
    <Loaded of={live}>
      {({ products, isInMaintenance }) =>
        products.length === 0 ? (
          <NoProducts isInMaintenance={isInMaintenance} />
        ) : (
          <Results group={group} products={products} first={first} onUnavailable={live.reload} />
        )
      }
    </Loaded>
  );
}

/** Products of one coin and one side (sell high or buy low), filtered by day, return and strike. */
export default function DualCoinFMSearchPage() {
  // Both bounds are optional in the route and default to empty texts, which Results treats as not
  // set. End and rate can't be given by the route, so they always begin unset.
  const { groupInfo, title, minStrike = '', maxStrike = '' } = useRouteParams<'DualCoinFMSearchPage'>();
  return (
    <TitledPage title={title}>{groupInfo && <Search group={groupInfo} first={{ minStrike, maxStrike }} />}</TitledPage>
  );
}

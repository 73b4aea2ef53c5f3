/*
 * Shows the rows and cells that cards are made of: a card that leads on, a way to choose, pairs of
 * texts, spaced icons and detail cells. All of it is fixed data, and the handlers do nothing.
 */
import { View } from 'react-native';
import { IconCoinMarket } from '@/ui/coins/IconCoinMarket';
import { Icon } from '@/ui/icons/Icon';
import { DataItem, DataItemRow } from '@/ui/rows/DataItem';
import { LeftRightTextRow, SpacedRow } from '@/ui/rows/LeftRightTextRow';
import { RowJumpView } from '@/ui/rows/RowJumpView';
import { WayRow } from '@/ui/rows/WayRow';
import { ChangeText } from '@/ui/text/PriceText';
import type { GalleryEntry } from '../entry';

export const entry: GalleryEntry = {
  name: 'RowJumpView',
  from: '@/ui/rows/RowJumpView',
  use: 'A card that leads on. Beside it in @/ui/rows: WayRow for ways between which people decide, LeftRightTextRow and SpacedRow, and the DataItem cells that detail cards are made of.',
  states: [
    {
      title: 'RowJumpView',
      // The handler is called onClick here, while WayRow takes onPress.
      render: () => <RowJumpView icon={<Icon name="bank" />} text="Deposit from your bank" onClick={() => {}} />,
    },
    {
      title: 'WayRow',
      render: () => (
        <WayRow
          isCard
          testID="way"
          icon="swap"
          title="Convert"
          text="Change what you have into USDT"
          onPress={() => {}}
        />
      ),
    },
    {
      title: 'LeftRightTextRow',
      // The right side takes a plain text or an element, which is how a coloured change gets into
      // the row.
      render: () => (
        <View>
          <LeftRightTextRow leftText="Network fee" rightText="0.0004 BTC" />
          <LeftRightTextRow leftText="Profit" rightText={<ChangeText percent={4.2} />} />
        </View>
      ),
    },
    {
      title: 'SpacedRow',
      // The row itself sets the gap through size, so the icons carry no margins.
      render: () => (
        <SpacedRow size="md">
          <IconCoinMarket target="BTC" />
          <IconCoinMarket target="ETH" />
          <IconCoinMarket target="SOL" />
        </SpacedRow>
      ),
    },
    {
      title: 'DataItem',
      // Left, centre and right alignment put the outer cells flush with the edges of the row; the
      // first cell relies on its default.
      render: () => (
        <DataItemRow>
          <DataItem label="Invested" value="1,000.00" />
          <DataItem label="Total profit" value="+42.18" align="center" />
          <DataItem label="Running" value="12d 4h" align="right" />
        </DataItemRow>
      ),
    },
  ],
};

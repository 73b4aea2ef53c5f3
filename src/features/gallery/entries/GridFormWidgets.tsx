/*
 * Tries out the inputs and dialogs of the grid forms with state of its own. The larger examples
 * are components that hold their values with useState and pass value and setter down; the smaller
 * inputs get both from live. LeverageOfList and LeverageOfRange serve as render directly, so their
 * hooks depend on being run within a React render.
 */
import { useRef, useState } from 'react';
import { View } from 'react-native';
import {
  CaptionNumberInput,
  GridConditionInputs,
  GridRangeCountInputs,
  LeverageDialog,
  LeverageSelectChip,
  OptionBoxButton,
  StepSliderInputDialog,
  type StepSliderInputHandle,
  SuffixNumberInput,
} from '@/features/grid';
import { lazyScreenWith } from '@/ui/lazyScreen';
import type { GalleryEntry } from '../entry';
import { live } from '../live';

const symbol = { baseDisplay: 'BTC', quote: 'USDT', precision: 2 };

/**
 * The values are kept as text, so an empty field stays '' and is not mistaken for 0. Some start
 * filled and some empty, which shows both looks at once. The names in the spread objects must
 * match the props, because the shorthand passes each value under its variable's name.
 */
function RangeAndConditions() {
  const [lowerPrice, setLowerPrice] = useState('80000');
  const [upperPrice, setUpperPrice] = useState('');
  const [grids, setGrids] = useState('50');
  const [conditional, setConditional] = useState('');
  const [stopLoss, setStopLoss] = useState('75000');
  const [takeProfit, setTakeProfit] = useState('');
  return (
    <View style={{ gap: 18 }}>
      <GridRangeCountInputs {...{ symbol, lowerPrice, setLowerPrice, upperPrice, setUpperPrice, grids, setGrids }} />
      <GridConditionInputs
        {...{ symbol, conditional, setConditional, stopLoss, setStopLoss, takeProfit, setTakeProfit }}
      />
    </View>
  );
}

/**
 * Chip and dialog share one leverage. The dialog is steered by the visible prop: the chip opens
 * it, and choosing a rate or cancelling closes it.
 */
function LeverageOfList() {
  const [leverage, setLeverage] = useState(2);
  const [visible, setVisible] = useState(false);
  return (
    <>
      <LeverageSelectChip leverageValue={leverage} onPress={() => setVisible(true)} />
      <LeverageDialog
        visible={visible}
        title="Leverage"
        cancelText="Cancel"
        leverageRates={[1, 2, 3, 5]}
        leverage={leverage}
        onCancel={() => setVisible(false)}
        onItemPress={(rate) => {
          setLeverage(rate);
          setVisible(false);
        }}
      />
    </>
  );
}

/**
 * Here the dialog is steered through its ref instead of a visible prop. show(leverage) hands over
 * the present value at each opening, so after an OK with 50 the next press calls show(50). The ref
 * is null until the dialog is mounted, hence the optional call.
 */
function LeverageOfRange() {
  const [leverage, setLeverage] = useState(20);
  const dialog = useRef<StepSliderInputHandle>(null);
  return (
    <>
      <LeverageSelectChip leverageValue={leverage} onPress={() => dialog.current?.show(leverage)} />
      <StepSliderInputDialog
        ref={dialog}
        title="Leverage"
        okText="OK"
        suffixText="x"
        minValue={1}
        maxValue={125}
        onOk={setLeverage}
      />
    </>
  );
}

/**
 * The first state wraps a local component as the default of a resolved promise, the shape that a
 * dynamic import gives.
 */
export const entry: GalleryEntry = {
  name: 'GridFormWidgets',
  from: 'The named parts of @/features/grid',
  use: 'Small inputs and dialogs for forms of grid bots. They check nothing: what a grid may be is the form’s matter.',
  states: [
    {
      title: 'GridRangeCountInputs, GridConditionInputs',
      render: lazyScreenWith('botCreate', 'gridRules', 'orderForms')(async () => ({ default: RangeAndConditions })),
    },
    { title: 'LeverageSelectChip, LeverageDialog', render: LeverageOfList },
    { title: 'LeverageSelectChip, StepSliderInputDialog', render: LeverageOfRange },
    {
      title: 'LeverageSelectChip, disabled',
      render: () => <LeverageSelectChip disabled leverageValue={3} onPress={() => {}} />,
    },
    {
      title: 'OptionBoxButton',
      render: live('USDT', (chosen, choose) => (
        <View style={{ flexDirection: 'row', gap: 8 }}>
          {['USDT', 'BTC'].map((coin) => (
            <OptionBoxButton key={coin} text={coin} active={coin === chosen} onPress={() => choose(coin)} />
          ))}
        </View>
      )),
    },
    {
      title: 'CaptionNumberInput',
      render: live('', (value, set) => (
        <CaptionNumberInput
          value={value}
          precision={2}
          suffixText="USDT"
          placeholder="Investment"
          activeBottomTitle="Amount per order"
          activeBottomDesc="2.5 USDT"
          inactiveBottomTitle="At least"
          inactiveBottomDesc="50 USDT"
          onChanged={set}
        />
      )),
    },
    {
      title: 'SuffixNumberInput',
      render: live('', (value, set) => (
        <SuffixNumberInput value={value} precision={2} suffixText="USDT" placeholder="Amount" onChanged={set} />
      )),
    },
  ],
};

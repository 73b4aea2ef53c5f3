export const inputIds = {
  /** The text field in every number input. */
  number: 'TextInput_testID',
  minus: 'label-input-minus',
  plus: 'label-input-plus',
  tag: (position: number) => `label_input_tagView_${position}`,
  tip: 'label_input_tagView_tip',
  clear: 'input-clear',
  slider: 'trade-slider',
  gotIt: 'balance-popover-got-it',
};

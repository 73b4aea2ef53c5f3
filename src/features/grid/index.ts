export { CaptionNumberInput } from './widgets/CaptionNumberInput';
export { GridConditionInputs } from './widgets/GridConditionInputs';
export { GridRangeCountInputs } from './widgets/GridRangeCountInputs';
export { LeverageDialog } from './widgets/LeverageDialog';
export { LeverageSelectChip } from './widgets/LeverageSelectChip';
export { OptionBoxButton } from './widgets/OptionBoxButton';
export { StepSliderInputDialog, type StepSliderInputHandle } from './widgets/StepSliderInputDialog';
export { SuffixNumberInput } from './widgets/SuffixNumberInput';

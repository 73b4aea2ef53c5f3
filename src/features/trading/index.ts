export { showConstraintFactorAuthWarning, showKYCLevelGuide } from './accountGuides';
export { CreateOrderPrepare } from './CreateOrderPrepare';
export { showFactorAuthWarning } from './showFactorAuthWarning';
export { onCreateOrderSuccess, useManualTrade } from './useManualTrade';

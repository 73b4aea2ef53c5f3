export { CreateOrderPrepare } from './CreateOrderPrepare';
export { showFactorAuthWarning } from './showFactorAuthWarning';

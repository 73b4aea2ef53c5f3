import './routes';

export type { DualTrial } from './invest/InvestSheet';
export { type InvestRequest, useInvest } from './invest/useInvest';
export { DualCoinIcon } from './parts/DualCoinIcon';
export { useStructuredCopy } from './sharing/useStructuredCopy';

import { named } from '@/lib/common/named';

/** The tabs of a portfolio's page. */
export const RebalanceTab = named('SROrderIncome', 'SROrderBalance', 'SROrderParams');

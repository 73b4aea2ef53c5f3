import { useCallback } from 'react';
import { isRecord } from '@/lib/common/isRecord';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { getTopKycLevelData } from '../account/kycStatus';
import { useAccountInfoKYC, useApiKey } from '../account/useAccount';
import { useBalanceTotalUSD } from '../balances/balanceHooks';
import { AppConstants } from '../constants/AppConstants';
import { currentHostVersion } from '../host/HostConfig';
import { useAppSelector } from '../store/AppState';

// This file checks the rules in the configuration that decide who sees a banner, a guide or an advertisement.

const OPERATORS = new Map<string, (value: number, bound: number) => boolean>([
  ['>', (value, bound) => value > bound],
  ['>=', (value, bound) => value >= bound],
  ['<', (value, bound) => value < bound],
  ['<=', (value, bound) => value <= bound],
  ['<>', (value, bound) => value !== bound],
  ['=', (value, bound) => value === bound],
]);

/**
 * Whether a value meets a condition. A condition is an operator and a whole number, such as ">=5"; anything else is
 * never met.
 */
export function isNumberMatchComparison(value: number, condition: unknown): boolean {
  const [, operator = '', bound] = /^(\D+)(\d+)$/.exec(String(condition)) ?? [];
  return OPERATORS.get(operator)?.(value, Number(bound)) ?? false;
}

/** Whether a version meets a condition. Only its first two numbers count, read as a decimal: version 3.2.1 is 3.2. */
const isMatchStringVersion = (version: string, condition: unknown): boolean =>
  isNumberMatchComparison(Number.parseFloat(version), condition);

/** The user, and the version of the app that they use, as display rules see them. */
export interface Viewer {
  version: string;
  os: string;
  configVersion: string;
  isSignedIn: boolean;
  /** The user's balance in US dollars; nothing while it isn't known. */
  total?: string;
  /** Result of the check for the highest identity level. */
  kycStatus: string;
  kycLevel?: number;
}

const lists = (value: unknown, wanted: unknown): boolean => Array.isArray(value) && value.includes(wanted);

/** Whether the balance meets a condition. Always true for a visitor, and false while a user's balance isn't known. */
const hasTotal = ({ isSignedIn, total }: Viewer, matches: (total: SafeDecimal) => boolean): boolean =>
  !isSignedIn || (total !== undefined && matches(new SafeDecimal(total)));

const RULES = new Map<string, (value: unknown, viewer: Viewer) => boolean>([
  [
    'version',
    (value, { version }) => Array.isArray(value) && value.some((each) => isMatchStringVersion(version, each)),
  ],
  [
    'platform',
    (value, { os }) =>
      Array.isArray(value) &&
      lists(
        value.map((each) => String(each).toLowerCase()),
        os,
      ),
  ],
  ['loginStates', (value, { isSignedIn }) => lists(value, isSignedIn)],
  ['baLessThan', (value, viewer) => hasTotal(viewer, (total) => total.lte(Number(value)))],
  [
    'balance',
    (value, viewer) =>
      hasTotal(
        viewer,
        (total) => Array.isArray(value) && value.every((each) => isNumberMatchComparison(total.toNumber(), each)),
      ),
  ],
  ['kycStatus', (value, { isSignedIn, kycStatus }) => !isSignedIn || lists(value, kycStatus)],
  [
    'kycLevel',
    (value, { isSignedIn, kycLevel }) => {
      if (!isSignedIn) return true;
      if (typeof value === 'number') return (kycLevel ?? 0) >= value;
      return Array.isArray(value) && value.every((each) => isNumberMatchComparison(kycLevel ?? Number.NaN, each));
    },
  ],
  ['siteVersion', (value, { configVersion }) => lists(value, configVersion)],
  ['_validateURs', () => true],
]);

/**
 * Whether all rules hold. A rule that this version doesn't know hides nothing, unless "_validateURs" names this edition
 * of the app.
 */
export function matchesDisplayRules(rules: unknown, viewer: Viewer): boolean {
  if (!isRecord(rules)) return true;
  const isStrict = lists(rules._validateURs, viewer.configVersion);
  return Object.entries(rules).every(([name, value]) => {
    if (value === null || value === undefined) return true;
    const rule = RULES.get(name);
    return rule ? rule(value, viewer) : !isStrict;
  });
}

export type DisplayRulesMatcher = (rules: unknown) => boolean;

/** Matches display rules of the configuration host against the current user. */
export function useDisplayRulesMatcher(): DisplayRulesMatcher {
  const isSignedIn = useAppSelector(({ accountInfo }) => Boolean(accountInfo.userId));
  const { kycLevel, kycInfo } = useAccountInfoKYC() ?? {};
  const kycStatus = getTopKycLevelData(kycInfo?.levelInfo)?.result ?? '';
  const total = useBalanceTotalUSD(useApiKey());
  const configVersion = currentHostVersion();
  return useCallback(
    (rules) => {
      const { version, os } = AppConstants;
      return matchesDisplayRules(rules, { version, os, configVersion, isSignedIn, total, kycStatus, kycLevel });
    },
    [configVersion, isSignedIn, total, kycStatus, kycLevel],
  );
}

import { getTradeDependencyInstance, PRODUCT_TYPE } from '../common/dependency';
import { named } from '../common/named';
import { COUNTRY_TABLE } from './countryTable';

export interface Country {
  /** Country code of two letters. */
  code: string;
  /** Country code of three letters. */
  codeAlpha3: string;
  name: string;
  /** Name in simplified Chinese. */
  cname: string;
  /** Name in traditional Chinese. */
  twName: string;
  /** Telephone area code without "+"; several are joined with ",". */
  phoneAreaCode: string;
  /** Codes of the country's mobile networks, joined with "|". */
  mcc: string;
}

function readCountry(line: string): Country {
  const [code = '', codeAlpha3 = '', phoneAreaCode = '', mcc = '', ...words] = line.split(' ');
  const [name = '', cname = '', twName = ''] = words.join(' ').split('; ');
  return { code, codeAlpha3, name, cname, twName, phoneAreaCode, mcc: mcc === '-' ? '' : mcc };
}

export const CountryArray: readonly Country[] = COUNTRY_TABLE.trim().split('\n').map(readCountry);

/** Countries by their code of three letters. */
export const CountryJSON: Readonly<Record<string, Country | undefined>> = Object.fromEntries(
  CountryArray.map((country) => [country.codeAlpha3, country]),
);

/** Two-letter code of a country, by its three-letter code. */
export const alpha3CodeToCode = (codeAlpha3: string | undefined): string | undefined =>
  CountryArray.find((country) => country.codeAlpha3 === codeAlpha3)?.code;

/** Countries whose code of two letters the services don't know. */
const NOT_CONVERTED = 'AF BI BL BV CD CF CG CU EH HM IQ IR LB LY SD SG SO SS SY TF UM VE YE ZW'.split(' ');

/** Country codes of three letters, by the code of two letters. */
export const CountryCodeDict: Readonly<Record<string, string | undefined>> = {
  ...Object.fromEntries(
    CountryArray.filter(({ code }) => !NOT_CONVERTED.includes(code)).map(({ code, codeAlpha3 }) => [code, codeAlpha3]),
  ),
  AC: 'AC',
  DG: 'DG',
  XK: 'XKX',
};

/** Countries that this edition serves: the United States alone. */
export const ZorvikSupportAreaList: readonly string[] = ['USA'];
export const ZorvikSupportSignCodeList: readonly string[] = ['USA'];
export const ZorvikSupportCountryCodeList: readonly string[] = [];

export const ZorvikLiteSupportAreaCodeList1: readonly string[] = ['USA', 'HKG', 'MAC', 'TWN', 'SGP'];
export const ZorvikLiteSupportAreaCodeList2: readonly string[] = `
  DZA AND ATA ATG ARG ARM ABW AUS AUT AZE BHR BGD BRB BLR BEL BEN BOL BIH BWA BRA BRN BGR BFA KHM CMR
  CAN CPV CHL CCK COL COM COG CRI CIV HRV CYP CZE DNK DJI DMA COD ECU EGY ERI EST ETH FRO FJI FIN FRA
  GAB GEO DEU GHA GIB GRC GIN GNB HUN ISL IND IDN IRL ISR ITA JAM JPN KAZ KOR LAO MDG MYS MDV MLT MRT
  MUS MEX FSM MNG MAR MMR NPL NLD ANT NZL NIC NGA NOR PAK PAN PER PHL POL PRT ROU RUS RWA SAU SCO ZAF
  ESP LKA SWE CHE THA TUR UGA UKR ARE GBR URY VNM ZMB ZWE
`
  .trim()
  .split(/\s+/);

export const PlatFormForCountyType = named('zorvik', 'zorvik_lite');
export type PlatFormForCountyType = keyof typeof PlatFormForCountyType;

export const ModuleScene = named('compliance', 'all');
export type ModuleScene = keyof typeof ModuleScene;

const byText = (one: string, other: string): number => one.localeCompare(other);

/** Countries with one record for each area code, for lists from which a code is chosen. */
function expand(codes: readonly string[]): Country[] {
  return [...new Set(codes)].flatMap((code) => {
    const country = CountryJSON[code];
    const areas = country?.phoneAreaCode ? country.phoneAreaCode.split(',') : [];
    return country ? areas.map((phoneAreaCode) => ({ ...country, phoneAreaCode })) : [];
  });
}

export function getAccountCountryList(
  includeFurther: boolean,
  forSignUp: boolean,
  leaveOut: readonly string[] = [],
): Country[] {
  const codes = [
    ...(forSignUp ? ZorvikSupportSignCodeList : ZorvikSupportAreaList),
    ...(includeFurther ? ZorvikSupportCountryCodeList : []),
  ];
  return expand(codes.filter((code) => !leaveOut.includes(code))).sort((one, other) =>
    byText(one.phoneAreaCode, other.phoneAreaCode),
  );
}

/** Regions in which nobody can sign up. Editions of the United States have none. */
function limitedRegions(): string[] {
  const limited = getTradeDependencyInstance().tradeDependency.remoteConfig?.().getJson('sign_up_limit_regions');
  return Array.isArray(limited) ? limited.map(String) : [];
}

const US_EDITIONS: readonly string[] = [PRODUCT_TYPE.ZORVIK_US, PRODUCT_TYPE.ZORVIK_US_V2];

export function getCountryListFromScene(scene: ModuleScene): Country[] {
  if (US_EDITIONS.includes(getTradeDependencyInstance().getProductType())) return expand(['USA']);
  if (scene !== ModuleScene.compliance) return [...CountryArray];
  const limited = limitedRegions();
  return CountryArray.filter(({ codeAlpha3 }) => !limited.includes(codeAlpha3));
}

const SUPPORTED: Record<PlatFormForCountyType, [first: readonly string[], further: readonly string[]]> = {
  zorvik: [ZorvikSupportAreaList, ZorvikSupportCountryCodeList],
  zorvik_lite: [ZorvikLiteSupportAreaCodeList1, ZorvikLiteSupportAreaCodeList2],
};

/** Countries for a list: the main ones in their own order, then the others by name. */
export function getCountryList(platform: PlatFormForCountyType): Country[] {
  const [first, further] = SUPPORTED[platform];
  return [...expand(first), ...expand(further).sort((one, other) => byText(one.name, other.name))];
}

const NAME_IN: Partial<Record<string, 'cname' | 'twName'>> = { 'zh-CN': 'cname', 'zh-TW': 'twName' };

export function getKYCCountryList(locale?: string): Country[] {
  const countries = expand(ZorvikSupportAreaList);
  const name = (locale && NAME_IN[locale]) || 'name';
  return locale ? countries.sort((one, other) => byText(one[name], other[name])) : countries;
}

/** Record of a country, with its first area code. */
export function getCountryInfo(code: string, isAlpha2 = false): Country | undefined {
  return expand([isAlpha2 ? (CountryCodeDict[code] ?? '') : code])[0];
}

export const getCountryInfoByAlpha2 = (code: string): Country | undefined => CountryJSON[CountryCodeDict[code] ?? ''];

export const getForbiddenCountryMccList = (): string[] =>
  [...new Set(limitedRegions())].flatMap((code) => CountryJSON[code]?.mcc.split('|').filter(Boolean) ?? []);

const QUARTERS = 8;
const toSeconds = (date: Date): number => Math.floor(date.getTime() / 1000);

/** The last eight quarters as [start, end] in seconds, oldest first; the oldest covers all time before it. */
export function registerTimeHorizonCreator(now = new Date()): [start: number, end: number][] {
  const current = Math.floor(now.getMonth() / 3);
  return Array.from({ length: QUARTERS }, (_, at) => {
    const month = 3 * (current - QUARTERS + 1 + at);
    const start = new Date(now.getFullYear(), month, 1);
    const next = new Date(now.getFullYear(), month + 3, 1);
    return [at === 0 ? 0 : toSeconds(start), toSeconds(next) - 1];
  });
}

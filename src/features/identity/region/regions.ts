/**
 * Parses two text tables, one for the US and one for Canada, into lists of regions and looks up
 * names in them. The lists are built once, when the module loads, and a lookup walks through the
 * list of one country.
 */
export interface Region {
  code: string;
  name: string;
}

/**
 * Cuts each line by position: `NY New York` gives the code `NY` and, from the fourth character on,
 * the name `New York`. Without the trim, the line breaks beside the backticks would add an empty
 * region at both ends.
 */
const list = (text: string): readonly Region[] =>
  text
    .trim()
    .split('\n')
    .map((line) => ({ code: line.slice(0, 2), name: line.slice(3) }));

const US = list(`
AL Alabama
AK Alaska
AZ Arizona
AR Arkansas
CA California
CO Colorado
CT Connecticut
DE Delaware
FL Florida
GA Georgia
HI Hawaii
ID Idaho
IL Illinois
IN Indiana
IA Iowa
KS Kansas
KY Kentucky
LA Louisiana
ME Maine
MD Maryland
MA Massachusetts
MI Michigan
MN Minnesota
MS Mississippi
MO Missouri
MT Montana
NE Nebraska
NV Nevada
NH New Hampshire
NJ New Jersey
NM New Mexico
NY New York
NC North Carolina
ND North Dakota
OH Ohio
OK Oklahoma
OR Oregon
PA Pennsylvania
RI Rhode Island
SC South Carolina
SD South Dakota
TN Tennessee
TX Texas
UT Utah
VT Vermont
VA Virginia
WA Washington
WV West Virginia
WI Wisconsin
WY Wyoming
DC District of Columbia
AS American Samoa
GU Guam
MP Northern Mariana Islands
PR Puerto Rico
UM United States Minor Outlying Islands
VI U.S. Virgin Islands
`);

const CA = list(`
AB Alberta
BC British Columbia
MB Manitoba
NB New Brunswick
NL Newfoundland and Labrador
NS Nova Scotia
ON Ontario
PE Prince Edward Island
QC Quebec
SK Saskatchewan
NT Northwest Territories
NU Nunavut
YT Yukon
`);

/** States, provinces and territories by the two-letter code of their country. */
export const StateListByCountry: Readonly<Record<string, readonly Region[] | undefined>> = { US, CA };

/**
 * An unknown country or code gives undefined. The comparison is exact, so `ny` finds nothing.
 */
export const regionCodeToName = (countryCode: string, regionCode: string | undefined): string | undefined =>
  StateListByCountry[countryCode]?.find(({ code }) => code === regionCode)?.name;

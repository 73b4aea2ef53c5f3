import type { SymbolRecord } from '@/lib/quotation/symbolRecord';
import type { MessageKey } from '@/locales/en';

const SECTIONS = [
  { title: 'mainstream_area', holds: (base: string) => /^(BTC|ETH)/.test(base) },
  { title: 'other_1_to_2_area', holds: (base: string) => /[12][PM]$/.test(base) },
  { title: 'other_3_area', holds: () => true },
] as const satisfies readonly { title: MessageKey; holds: (base: string) => boolean }[];

/** Leveraged tokens in groups by their risk, each below its title. The order within a group stays. */
export function tokenSections(symbols: readonly SymbolRecord[]): (SymbolRecord | MessageKey)[] {
  const kindOf = ({ base }: SymbolRecord) => SECTIONS.find(({ holds }) => holds(base));
  return SECTIONS.flatMap((section) => {
    const tokens = symbols.filter((symbol) => kindOf(symbol) === section);
    return tokens.length > 0 ? [section.title, ...tokens] : [];
  });
}
